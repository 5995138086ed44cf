// Style sheets written in left and right (the toolkit's, the pickers') come out in start and end,
// so the right-to-left layout needs no second set of rules: the document's `dir` mirrors everything.
const names = {
  left: 'inset-inline-start',
  right: 'inset-inline-end',
  'border-top-left-radius': 'border-start-start-radius',
  'border-top-right-radius': 'border-start-end-radius',
  'border-bottom-left-radius': 'border-end-start-radius',
  'border-bottom-right-radius': 'border-end-end-radius',
};
for (const [side, logical] of [
  ['left', 'start'],
  ['right', 'end'],
]) {
  names[`margin-${side}`] = `margin-inline-${logical}`;
  names[`padding-${side}`] = `padding-inline-${logical}`;
  for (const part of ['', '-width', '-style', '-color']) {
    names[`border-${side}${part}`] = `border-inline-${logical}${part}`;
  }
}

// In the mirrored layout texts keep their own direction, so `start` would follow the text.
const aligned = {
  left: 'var(--text-start, left)',
  start: 'var(--text-start, left)',
  right: 'var(--text-end, right)',
  end: 'var(--text-end, right)',
};

module.exports = () => ({
  postcssPlugin: 'logical-css',
  Declaration(declaration, { postcss }) {
    const { parent, prop, value } = declaration;
    if (parent.selector?.includes('dir=')) return;
    if (Object.hasOwn(names, prop)) declaration.prop = names[prop];
    else if (prop === 'text-align' && aligned[value]) declaration.value = aligned[value];
    else if (prop === 'margin' || prop === 'padding') {
      const sides = postcss.list.space(value);
      if (sides.length !== 4 || sides[1] === sides[3]) return;
      declaration.cloneBefore({ prop: `${prop}-block`, value: `${sides[0]} ${sides[2]}` });
      declaration.prop = `${prop}-inline`;
      declaration.value = `${sides[3]} ${sides[1]}`;
    }
  },
});
module.exports.postcss = true;
