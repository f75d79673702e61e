/*
 * Tests the rules of the arcade games without their pages, by calling the rule functions on plain
 * state. Chance is either seeded or a fixed function, so a failure can be repeated. Many cases
 * play a short story of moves on one object, where the order of the calls matters because the
 * state is changed in place.
 */
import { describe, expect, test } from 'vitest';
import { seededRandom } from '../../shared/random';
import { CABS } from '../cabinets';
import { emptyGrid, movesLeft, slide } from './2048/2048';
import { comboFlair, countHit, dealTiles, fallDistance, loseLife, newBlast } from './blast/blast';
import { type Direction, swipeDirection } from './directions';
import { advance, newRace } from './grand-prix/race';
import { countVerdict, makeEquation, newTrial } from './judge/judge';
import { deal, isCleared, settle, turnUp } from './memory/memory';
import { genProblem } from './problems';
import { headOf, newSnake, placeFoods, type Snake, setDir, step } from './snake/snake';

describe('Number Blast', () => {
  test('tiles fall as fast at 120 Hz as at 60', () => {
    expect(fallDistance(0, false, 1000 / 60)).toBeCloseTo(0.95);
    // Two frames at 120 Hz last as long as one at 60, so their distances are added before
    // comparing.
    expect(2 * fallDistance(50, false, 1000 / 120)).toBeCloseTo(2.75);
    expect(fallDistance(50, true, 1000 / 60)).toBeCloseTo(1.7);
  });

  test('a run earns more with each tap and starts afresh after a slip', () => {
    const game = newBlast();
    const gains = [countHit(game), countHit(game), countHit(game)];
    loseLife(game);
    expect([...gains, countHit(game)]).toEqual([12, 14, 16, 12]);
    // The score is the sum of the four gains: 12 + 14 + 16 + 12 = 54.
    expect(game).toMatchObject({ score: 54, lives: 2, level: 4 });
    // Tries the combos 0 to 20 and keeps those that earn a flair.
    const praised = [...Array(21).keys()].filter(combo => comboFlair(combo, 'gold'));
    expect(praised).toEqual([3, 5, 8, 12, 16, 20]);
  });

  test('tiles start above the field and within its width', () => {
    const random = seededRandom(1);
    const tiles = Array.from({ length: 200 }, () => dealTiles(7, false, 320, random)).flat();
    expect(tiles.filter(({ left, top }) => left < 4 || left > 236 || top > -70)).toEqual([]);
  });
});

// An easy race has 6 steps. Five beats and a wrong answer bring the rival to 5.5, which is no win
// yet; a second wrong answer makes it 6. In the last story the sixth beat would reach 6.5 and is
// held at 6, so the flag is still met exactly.
test.each([
  ['right right right right right right', 'player'],
  ['beat beat beat beat beat wrong', null],
  ['beat beat beat beat beat wrong wrong', 'rival'],
  ['wrong beat beat beat beat beat beat', 'rival'],
])('an easy race of "%s" is won by %s', (story, winner) => {
  const race = newRace(true);
  // The cast merely satisfies the type; the stories use the other causes too.
  const outcomes = story.split(' ').map(cause => advance(race, cause as 'beat'));
  expect(outcomes.pop()).toBe(winner);
  // `pop` has taken the last outcome away, so this checks that nobody had won before it.
  expect(outcomes.filter(Boolean)).toEqual([]);
});

describe('Quick Judge', () => {
  // The reach for 10 is 4 either way. For 0 it is 2, and steps below zero turn into 1, which
  // leaves 0, 1 and 2.
  test.each([
    [0, [0, 1, 2]],
    [10, [6, 7, 8, 9, 10, 11, 12, 13, 14]],
  ])('for the answer %i half of the equations are right, and it shows %j', (answer, values) => {
    const random = seededRandom(3);
    const shown = Array.from(
      { length: 2000 },
      () => makeEquation({ text: '', answer }, random).shown,
    );
    expect([...new Set(shown)].sort((a, b) => a - b)).toEqual(values);
    // One digit of closeness allows a difference of less than 0.05, so between 900 and 1100 of the
    // 2000 must be right.
    expect(shown.filter(value => value === answer).length / 2000).toBeCloseTo(0.5, 1);
  });

  test('a wrong verdict costs the streak and time, but never more time than is left', () => {
    // The full penalty is 3000 ms: the first mistake leaves 1000, and the second takes just that
    // and stops at 0.
    const trial = { ...newTrial(false), remainingMs: 4000 };
    const untrue = { text: '2 + 2', answer: 4, shown: 5 };
    expect(countVerdict(trial, untrue, false)).toBe(true);
    expect(countVerdict(trial, untrue, true)).toBe(false);
    expect(trial).toMatchObject({ score: 1, streak: 0, remainingMs: 1000 });
    // The equation is now true, so calling it false is the mistake.
    countVerdict(trial, { ...untrue, shown: 4 }, false);
    expect(trial.remainingMs).toBe(0);
  });
});

