/** Signs as a screen reader should say them. Spaces around them do no harm. */
const SPOKEN: readonly (readonly [RegExp, string])[] = [
  // A drawing has its own description or none.
  [/<svg.*?<\/svg>/g, ''],
  [/<sup[^>]*>(.*?)<\/sup>/g, ' to the power of $1 '],
  [/<sub[^>]*>(.*?)<\/sub>/g, ' to the base $1 of '],
  [/<small/g, '. <small'],
  [/<[^>]+>/g, ''],
  // A question mark that stands for a number stands apart; one that ends a sentence clings to it.
  [/(^|[\s(])\?/g, '$1 what '],
  [/²/g, ' squared '],
  [/³/g, ' cubed '],
  [/×/g, ' times '],
  [/÷/g, ' divided by '],
  [/−/g, ' minus '],
  [/\+/g, ' plus '],
  [/=/g, ' equals '],
  [/→/g, ', '],
  [/√/g, ' the square root of '],
  [/\|([^|]*)\|/g, ' the absolute value of $1 '],
  [/(\d)·(\d)/g, '$1.$2'],
  [/·/g, ' times '],
  [/(\d)\/(\d)/g, '$1 over $2'],
];

/** A problem in words, from its markup. */
export const spokenProblem = (display: string): string =>
  SPOKEN.reduce((text, [sign, words]) => text.replace(sign, words), display)
    .replace(/\s+/g, ' ')
    .trim()
    .replace(/ ([.,])/g, '$1')
    .replace(/\? equals$/, '?');
