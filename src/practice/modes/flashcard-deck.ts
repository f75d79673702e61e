import { type Random, shuffled, wholeBetween } from '../../shared/random';

export type DeckMode = 'multiply' | 'divide';

/** Shown as a × b or as a ÷ b, which then is a whole number. */
export interface Card {
  a: number;
  b: number;
}

const TABLES = [2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12];
/** Of one table, the easy first row belongs to it as well. */
const ROWS = [1, ...TABLES];

/** Multiplication shares its keys with play; division cards keep their own. */
export const cardKey = (mode: DeckMode, { a, b }: Card): string =>
  mode === 'multiply' ? `${a}x${b}` : `${a}÷${b}`;

export const cardAnswer = (mode: DeckMode, { a, b }: Card): number =>
  mode === 'multiply' ? a * b : a / b;

/** The cards of a table, or of all with 0. */
export function cardsOf(mode: DeckMode, table: number): Card[] {
  const tables = table === 0 ? TABLES : [table];
  const rows = table === 0 ? TABLES : ROWS;
  return tables.flatMap(t =>
    rows.map(row => (mode === 'multiply' ? { a: t, b: row } : { a: t * row, b: t })),
  );
}

/** Weakest facts first, equally well known ones in random order. */
export const buildDeck = (
  mode: DeckMode,
  table: number,
  levelOf: (key: string) => number,
  random: Random,
): Card[] =>
  shuffled(cardsOf(mode, table), random).sort(
    (left, right) => levelOf(cardKey(mode, left)) - levelOf(cardKey(mode, right)),
  );

/** Puts the card back a few places later, so that it returns while it is still fresh. */
export function putBack(deck: Card[], index: number, random: Random): void {
  const [card] = deck.splice(index, 1);
  if (card) deck.splice(Math.min(deck.length, index + wholeBetween(4, 6, random)), 0, card);
}
