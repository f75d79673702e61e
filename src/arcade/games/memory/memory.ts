import { type Random, shuffled } from '../../../shared/random';
import type { ArcadeProblem } from '../problems';

const MOST_DRAWS = 200;

export interface Card {
  pair: number;
  kind: 'eq' | 'ans';
  face: string;
  up: boolean;
  done: boolean;
}

export interface Table {
  cards: Card[];
  moves: number;
}

/** No two questions share an answer, so every answer card belongs to exactly one of them. */
export function deal(pairs: number, ask: (level: number) => ArcadeProblem, random: Random): Table {
  const problems: ArcadeProblem[] = [];
  for (let draw = 0; draw < MOST_DRAWS && problems.length < pairs; draw++) {
    const problem = ask(problems.length);
    if (problems.every(kept => kept.answer !== problem.answer)) problems.push(problem);
  }
  const cards = problems.flatMap(({ text, answer }, pair): Card[] => [
    { pair, kind: 'eq', face: text, up: false, done: false },
    { pair, kind: 'ans', face: String(answer), up: false, done: false },
  ]);
  return { cards: shuffled(cards, random), moves: 0 };
}

const openCards = (table: Table) => table.cards.filter(card => card.up && !card.done);

/** After a `pair` or a `miss` every card is `refused` until the move has been settled. */
export function turnUp(table: Table, card: Card): 'refused' | 'first' | 'pair' | 'miss' {
  const [first, second] = openCards(table);
  if (card.up || second) return 'refused';
  card.up = true;
  if (!first) return 'first';
  table.moves++;
  return first.pair === card.pair ? 'pair' : 'miss';
}

/** A pair stays face up, two strangers turn back. */
export function settle(table: Table): void {
  const open = openCards(table);
  const found = open.every(card => card.pair === open[0].pair);
  for (const card of open) card.up = card.done = found;
}

export const isCleared = (table: Table): boolean => table.cards.every(card => card.done);
