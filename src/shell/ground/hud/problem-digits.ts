/** Markup of a number in which every digit has its own colour, the same everywhere in the game. */
export const colorNum = (number: number | string): string =>
  `<span class="prob-num">${[...String(number)].map(digit).join('')}</span>`;

const digit = (sign: string) => `<span class="d${sign}">${sign}</span>`;
