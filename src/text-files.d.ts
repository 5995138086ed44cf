/** A style sheet taken as text: `import sheet from '….css' with { loader: 'text' }`. */
declare module '*.css' {
  const text: string;
  export default text;
}
