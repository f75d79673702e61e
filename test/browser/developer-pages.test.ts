/*
 * Opens the developers' pages in a browser and checks that each does its work, and how some of
 * them behave when files are missing, foreign or odd. `open` makes a new device for every test and
 * fills the shared `page`, `faults` and `notFound`, so it has to be the first call in a test. The
 * check after each test then demands that the page threw nothing and asked no other host.
 */
import type { Page, Route } from 'playwright-core';
import sharp from 'sharp';
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest';
import { DEVELOPER_PAGES } from '../../tools/build/pages';
import { SIGNS_OF_SUCCESS } from './developer-pages';
import { TestGame } from './game';

/**
 * Models and many pictures take far longer to load than a poll waits by default.
 */
const PATIENT = { timeout: 40_000 };

let game: TestGame;
let page: Page;
/** Page errors, and requests to other hosts. */
let faults: string[];
/**
 * Kept apart from the faults, since some tests take files away on purpose.
 */
let notFound: string[];

beforeAll(async () => {
  game = await TestGame.start();
});
afterEach(async () => {
  // Closed before the comparison, so a failed expectation leaves no device open.
  await page.context().close();
  expect(faults).toEqual([]);
});
afterAll(() => game.close());

const MISSING = { status: 404 };

/**
 * Each name in `answers` stands for a file whose request gets that reply in place of the server's.
 * The pattern ends in a star, so a query behind the name still matches.
 */
async function open(
  address: string,
  answers: Record<string, Parameters<Route['fulfill']>[0]> = {},
) {
  const device = await game.device({ sparePaint: true, size: { width: 1000, height: 400 } });
  page = await device.newPage();
  // New lists for each page, made before anything listens. Listeners and routes are in place
  // before the page is opened, so its very first requests count too.
  [faults, notFound] = [[], []];
  page.on('pageerror', error => faults.push(error.message));
  page.on('request', request => {
    // Blob and data addresses come from the page itself and reach no host.
    if (!/^(blob|data):/.test(request.url()) && !request.url().startsWith(game.address))
      faults.push(request.url());
  });
  page.on('response', answer => answer.status() === 404 && notFound.push(answer.url()));
  for (const [file, answer] of Object.entries(answers)) {
    await page.route(`**/${file}*`, route => route.fulfill(answer));
  }
  await page.goto(`${game.address}/play/${address}`);
}

const expectText = (selector: string) =>
  expect.poll(() => page.locator(selector).allInnerTexts(), PATIENT);

test.each(Object.keys(DEVELOPER_PAGES))('%s does its work', async address => {
  await open(address);
  await expect.poll(() => page.evaluate(SIGNS_OF_SUCCESS[address]), PATIENT).toBe(true);
  expect(await page.locator('.fault:visible').allInnerTexts()).toEqual([]);
  // Sprites are for a host to add.
  expect(notFound.filter(url => !url.includes('/img/buildings/'))).toEqual([]);
});

test('the harness reports a tap on a cabinet', async () => {
  await open('arcade_test.html');
  await expectText('#dbg').toEqual(['Arcade.open() called']);
  // The middle of the 1000 by 400 window.
  await page.mouse.click(500, 200);
  await expectText('#dbg').toEqual(['TAP -> add (ADDITION)']);
});

test('a failed building gets its line, and the others stay', async () => {
  await open('bld_village.html', { 'bld_mine.glb': MISSING });
  await expectText('#count').toEqual(['21 / 22 loaded']);
  await expectText('#err').toEqual([expect.stringMatching(/^FAIL bld_mine: .*404.*\n?$/)]);
});

test('the character viewer refuses another host, and marks the pressed clip', async () => {
  // An address that starts with two slashes has no scheme, but still leads to another host.
  await open('char3d.html?model=//other.example/thing.glb');
  await expectText('#clips button').toEqual(['Walk', 'Idle', 'Jog']);
  await expectText('#err').toEqual([expect.stringContaining('only models from this site')]);
  await expectText('#clips .on').toEqual([]);
  await page.getByText('Idle').click();
  // The second press has to move the mark, not add another.
  await page.getByText('Jog').click();
  await expectText('#clips .on').toEqual(['Jog']);
});

