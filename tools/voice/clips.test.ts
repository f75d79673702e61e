import { readFile, stat } from 'node:fs/promises';
import { expect, test } from 'vitest';
import { clipJobs } from './clip-jobs';
import { readManifest, recipeHash } from './manifest';
import { spokenSentences } from './spoken-text';
import { forTheEar, GUIDE_MANIFEST, guideManifest } from './world-clips';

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

test('the guide finds a clip of its own for each of its lines, by the present text', async () => {
  const shipped = JSON.parse(await readFile(GUIDE_MANIFEST, 'utf8'));
  expect(shipped, 'run `npm run voice`').toEqual(guideManifest());
  expect(new Set(Object.values(shipped)).size).toBe(72);
});

test.each([
  ['“Now YOU lead — go on. ✨” — the Bogatyr Ancestor', 'Now you lead, go on.'],
  ['Numbers live in nature — petals, branches.', 'Numbers live in nature, petals, branches.'],
  ['“Hmph. It’s… fine? …well, I think so.”', "Humph. It's, fine? well, I think so."],
])('of the banner %s only the words are said', (shown, said) => {
  expect(forTheEar(shown)).toBe(said);
});
