// Draws formulas; fetched with the first text that holds one.
export { renderToString } from 'katex';
