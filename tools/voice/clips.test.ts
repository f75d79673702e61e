import { stat } from 'node:fs/promises';
import { expect, test } from 'vitest';
import { clipJobs } from './clip-jobs';
import { readManifest, recipeHash } from './manifest';
import { spokenSentences } from './spoken-text';

test('every clip that the game can ask for is there and says the present text', async () => {
  const made = await readManifest();
  const stale: string[] = [];
  for (const { file, recipe } of clipJobs('')) {
    const size = await stat(`public/${file}`).then(
      ({ size }) => size,
      () => 0,
    );
    if (size < 1000 || made[file] !== recipeHash(recipe)) stale.push(file);
  }
  expect(stale, 'run `npm run voice`').toEqual([]);
});

test.each([
  ['Half of 30 is 15.', ['Half of thirty is fifteen.']],
  [
    '0.25 of 300,000: so 75,000!',
    ['zero point two five of three hundred thousand, so seventy five thousand!'],
  ],
  ['7, 2 and 110. Yes.', ['seven, two and one hundred ten.', 'Yes.']],
])('%s is said in words', (text, sentences) => {
  expect(spokenSentences(text)).toEqual(sentences);
});

test('a sign that no voice can say is refused', () => {
  expect(() => spokenSentences('3 × 4 is 12.')).toThrow('×');
});