describe('Memory Match', () => {
  test.each(CABS)('no two answers on a board of $label are the same', ({ key }) => {
    const random = seededRandom(5);
    for (let round = 0; round < 300; round++) {
      const easy = round % 2 === 0;
      const { cards } = deal(easy ? 3 : 4, level => genProblem(key, level, easy, random), random);
      // Counts the different faces, so it would also fail if a board were dealt with too few
      // pairs.
      expect(new Set(cards.map(card => card.face)).size).toBe(easy ? 6 : 8);
    }
  });

  test('a move takes two cards, and the board is won with the pairs that could be dealt', () => {
    // The answers can only be 0 or 1, so although four pairs are asked for, the draws run out with
    // two. Chance near 1 leaves the cards in the order they were made, each question followed by
    // its answer.
    const table = deal(
      4,
      level => ({ text: 'sum', answer: Math.min(level, 1) }),
      () => 0.999,
    );
    const [first, itsAnswer, second, otherAnswer] = table.cards;
    // The same card twice is refused, and so is a third card while the miss has not been settled.
    const turns = [first, first, second, itsAnswer].map(card => turnUp(table, card));
    expect(turns).toEqual(['first', 'refused', 'miss', 'refused']);
    settle(table);
    // The second pair is turned answer first, as the order within a pair must not matter.
    for (const pair of [
      [first, itsAnswer],
      [otherAnswer, second],
    ]) {
      expect(isCleared(table)).toBe(false);
      expect(pair.map(card => turnUp(table, card))).toEqual(['first', 'pair']);
      settle(table);
    }
    // Three moves: the miss and the two pairs. Refused cards cost nothing.
    expect([isCleared(table), table.moves]).toEqual([true, 3]);
  });
});

describe('Number Snake', () => {
  const ANSWER = 9;
  function go(snake: Snake, ...keys: Direction[]) {
    for (const key of keys) setDir(snake, key);
    return step(snake, ANSWER);
  }

  // A turn is judged against the way the snake last moved, not against the key before it. So
  // "left" after "up" is still a reversal and is ignored, while "down" replaces "up".
  test.each<[Direction[], Direction]>([
    [['left'], 'right'],
    [['up', 'left'], 'up'],
    [['up', 'down'], 'down'],
  ])('%j within one tick, moving right, leads %s', (keys, way) => {
    const snake = newSnake(false);
    expect([go(snake, ...keys), headOf(snake).toward]).toEqual(['moved', way]);
  });

  test('only the right food feeds it, and the cell that the tail is leaving is a crash', () => {
    const snake = newSnake(false);
    const head = headOf(snake).cell;
    snake.foods = new Map([
      [head + 1, ANSWER],
      [head + 2, 8],
      [head + 3, ANSWER],
    ]);
    // Food with the wrong number is reported but adds nothing to the score, so the three steps end
    // with a score of 2.
    expect([go(snake), go(snake), go(snake)]).toEqual(['right', 'wrong', 'right']);
    expect([snake.score, snake.body.length]).toEqual([2, 4]);
    snake.foods.clear();
    // With four cells, going up, left and down closes a square: the head comes back to the cell
    // where the tail still lies.
    expect([go(snake, 'up'), go(snake, 'left'), go(snake, 'down')]).toEqual([
      'moved',
      'moved',
      'crash',
    ]);
  });

  test('the wall ends the row', () => {
    const snake = newSnake(true);
    // `indexOf` finds the first crash, so the five steps before it must have gone well.
    expect(Array.from({ length: 6 }, () => go(snake)).indexOf('crash')).toBe(5);
  });

  test('foods lie beside each other and beside the snake', () => {
    const snake = newSnake(false);
    // Fills the cells 0 to 149, so that foods put on the snake would be missed by the count below.
    // Map keys are unique, so the three cells counted also differ from one another.
    snake.body = Array.from({ length: 150 }, (_, cell) => ({ cell, toward: 'right' }));
    const random = seededRandom(2);
    for (let round = 0; round < 200; round++) {
      placeFoods(snake, ANSWER, random);
      expect([...snake.foods.keys()].filter(cell => cell >= 150)).toHaveLength(3);
    }
  });
});

describe('2048', () => {
  // A merged tile does not merge again in the same move: four 2s become 4 and 4, not 8. Of three
  // equal tiles, the two nearest the side moved to are joined. The gain is the sum of the merged
  // tiles.
  test.each<[number[], Direction, number[], number]>([
    [[2, 2, 2, 2], 'left', [4, 4, 0, 0], 8],
    [[2, 2, 4, 0], 'left', [4, 4, 0, 0], 4],
    [[4, 4, 4, 0], 'right', [0, 0, 4, 8], 8],
    [[0, 2, 0, 2], 'up', [4, 0, 0, 0], 4],
    [[4, 4, 4, 0], 'down', [0, 0, 4, 8], 8],
  ])('%j moved %s becomes %j and scores %i', (line, direction, after, gain) => {
    // A column for moves up and down and a row for the others, on a grid four cells wide.
    const cells = /up|down/.test(direction) ? [1, 5, 9, 13] : [4, 5, 6, 7];
    // Cells outside the line have index -1, which finds no value and so becomes 0.
    const gridOf = (values: number[]) =>
      emptyGrid().map((_, cell) => values[cells.indexOf(cell)] ?? 0);
    expect(slide(gridOf(line), direction)).toMatchObject({ grid: gridOf(after), gain });
  });

  test('a full board is over only when no neighbours match', () => {
    // Neighbours differ in every row and column, so `slide` returns null, meaning that nothing
    // moved.
    const stuck = [2, 4, 2, 4, 4, 2, 4, 2, 2, 4, 2, 4, 4, 2, 4, 2];
    expect([slide(stuck, 'right'), movesLeft(stuck)]).toEqual([null, false]);
    // Cells 0 and 1 match along a row, and cells 11 and 15 below match down the last column.
    expect(movesLeft(stuck.with(0, 8).with(1, 8))).toBe(true);
    expect(movesLeft(stuck.with(11, 8).with(15, 8))).toBe(true);
  });
});

// With a threshold of 12, a swipe of 11 is too short and one of 12 counts. The longer axis
// decides, an equal pair goes to the vertical, and a negative `dy` means up.
test.each([
  [11, -11, undefined],
  [12, 3, 'right'],
  [-30, 29, 'left'],
  [30, -30, 'up'],
])('a swipe by %i and %i pixels goes %s', (dx, dy, direction) => {
  expect(swipeDirection(dx, dy, 12)).toBe(direction);
});
