const FRENCH = new Intl.NumberFormat('fr-FR', { maximumFractionDigits: 0 });

/** Numbers of people and things, with French grouping. Amounts of money have `ui/money.ts`. */
export const formatCount = (count: number) => FRENCH.format(count);
