import { type CityEntry, iso } from '../city';
import { type Frame, large, type Painted } from '../toy/painted';
import { block, makeToy, shadowPath, type Toy } from '../toy/toy';
import type { BuildingLook } from './building-looks';
import { scaffold, siteHeight, sitePlot } from './construction-site';
import { PAINTERS } from './painters';
import type { BuildingPainter } from './painters/painter';

/** What a building looks like at the moment. */
export interface Look {
  /** Tells one picture from another. */
  name: string;
  size: number;
  /** Height of the picture above the ground, in pixels at zoom 1. */
  height: number;
  plot(toy: Toy): void;
  body(toy: Toy): void;
}

const shadows = new Map<string, Path2D>();

/** Room for the timbers over finished walls. */
const RAFTERS = 44;

/** A plain house, for types that only the catalogue knows. */
const plain = ({ top, left, right, floors }: BuildingLook): BuildingPainter => ({
  body: toy => block(toy, { x: 0, y: 0, w: 150, d: 150, h: 18 * floors + 24 }, [top, left, right]),
  walls: () => 18 * floors + 24,
  tops: [80 + 14 * floors],
});

export const painterOf = ({ id, def }: CityEntry): BuildingPainter =>
  Object.hasOwn(PAINTERS, id) ? PAINTERS[id]! : plain(def);

export const sizeOf = ({ def }: CityEntry): number => Math.max(def.w || 1, def.h || 1);

const topOf = ({ tops }: BuildingPainter, level: number) => tops[level - 1] ?? tops.at(-1) ?? 40;

/** The finished building of a level. */
export function finishedLook(entry: CityEntry): Look {
  const painter = painterOf(entry);
  const { level } = entry;
  return {
    name: `${entry.id} ${level}`,
    size: sizeOf(entry),
    height: topOf(painter, level),
    plot: toy => painter.plot?.(toy, level),
    body: toy => painter.body(toy, level),
  };
}

/** The site of a building that is still growing; it changes in twelve steps. */
export function siteLook(entry: CityEntry): Look {
  const painter = painterOf(entry);
  const { level, id } = entry;
  const done = Math.min(1, entry.progress / (entry.totalWork || 1));
  const step = done >= 1 ? 12 : done > 0 ? 1 + Math.floor(done * 11) : 0;
  const builtTo = siteHeight(step / 12, painter.walls(level));
  const size = sizeOf(entry);
  return {
    name: `${id} ${level} site ${step}`,
    size,
    height: Math.min(topOf(painter, level), 32 * size + 0.78 * builtTo + RAFTERS),
    plot: toy => sitePlot(toy, size),
    body: toy => {
      toy.builtTo = builtTo;
      if (step > 0) painter.body(toy, level);
      // Poles and planks cast no shadow: it would be a pattern of stripes.
      scaffold(makeToy(toy.ctx), size, step / 12, painter.walls(level));
    },
  };
}

export const lookNow = (entry: CityEntry): Look =>
  entry.status === 'building' ? siteLook(entry) : finishedLook(entry);

const frameOf = ({ size, height }: Look): Frame => ({
  left: -64 * size - 14,
  right: 64 * size + 14,
  top: -Math.max(height, 32 * size) - 16,
  bottom: 32 * size + 12,
});

const scaleNow = () => iso._cam.zoom * iso._dpr;

export const bodyPicture = (look: Look): Painted | undefined =>
  large(look.name, scaleNow(), frameOf(look), ctx => {
    const toy = makeToy(ctx);
    look.body(toy);
    shadows.set(look.name, shadowPath(toy));
  });

export const plotPicture = (look: Look): Painted | undefined =>
  large(`${look.name} plot`, scaleNow(), { ...frameOf(look), top: -32 * look.size - 24 }, ctx =>
    look.plot(makeToy(ctx)),
  );

/** Known once the body has been painted. */
export const shadowOf = (look: Look): Path2D | undefined => shadows.get(look.name);
