/*
 * Checks the markup that `render` makes of typed text. The table replaces the drawing of formulas
 * with plain brackets, so it tests only how formulas are found and how lines are structured. The
 * last test draws with KaTeX itself, to see what a formula can bring into the page.
 */
import { renderToString } from 'katex';
import { render } from './math-markup';

/** Formulas as "‹source›" inline and "«source»" on their own, so that the cases can be read. */
const shown = (text: string) =>
  render(text, (tex, isDisplay) => (isDisplay ? `«${tex}»` : `‹${tex}›`));

// Two rows worth tracing: in "5$ ou 6$" the dollars pair up around " ou 6", which is trimmed,
// while "5$\n6$" has no formula because single dollars don't reach across a line break.
it.each([
  ['', ''],
  ['Soit $x$ et $$y\n+1$$', '<div>Soit ‹x› et «y\n+1»</div>'],
  ['\\(a\\) puis \\[b\\]', '<div>‹a› puis «b»</div>'],
  ['a$$ $$b\\(\\)c', '<div>abc</div>'],
  // The stop after a short formula stays with it
  ['Soit $x$, puis $9$ !', '<div>Soit <span class="text-nowrap">‹x›,</span> puis ‹9› !</div>'],
  // Prices
  ['5$ ou 6$', '<div>5‹ou 6›</div>'],
  ['Prix : 5$', '<div>Prix : 5$</div>'],
  ['5$\n6$', '<div>5$</div>\n<div>6$</div>'],
  // Environments, alone and inside a formula
  [
    '\\begin{cases}x & 1\\\\\ny & 2\\end{cases}',
    '<div>«\\begin{cases}x & 1\\\\\ny & 2\\end{cases}»</div>',
  ],
  ['\\begin{array}a & b\\end{array}', '<div>\\begin{array}a &amp; b\\end{array}</div>'],
  ['$$A=\\begin{pmatrix}1\\end{pmatrix}$$', '<div>«A=\\begin{pmatrix}1\\end{pmatrix}»</div>'],
  [
    '$\\begin{pmatrix}1\\\\\n2\\end{pmatrix}$',
    '<div>‹\\begin{pmatrix}1\\\\\n2\\end{pmatrix}›</div>',
  ],
  ['$\\begin{align*}a\\end{align*}$', '<div>«\\begin{align*}a\\end{align*}»</div>'],
  // Structure
  ['# A\n#### B\n#C\n####### D', '<h4>A</h4>\n<h6>B</h6>\n<div>#C</div>\n<div>####### D</div>'],
  [' --- \r\n- - -', '<hr>\n<div>- - -</div>'],
  ['**a** *b* ***c***', '<div><strong>a</strong> <em>b</em> <em><strong>c</strong></em></div>'],
  ['2*3*4 et **$x$**', '<div>2<em>3</em>4 et <strong>‹x›</strong></div>'],
  ['un\n\ndeux', '<div>un</div>\n\n<div>deux</div>'],
  // Typed markup, and a piece that looks like a replacement pattern
  [
    '<img src=x onerror=alert(1)> & $$$&$$',
    '<div>&lt;img src=x onerror=alert(1)&gt; &amp; «$&»</div>',
  ],
])('renders %j', (text, markup) => {
  expect(shown(text)).toBe(markup);
});

it('lets a formula bring neither link, picture nor markup, and a faulty one spoil nothing', () => {
  const markup = render(
    '$\\href{javascript:alert(1)}{a}$ $\\includegraphics{x.png}$ $\\htmlClass{b}{c}$ $\\frac{$ $<img>$ $z$',
    (tex, displayMode) => renderToString(tex, { displayMode, throwOnError: false }),
  );
  // Parsing tells real elements and attributes from the same words standing as text, which a
  // search in the string could not.
  const page = new DOMParser().parseFromString(markup, 'text/html');
  expect(page.querySelector('a, img, script, .b, [href], [src]')).toBeNull();
  // With `throwOnError: false` KaTeX shows the unfinished source as an error, and the formulas
  // after it are still drawn.
  expect(page.querySelector('.katex-error')?.textContent).toBe('\\frac{');
  expect(page.querySelector('.katex:last-of-type')?.textContent).toContain('z');
});
