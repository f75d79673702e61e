import { colorNum } from '../../shell/ground/hud/problem-digits';

// Pieces of a problem's `display`. Only the game's own numbers and texts go in, never a player's.

/** An operator sign, or a word that stands for one. */
export const operator = (sign: string): string => `<span class="prob-op">${sign}</span>`;

export const equals = (sign = '='): string => `<span class="prob-eq">${sign}</span>`;

/** An exponent. */
export const raised = (text: number | string): string => `<sup class="prob-op">${text}</sup>`;

/** The base of a logarithm. */
export const lowered = (text: number | string): string => `<sub class="prob-op">${text}</sub>`;

/** The bar holds a slash that is not seen but read aloud. */
export const fraction = (top: number, bottom: number): string =>
  `<span class="prob-frac">${colorNum(top)}<span class="frac-bar">/</span>${colorNum(bottom)}</span>`;

/** Words within a sum, smaller than its numbers. */
export const phrase = (text: string, color = ''): string =>
  `<span class="prob-phrase"${inColor(color)}>${text}</span>`;

/** A question or a list that needs lines of its own, above the answer blank. */
export const question = (text: string, color = ''): string =>
  `<span class="prob-q"${inColor(color)}>${text}</span>`;

/** The first part of a sum that is too long for one line. */
export const line = (markup: string): string => `<span class="prob-line">${markup}</span>`;

const inColor = (color: string): string => (color ? ` style="--c:${color}"` : '');

/** The plain form of most problems, such as 7 × 6 = */
export const sum = (a: number, sign: string, b: number): string =>
  `${colorNum(a)} ${operator(sign)} ${colorNum(b)} ${equals()}`;
