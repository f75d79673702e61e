/*
 * Checks that reading a save is strict about the record as a whole but lenient about its entries,
 * and that the progress text ignores what changes without the player achieving anything.
 */
import { expect, test } from 'vitest';
import { parseSave, progressOf } from './save-record';

/**
 * The fields are spread last, so a test can put its own `v` in place of 2.
 */
const text = (fields: object) => JSON.stringify({ v: 2, ...fields });

// In the last text `toString` is not a function, so plain number conversion of `v` would throw;
// the answer must still be null.
test.each([null, '', '{"v":2,"RES":', '[]', '{}', '{"v":1}', '{"v":{"toString":1}}'])(
  '%j is no save',
  stored => {
    expect(parseSave(stored)).toBeNull();
  },
);

test('a bad entry is left out and the rest kept', () => {
  const cottage = { id: 'cottage', x: 3, z: 21, ry: 1.571, level: 2 };
  const save = parseSave(
    text({
      v: 3,
      RES: { wood: 4.9, food: 'many', gold: -5, know: 7 },
      questIdx: 9,
      hero: { x: null, z: 2 },
      buildings: [
        null,
        { ...cottage, id: 'constructor' },
        { ...cottage, x: 1e9 },
        cottage,
        { id: 'well', x: 1, z: 1 },
      ],
      walls: [[1, 2], [0.5, 1], 'x', [1]],
      mems: [3, 3, 14, -1, '2', 0],
      felled: 'none',
    }),
  );

  // The second 3 is dropped as a duplicate, and '2' because a string never strictly equals a
  // number. The cell [0.5, 1] fails for not being whole.
  expect(save).toMatchObject({
    questIdx: 9,
    hero: null,
    walls: [[1, 2]],
    mems: [3, 0],
    felled: [],
    quests: [],
  });
  // 4.9 is cut to 4 and -5 raised to 0, while `food` disappears because it is no number.
  expect(save?.RES).toEqual({ wood: 4, gold: 0, know: 7 });
  expect(save?.buildings).toEqual([cottage, { id: 'well', x: 1, z: 1, ry: 0, level: 1 }]);
});

test.each([
  ['izba_opt.glb', 1],
  ['../characters/hero_v2.glb', 0],
  ['..%2fhero.glb', 0],
  ['//elsewhere.example/a.glb', 0],
  ['izba.glb?x=../a.glb', 0],
])('the model name %s gives %i buildings', (glb, count) => {
  expect(parseSave(text({ quests: [{ glb, foot: 4, x: 1, z: 1 }] }))?.quests).toHaveLength(count);
});

test('a tab in which only time has passed has not moved the kingdom on', () => {
  // Time, hero and gold are blanked before comparing, so 5 and 50 gold give the same text, but a
  // second wood does not.
  const before = progressOf(text({ ts: 1, hero: { x: 0, z: 0 }, RES: { gold: 5, wood: 1 } }));

  expect(progressOf(text({ ts: 2, hero: { x: 9, z: 9 }, RES: { gold: 50, wood: 1 } }))).toBe(
    before,
  );
  expect(progressOf(text({ ts: 2, RES: { gold: 5, wood: 2 } }))).not.toBe(before);
});
