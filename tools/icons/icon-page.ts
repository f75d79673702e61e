import { PAINTERS } from '../../src/empire/iso/buildings/painters';
import { makeToy } from '../../src/empire/iso/toy/toy';

/** Two tiles are 256 pixels wide at zoom 1; the largest building covers four. */
const SIDE = 1400;
const ZOOM = 2;

/**
 * A finished building of the 2D city on transparent ground, as a PNG address. Its outline
 * is clearer without light, smoke and sails.
 */
export function paintBuilding(id: string, withLife: boolean): string {
  const canvas = document.createElement('canvas');
  canvas.width = canvas.height = SIDE;
  const ctx = canvas.getContext('2d');
  const painter = PAINTERS[id];
  if (!ctx || !painter) throw new Error(`No painter for ${id}`);
  ctx.translate(SIDE / 2, SIDE * 0.75);
  ctx.scale(ZOOM, ZOOM);
  const toy = makeToy(ctx);
  painter.plot?.(toy, 1);
  painter.body(toy, 1);
  if (withLife) painter.life?.(toy, 1, 0);
  return canvas.toDataURL();
}

Object.assign(globalThis, { paintBuilding });
