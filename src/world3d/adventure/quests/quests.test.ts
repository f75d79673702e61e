/*
 * Pins down the numbers a player meets: what commissions ask for, where they stand, how progress
 * is worded, and that each spoken line has its own recording.
 */
import { expect, test } from 'vitest';
import { guideLines } from '../story-lines';
import { makeCommission } from './commissions';
import { lackingKind, STORY_QUESTS } from './quest-table';
import { progressLine } from './quest-texts';

/**
 * Stands in for the water test, so that no site has to move.
 */
const dry = () => false;

// Cottage and bakery come round again eight commissions later and cost more: the cottage goes from
// 8 wood to 20 wood and 6 food.
test.each([
  [0, 'cottage', { wood: 8 }],
  [3, 'bakery', { food: 9 }],
  [4, 'market', { wood: 14, food: 5 }],
  [8, 'cottage', { wood: 20, food: 6 }],
  [11, 'bakery', { food: 21 }],
])('commission %i is a %s for %o', (n, noun, need) => {
  const quest = makeCommission(n, dry);
  expect([quest.hud, quest.need]).toEqual([`gather to raise the ${noun}`, need]);
  expect(quest.build.onBuilt.cinematic !== undefined).toBe(n === 3 || n === 11);
});

test('a commission site is drawn out of the water towards the village', () => {
  expect(makeCommission(0, dry).build.pos).toEqual([9, 0]);
  // With water wherever x is above 7, the site at 9 moves in to 7, the first dry value.
  expect(makeCommission(0, x => x > 7).build.pos).toEqual([7, 0]);
});

test('progress names only what is needed, and never more than that', () => {
  const [town, , garden] = STORY_QUESTS;
  const wallet = { wood: 12, food: 4 };
  expect(progressLine(town!, wallet)).toBe(
    '🪵 10 / 10    ·    🍓 4 / 6  — gather to raise your Town Center',
  );
  expect(progressLine(garden!, wallet)).toBe('🍓 4 / 10  — gather berries to plant a garden');
  // Three food of six is too little, while exactly six is enough.
  expect([3, 6].map(food => lackingKind(town!, { wood: 10, food }))).toEqual(['food', undefined]);
});

test('every call and blessing has a recording, and no two lines share one', () => {
  const lines = guideLines();
  const texts = new Set(lines.map(line => line.text));
  expect([texts.size, new Set(lines.map(line => line.file)).size]).toEqual([72, 72]);
  const commissions = Array.from({ length: 8 }, (_, n) => makeCommission(n, dry));
  for (const quest of [...STORY_QUESTS, ...commissions]) {
    expect(texts).toContain(quest.say);
    expect(texts).toContain(quest.return);
  }
});
