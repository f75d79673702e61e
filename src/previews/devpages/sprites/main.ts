/*
 * Shows the sprites of the listed buildings at each level and tells whether their background is
 * transparent. Once a picture has loaded, its corners are tested, the result is stored in its
 * sprite and the whole page is drawn again. The filter only hides cards and leaves the sprites and
 * their results as they are.
 */
import { html, render } from 'lit-html';
import { part, switchOf } from '../page';
import { hasClearCorners } from './clear-corners';

// biome-ignore format: a table
const BUILDINGS = [
  'townhall', 'farm', 'market', 'tower', 'library', 'barracks', 'castle',
  'cathedral', 'basilica', 'army', 'throne', 'wall', 'archer_tower',
];
const LEVELS = [1, 2, 3, 4];

const STATUS_TEXTS = {
  loading: '…',
  passed: '✓ Transparent',
  failed: '✗ Has BG',
  missing: '✗ Missing',
};
type Status = keyof typeof STATUS_TEXTS;

const FILTERS = {
  ALL: () => true,
  '✓ TRANSPARENT': (status: Status) => status === 'passed',
  '✗ HAS BACKGROUND': (status: Status) => status !== 'passed',
};
type Filter = keyof typeof FILTERS;

interface Sprite {
  file: string;
  status: Status;
}

/**
 * The 13 buildings at 4 levels make 52 sprites, from `townhall_lv1.png` to `archer_tower_lv4.png`.
 */
const sprites = BUILDINGS.flatMap(id =>
  LEVELS.map((level): Sprite => ({ file: `${id}_lv${level}.png`, status: 'loading' })),
);
let filter: Filter = 'ALL';

function card(sprite: Sprite) {
  const settle = (status: Status) => {
    sprite.status = status;
    // This does not load the picture again: lit-html leaves an unchanged `src` alone, so `load`
    // does not fire in a circle.
    draw();
  };
  const check = (event: Event) =>
    settle(hasClearCorners(event.target as HTMLImageElement) ? 'passed' : 'failed');
  // The corner test reads pixels from a canvas, which browsers refuse for images of another origin
  // fetched without `crossorigin`.
  return html`
    <figure class=${sprite.status} ?hidden=${!FILTERS[filter](sprite.status)}>
      <div class="checker">
        <img crossorigin="anonymous" src="img/buildings/${sprite.file}" alt=""
          @load=${check} @error=${() => settle('missing')}>
      </div>
      <small>${sprite.file}</small>
      <b>${STATUS_TEXTS[sprite.status]}</b>
    </figure>`;
}

function summary() {
  const count = (status: Status) => sprites.filter(sprite => sprite.status === status).length;
  if (count('loading') === sprites.length) return 'Loading...';
  return [
    html`<b class="passed">${count('passed')} transparent</b>`,
    '  ·  ',
    html`<b class="failed">${count('failed') + count('missing')} with background</b>`,
    `  of  ${sprites.length} sprites`,
  ];
}

function choose(chosen: Filter): void {
  filter = chosen;
  draw();
}

function draw(): void {
  render(switchOf(Object.keys(FILTERS) as Filter[], filter, choose), part('filters'));
  render(summary(), part('summary'));
  render(sprites.map(card), part('grid'));
}

draw();
