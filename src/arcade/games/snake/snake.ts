import { type Random, wholeBetween } from '../../../shared/random';
import { type Direction, STEPS } from '../directions';
import { makeChoices } from '../problems';

const MOST_DRAWS = 300;

export interface Segment {
  /** Cells are numbered row by row from the top left. */
  cell: number;
  /** Toward the next segment; for the head, the way of its last step. */
  toward: Direction;
}

export interface Snake {
  easy: boolean;
  /** Cells to a side. */
  size: number;
  /** Tail first, head last. */
  body: Segment[];
  nextDirection: Direction;
  /** The value that lies on a cell. */
  foods: Map<number, number>;
  score: number;
}

export function newSnake(easy: boolean): Snake {
  const size = easy ? 11 : 13;
  const middle = Math.floor((size * size) / 2);
  const body = [middle - 1, middle].map((cell): Segment => ({ cell, toward: 'right' }));
  return { easy, size, body, nextDirection: 'right', foods: new Map(), score: 0 };
}

export const headOf = (snake: Snake): Segment => snake.body[snake.body.length - 1];

export const tickMs = (snake: Snake): number =>
  Math.max(110, (snake.easy ? 250 : 195) - 4 * snake.score);

const occupied = (snake: Snake, cell: number) => snake.body.some(segment => segment.cell === cell);

export function placeFoods(snake: Snake, answer: number, random: Random): void {
  const anyCell = () => wholeBetween(0, snake.size ** 2 - 1, random);
  snake.foods.clear();
  for (const value of makeChoices(answer, snake.easy ? 2 : 3, random)) {
    let cell = anyCell();
    const isTaken = () => occupied(snake, cell) || snake.foods.has(cell);
    for (let draw = 1; draw < MOST_DRAWS && isTaken(); draw++) cell = anyCell();
    snake.foods.set(cell, value);
  }
}

/** Before its first step the snake can take any way: for the one behind it, head and tail change places. */
export function setOut(snake: Snake, direction: Direction): void {
  if (direction === 'left') {
    snake.body.reverse();
    for (const segment of snake.body) segment.toward = 'left';
  }
  snake.nextDirection = direction;
}

/** The snake cannot turn back on its last step, however quickly the keys follow each other. */
export function setDir(snake: Snake, direction: Direction): void {
  const [wish, last] = [STEPS[direction], STEPS[headOf(snake).toward]];
  if (wish.x + last.x !== 0 || wish.y + last.y !== 0) snake.nextDirection = direction;
}

/** The tail leaves its cell only after the head has moved, so following it too closely is a crash. */
export function step(snake: Snake, answer: number): 'crash' | 'right' | 'wrong' | 'moved' {
  const { size, nextDirection } = snake;
  const head = headOf(snake);
  head.toward = nextDirection;
  const x = (head.cell % size) + STEPS[nextDirection].x;
  const y = Math.floor(head.cell / size) + STEPS[nextDirection].y;
  const cell = y * size + x;
  if (x < 0 || x >= size || y < 0 || y >= size || occupied(snake, cell)) return 'crash';

  snake.body.push({ cell, toward: nextDirection });
  const food = snake.foods.get(cell);
  if (food === answer) {
    snake.score++;
    return 'right';
  }
  snake.body.shift();
  return food === undefined ? 'moved' : 'wrong';
}
