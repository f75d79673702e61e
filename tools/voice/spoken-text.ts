const ONES = [
  ...['zero', 'one', 'two', 'three', 'four', 'five', 'six', 'seven', 'eight', 'nine', 'ten'],
  ...['eleven', 'twelve', 'thirteen', 'fourteen', 'fifteen', 'sixteen', 'seventeen'],
  ...['eighteen', 'nineteen'],
];
const TENS = ['twenty', 'thirty', 'forty', 'fifty', 'sixty', 'seventy', 'eighty', 'ninety'];

/** A whole number below a million in words, such as "three hundred forty five". */
export function numberInWords(number: number): string {
  if (number < 20) return ONES[number] as string;
  const [size, name, above] =
    number >= 1000 ? [1000, ' thousand', 1] : number >= 100 ? [100, ' hundred', 1] : [10, '', 0];
  const head = Math.floor(number / size);
  const rest = number % size;
  const words = above ? numberInWords(head) + name : (TENS[head - 2] as string);
  return rest === 0 ? words : `${words} ${numberInWords(rest)}`;
}

function figureInWords(figure: string): string {
  const [whole = '', decimals] = figure.replaceAll(',', '').split('.');
  const words = numberInWords(Number(whole));
  if (!decimals) return words;
  return `${words} point ${[...decimals].map(digit => ONES[Number(digit)]).join(' ')}`;
}

/**
 * The sentences of a text as the speech engines need them: they leave out signs
 * without a sound and misread figures, so everything becomes words. A text with
 * anything else in it is refused; write it for the ear.
 */
export function spokenSentences(text: string): string[] {
  return text
    .replace(/\d{1,3}(?:,\d{3})+|\d+(?:\.\d+)?/g, figureInWords)
    .replace(/[:;]/g, ',')
    .split(/(?<=[.!?])\s+/)
    .map(sentence => {
      if (/^[A-Za-z' ,.?!-]+$/.test(sentence)) return sentence;
      throw new Error(`This cannot be said aloud: "${sentence}"`);
    });
}
