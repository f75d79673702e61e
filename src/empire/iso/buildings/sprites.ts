/*
 * Finds a supplied picture for a building and draws it on its square. spriteOf chooses between
 * site and finished building; both ways ask picture for candidates and give undefined when none is
 * there, so the caller can fall back on something else. What they find carries its placement and
 * opacity, which _drawSprite turns into a rectangle on the canvas.
 */
import { type CityEntry, iso } from '../city';
import { host } from '../host';
import { picture } from '../pictures/optional-pictures';

interface Placement {
  anchor: { x: number; y: number };
  renderScale: number;
  renderOffset: { x: number; y: number };
}

const row = (anchorY: number, renderScale: number): Placement => ({
  anchor: { x: 0.5, y: anchorY },
  renderScale,
  renderOffset: { x: 0, y: 0 },
});

/** Where an optional picture of a building touches the ground, as a share of its square. */
export const SPRITE_REGISTRY: Record<string, Placement> = {
  townhall: row(0.95, 1.1),
  farm: row(0.92, 1),
  market: row(0.92, 1),
  library: row(0.92, 1),
  barracks: row(0.92, 1),
  castle: row(0.93, 1.05),
  cathedral: row(0.93, 1.05),
  basilica: row(0.92, 1),
  army: row(0.92, 1),
  throne: row(0.95, 1.15),
  archer_tower: row(0.92, 1),
  mine: row(0.9, 1),
  cottage: row(0.92, 1),
  garden: row(0.9, 0.95),
  fountain: row(0.9, 0.95),
  greenhouse: row(0.92, 1),
  builder_hut: row(0.9, 0.95),
  gold_storage: row(0.92, 1),
  kp_lab: row(0.92, 1),
  fishing_dock: row(0.88, 1),
};
/**
 * Looks at the table's own keys alone, so an id such as "constructor" gets the default place and
 * not something inherited.
 */
const _regFor = (id: string): Placement =>
  Object.hasOwn(SPRITE_REGISTRY, id) ? SPRITE_REGISTRY[id]! : row(0.92, 1);

const TOWN_HALL_STAGES = ['foundation', 'structure', 'near_complete', 'completed'];

/**
 * Stages count from 0 here but from 1 in the file names: stage 3 becomes "stage4_completed".
 */
const townHallPicture = (level: number, stage: number) =>
  picture(
    `img/empire/buildings/town_hall/lvl${level}/building_town_hall_lvl${level}_stage${stage + 1}_${TOWN_HALL_STAGES[stage]}.png`,
  );

const statePicture = (id: string, state: 'foundation' | 'building' | 'complete') =>
  picture(`img/buildings/${host.SPRITE_NAME_MAP?.[id] ?? id}_${state}.webp`);

/**
 * Counts down from the level, or from 4 if it is higher: 2 gives 2, 1 and 9 gives 4, 3, 2, 1.
 * Level 0 gives an empty list.
 */
const levelsDown = (level: number): number[] =>
  Array.from({ length: Math.min(level, 4) }, (_, i) => Math.min(level, 4) - i);

/** A picture that somebody has supplied. */
interface Sprite {
  image: HTMLImageElement;
  placement: Placement;
  opacity: number;
}

/** Of the building's level, or else of the nearest lower one. */
function finishedSprite({ id, level }: CityEntry): Sprite | undefined {
  const levels = levelsDown(level);
  const staged = id === 'townhall' ? levels.map(one => townHallPicture(one, 3)) : [];
  const byLevel = levels.map(one => picture(`img/buildings/${id}_lv${one}.png`));
  // The first picture found wins: the town hall's own stages from the highest level down, then the
  // general finished picture, then those by level.
  const image = [...staged, statePicture(id, 'complete'), ...byLevel].find(one => one);
  return image && { image, placement: _regFor(id), opacity: 1 };
}

function siteSprite({ id, level, progress, totalWork }: CityEntry): Sprite | undefined {
  // With a total of 12, progress 0 is stage 0, 3 is stage 1, 6 is already stage 2 and 12 is stage
  // 3.
  const stage = progress <= 0 ? 0 : progress < totalWork / 2 ? 1 : progress < totalWork ? 2 : 3;
  const staged = id === 'townhall' ? townHallPicture(level, stage) : undefined;
  if (staged) return { image: staged, placement: _regFor(id), opacity: 0.85 };
  const state = progress <= 0 ? 'foundation' : progress < totalWork ? 'building' : 'complete';
  const image = statePicture(id, state);
  return image && { image, placement: row(0.92, 1), opacity: 1 };
}

/** Takes the place of all that is drawn of a building. */
export const spriteOf = (entry: CityEntry, isSite: boolean): Sprite | undefined =>
  isSite ? siteSprite(entry) : finishedSprite(entry);

export function _drawSprite(
  ctx: CanvasRenderingContext2D,
  { image, placement, opacity }: Sprite,
  size: number,
  x: number,
  y: number,
  zoom: number,
): void {
  const { anchor, renderScale, renderOffset } = placement;
  // A square of 2 tiles at zoom 0.5 and scale 1.1 gives a side of 2 · 128 · 0.5 · 1.1 = 140.8
  // pixels.
  const side = size * 128 * zoom * renderScale;
  // Multiplied, so that a fade set by the caller still counts. It is not put back here: the caller
  // has to save and restore the context.
  ctx.globalAlpha *= opacity;
  // The anchor is the share of the picture that lies left of and above the point x, y; an anchor
  // of 0.95 leaves a twentieth of the side below it.
  ctx.drawImage(
    image,
    x - side * anchor.x + renderOffset.x * iso._cam.zoom,
    y - side * anchor.y + renderOffset.y * iso._cam.zoom,
    side,
    side,
  );
}
