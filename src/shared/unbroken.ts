/** A sum or a measure that breaks at the end of a line is hard to read, so its blanks hold together. */
export const unbroken = (text: string): string =>
  text
    .replace(/([\d)²³?x°]) ([×÷+−=]) (?=[\d(?x√])/g, '$1\u00a0$2\u00a0')
    .replace(/(\d) (?=(?:k?m|cm|k?g|m?L|ft|min)\b)/g, '$1\u00a0');
