import { type CityEntry, iso } from '../city';
import { type Frame, large, type Painted } from '../toy/painted';
import { makeToy, shadowPath, type Toy } from '../toy/toy';
import { scaffold, siteHeight, sitePlot } from './construction-site';
import { PAINTERS } from './painters';
import type { BuildingPainter } from './painters/painter';

/** Projected height of one hundredth of a tile. */
const UP = 0.784;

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

const plain: BuildingPainter = {
  body: () => {},
  walls: () => 30,
  height: () => 40,
};

export const painterOf = (id: string): BuildingPainter =>
  (Object.hasOwn(PAINTERS, id) ? PAINTERS[id] : undefined) ?? plain;

export const sizeOf = ({ def }: CityEntry): number => Math.max(def.w || 1, def.h || 1);

/** The finished building of a level. */
export function finishedLook(entry: CityEntry): Look {
  const painter = painterOf(entry.id);
  const { level } = entry;
  return {
    name: `${entry.id} ${level}`,
    size: sizeOf(entry),
    height: painter.height(level) * UP,
    plot: toy => painter.plot?.(toy, level),
    body: toy => painter.body(toy, level),
  };
}

/** The site of a building that is still growing; it changes in twelve steps. */
export function siteLook(entry: CityEntry): Look {
  const painter = painterOf(entry.id);
  const { level, id } = entry;
  const done = Math.min(1, entry.progress / (entry.totalWork || 1));
  const step = done >= 1 ? 12 : done > 0 ? 1 + Math.floor(done * 11) : 0;
  const builtTo = siteHeight(step / 12, painter.walls(level));
  const size = sizeOf(entry);
  return {
    name: `${id} ${level} site ${step}`,
    size,
    height: (step === 12 ? painter.height(level) : Math.max(40, Math.min(builtTo, 400) + 24)) * UP,
    plot: toy => sitePlot(toy, size),
    body: toy => {
      toy.builtTo = builtTo;
      if (step > 0) painter.body(toy, level);
      toy.builtTo = Number.POSITIVE_INFINITY;
      scaffold(toy, size, step / 12, painter.walls(level));
    },
  };
}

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
