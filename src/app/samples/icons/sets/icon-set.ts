/** One set of icons as its gallery shows it: `names` in the page's order, without what all of them begin with. */
export interface IconSet {
  readonly file: string;
  readonly title: string;
  readonly cardTitle: string;
  /** The class that every icon has beside its own; a name may bring another one: "fab:apple". */
  readonly base?: string;
  readonly prefix: string;
  /** The tooltip leaves the base class out. */
  readonly shortTooltip?: boolean;
  readonly itemClass?: string;
  readonly names: string;
}

export interface IconEntry {
  readonly classes: string;
  readonly tooltip: string;
}

/** The icons of a set in the order of its page; some stand there twice. */
export function entriesOf({ base = '', prefix, names, shortTooltip }: IconSet): IconEntry[] {
  return names
    .trim()
    .split(/\s+/)
    .map((entry) => {
      const [name, own = base] = entry.split(':').reverse();
      const icon = prefix + name;
      const classes = `${own} ${icon}`.trim();
      return { classes, tooltip: shortTooltip ? icon : classes };
    });
}
