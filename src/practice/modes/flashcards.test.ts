// @vitest-environment happy-dom
import { beforeEach, expect, test } from 'vitest';
import { ACHIEVEMENTS } from '../../rewards/achievements/achievement-table';
import { seededRandom } from '../../shared/random';
import { resetPlayer, state, tableMastery } from '../../shell/ground/state/player-state';
import { buildDeck, cardAnswer, cardKey, putBack } from './flashcard-deck';
import { _fcSelectTable, _fcSetMode, fcGotIt, flipFlashcard, showFlashcards } from './flashcards';
import page from './flashcards.html?raw';

// The stored first-visit mark, the page and the player are all reset, because the deck and the
// scores live outside the page and would carry over.
beforeEach(() => {
  localStorage.clear();
  document.body.innerHTML = page;
  resetPlayer();
  // With no achievement left to unlock, the sums below hold card pay alone.
  state.unlockedAchievements = ACHIEVEMENTS.map(({ id }) => id);
  state.money = 0;
});

const text = (id: string) => document.getElementById(id)?.textContent;
/**
 * Gives the dot count of each row on the front of the card; an empty list means that no picture is
 * drawn.
 */
const rowsOfDots = () =>
  [...document.querySelectorAll('#fc-visual-math .fc-visual-row')].map(row => row.children.length);

test.each([
  ['multiply', 0, 121],
  ['multiply', 7, 12],
  ['divide', 0, 121],
  ['divide', 7, 12],
] as const)('a deck to %s with table %i has %i facts, the weakest first', (mode, table, size) => {
  const random = seededRandom(4);
  const levels = new Map<string, number>();
  const levelOf = (key: string) => {
    // A level is drawn once for a key and then remembered, since the deck's sorting and the check
    // after it must see the same number.
    if (!levels.has(key)) levels.set(key, Math.floor(random() * 11));
    return levels.get(key) as number;
  };
  const deck = buildDeck(mode, table, levelOf, random);
  const order = deck.map(card => levelOf(cardKey(mode, card)));
  expect(new Set(deck.map(card => cardKey(mode, card))).size).toBe(size);
  expect(order).toEqual(order.toSorted((a, b) => a - b));
  expect(deck.every(card => Number.isInteger(cardAnswer(mode, card)))).toBe(true);
});

test('a card that needs practice comes back four to six places later, or last', () => {
  const random = seededRandom(4);
  const places = Array.from({ length: 200 }, () => {
    const deck = buildDeck('multiply', 7, () => 0, random);
    const card = deck[2]!;
    // From index 2 the card lands on 6, 7 or 8. The last card, at index 11, has nowhere later to
    // go and keeps its place.
    putBack(deck, 2, random);
    return deck.indexOf(card);
  });
  expect([...new Set(places)].sort()).toEqual([6, 7, 8]);
  const deck = buildDeck('multiply', 7, () => 0, random);
  const last = deck[11];
  putBack(deck, 11, random);
  expect([deck.length, deck[11]]).toEqual([12, last]);
});

test('the first visit is a short one', () => {
  showFlashcards();
  expect(text('fc-progress')).toBe('Card 1 / 12');
  showFlashcards();
  expect(text('fc-progress')).toBe('Card 1 / 121');
});

// A known card pays 9. Reaching level 5 adds 30 and reaching level 10 adds 120, while a card
// already at 10 gets no second bonus.
test.each([
  [0, 1, 9],
  [4, 5, 39],
  [9, 10, 129],
  [10, 10, 9],
])(
  'a known card goes from level %i to %i and pays %i coins, once it was turned',
  (before, after, coins) => {
    showFlashcards();
    // All twelve facts get the level, as it is not known beforehand which of them was dealt first.
    for (let b = 1; b <= 12; b++) tableMastery[`2x${b}`] = before;
    const key = String(text('fc-question')).replace(' × ', 'x');
    fcGotIt(true);
    expect([tableMastery[key], state.money]).toEqual([before, 0]);
    flipFlashcard();
    fcGotIt(true);
    expect([tableMastery[key], state.money, state.totalCorrect]).toEqual([after, coins, 1]);
    expect(text('fc-progress')).toBe('Card 2 / 12');
  },
);

test('division cards share the number into rows that can still be counted', () => {
  showFlashcards();
  // Choosing a mode sets the table back to all, so the table has to be chosen after it.
  _fcSetMode('divide');
  _fcSelectTable(8);
  const pictures: Record<string, number[]> = {};
  for (let i = 0; i < 12; i++) {
    pictures[String(text('fc-question'))] = rowsOfDots();
    flipFlashcard();
    fcGotIt(true);
  }
  // 48 dots make eight rows of six; 56 are beyond the limit of 50, and the picture stays empty.
  expect(pictures['48 ÷ 8']).toEqual([6, 6, 6, 6, 6, 6, 6, 6]);
  expect(pictures['56 ÷ 8']).toEqual([]);
});
