/** First letters of the first and last word, two letters of a single word, "?" without a name. */
export function initials(name: string | null | undefined): string {
  const words = (name ?? '').trim().split(/\s+/).filter(Boolean);
  const [first = '?'] = words;
  const letters = words.length > 1 ? [first, words[words.length - 1]].map(firstLetter) : [...first];
  return letters.slice(0, 2).join('').toUpperCase();
}

const firstLetter = (word: string) => [...word][0];
