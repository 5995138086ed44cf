/** On a phone the records come first: a form that stands before them begins closed. */
export const isPhone = () => matchMedia('(width < 36rem)').matches;