test('a model that wants its data from another host gives way to the static hero', async () => {
  // A small glTF model of three points: three numbers of four bytes each make the 36 bytes. The
  // model file comes from this site, but its buffer points elsewhere, so checking the model's own
  // address is not enough.
  const json = {
    asset: { version: '2.0' },
    scenes: [{ nodes: [0] }],
    nodes: [{ mesh: 0 }],
    meshes: [{ primitives: [{ attributes: { POSITION: 0 } }] }],
    accessors: [{ bufferView: 0, componentType: 5126, count: 3, type: 'VEC3' }],
    bufferViews: [{ buffer: 0, byteLength: 36 }],
    buffers: [{ uri: 'https://other.example/points.bin', byteLength: 36 }],
  };
  await open('char3d.html?model=img/sly.gltf', { 'play/img/sly.gltf': { json } });
  await expectText('#rigInfo').toEqual(['rig: no · clips: 0']);
  await expectText('#modelName, #clips, #err').toEqual([
    'hero_paladin.glb',
    'no animation clips in this model (static mesh)',
    'rigged model not found yet — showing static original.',
  ]);
});

test('failed and lost crown candidates say so, in plain text', async () => {
  // One entry failed when it was made, with markup in its texts; the other claims success, but its
  // picture does not exist.
  const json = [
    { id: 'crown_07', ok: false, label: '<b>Bold</b>', api: 'x', error: '<i>no paint</i>' },
    { id: 'crown_08', ok: true, file: 'gone.png', label: 'Gone', api: 'studio' },
  ];
  await open('icon-options.html', { 'meta.json': { json } });
  await expectText('.cell').toEqual(['Generation failed\n\n<i>no paint</i>', 'Image file missing']);
  await expectText('article :is(h2, .fault, code)').toEqual([
    '<b>Bold</b>',
    '<i>no paint</i>',
    'Gone',
    expect.stringMatching(/^\$ .*crown_08/),
  ]);
  await page.getByText('Dark').click();
  expect(await page.locator('.cell-dark').count()).toBe(2);
});

test('without its list the crown page names the command that writes it', async () => {
  await open('icon-options.html', { 'meta.json': MISSING });
  await expectText('#grid .fault').toEqual([expect.stringContaining('npm run art')]);
  await page.getByText('Dark').click();
  // With no candidates to show, the press changes nothing and the mark stays where it was.
  await expectText('.active').toEqual(['Checker']);
});

/** Two pixels by two, so each is a corner. */
async function spriteWith(alphas: number[]) {
  // Every pixel gets the same colour and its own alpha, row by row: the first two are the top
  // corners, the last two the bottom ones.
  const pixels = Buffer.from(alphas.flatMap(alpha => [200, 80, 40, alpha]));
  const picture = sharp(pixels, { raw: { width: 2, height: 2, channels: 4 } });
  return { contentType: 'image/png', body: await picture.png().toBuffer() };
}

test('the sprite check tells clean sprites from those with a background and missing ones', async () => {
  // The pictures differ in one corner only. With 29 and 0 the first has two corners below 30 and
  // passes; with 30 the second has just one left and counts as having a background.
  await open('sprite-check.html', {
    'townhall_lv1.png': await spriteWith([255, 29, 0, 255]),
    'townhall_lv2.png': await spriteWith([255, 30, 0, 255]),
  });
  // Missing sprites are counted with those that have a background: 52 less the one that passes
  // makes 51.
  await expectText('#summary').toEqual(['1 transparent  ·  51 with background  of  52 sprites']);
  await expectText('figure:nth-of-type(-n + 3) b').toEqual([
    '✓ Transparent',
    '✗ Has BG',
    '✗ Missing',
  ]);
  await page.getByRole('button', { name: '✓ TRANSPARENT' }).click();
  await expectText('figure:visible small').toEqual(['townhall_lv1.png']);
  await page.getByRole('button', { name: '✗ HAS BACKGROUND' }).click();
  expect(await page.locator('figure:visible').count()).toBe(51);
});
