/**
 * Holds, for each developer page, an expression that is true inside the page once its work is
 * done. The small builders return source text instead of running anything, because the test
 * evaluates it in the browser again and again until it holds. Pages that draw are judged by their
 * paint calls: four per frame over five frames means at least 20.
 */
const shows = (id: string, text: string) =>
  `document.getElementById('${id}').textContent.includes(${JSON.stringify(text)})`;

/**
 * A picture that failed or has not arrived has a natural width of 0. The count must match exactly,
 * so one too many fails as well.
 */
const picturesShow = (selector: string, count: number) =>
  `[...document.querySelectorAll('${selector}')].filter(img => img.naturalWidth).length === ${count}`;

/** Over five frames, so that the ground alone cannot add up to it. */
const drawsAtLeast = (callsPerFrame: number) => `(async () => {
  await new Promise(requestAnimationFrame);
  const before = __paint.calls;
  for (let i = 0; i < 5; i++) await new Promise(requestAnimationFrame);
  return __paint.calls - before >= ${5 * callsPerFrame};
})()`;

const VIEWERS_LOADED = `[...document.querySelectorAll('model-viewer')].filter(one => one.loaded).length === 3`;

/** Each developer page, and what holds in it once it has done its work. */
export const SIGNS_OF_SUCCESS: Record<string, string> = {
  'arcade_test.html': `${shows('dbg', 'Arcade.open() called')} && __paint.calls > 0`,
  'bld_compare.html': drawsAtLeast(1 + 3),
  'bld_preview3.html': drawsAtLeast(1 + 4),
  'bld_village.html': shows('count', '22 / 22 loaded'),
  'bld_preview.html': VIEWERS_LOADED,
  'env_preview.html': VIEWERS_LOADED,
  'char3d.html': shows('rigInfo', 'rig: YES · clips: 3'),
  'bld_concepts.html': picturesShow('#g img', 21),
  'folk_concepts.html': `${picturesShow('#g img', 22)} && ${picturesShow('.hero img', 3)}`,
  'icon-options.html': picturesShow('.cell img, #current img', 4),
  'sprite-check.html': shows('summary', '0 transparent  ·  52 with background  of  52 sprites'),
};
