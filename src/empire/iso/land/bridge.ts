/*
 * Draws the bridge in map coordinates at zoom 1, and nothing when it lies well outside the given
 * area. If the optional picture is there, it is repeated on each bridge tile; otherwise the bridge
 * is built from sticks and blocks around its middle. Those parts are painted from back to front,
 * so their order matters.
 */
import { picture } from '../pictures/optional-pictures';
import { TH, TW } from '../projection';
import { PAINT } from '../toy/paint';
import { stick } from '../toy/roofs';
import { block, makeToy, paintShadows } from '../toy/toy';
import type { Area } from './area';
import { BRIDGE_TILES } from './river';

const MIDDLE = { gx: 43.5, gy: 55.5 };
const LENGTH = 400;
/** Height of the planks over the bank, highest in the middle. */
const rise = (y: number) => 14 + 16 * Math.cos((y / LENGTH) * Math.PI);

export function _drawBridge(ctx: CanvasRenderingContext2D, area: Area): void {
  const x = (MIDDLE.gx - MIDDLE.gy) * (TW / 2);
  const y = (MIDDLE.gx + MIDDLE.gy) * (TH / 2);
  if (x + 330 < area.left || x - 330 > area.right || y + 200 < area.top || y - 200 > area.bottom)
    return;
  const own = picture('img/bridges/stone/bridge_01.png');
  if (own) {
    for (const { gx, gy } of BRIDGE_TILES) {
      const w = 1.15 * TW;
      const h = (w * own.naturalHeight) / own.naturalWidth;
      ctx.drawImage(own, (gx - gy) * (TW / 2) - w / 2, (gx + gy) * (TH / 2) - 0.55 * h, w, h);
    }
    return;
  }
  ctx.save();
  ctx.translate(x, y);
  const toy = makeToy(ctx);
  const rail = (side: number) => {
    const at = (along: number, up: number) => [side * 92, along, rise(along) + up] as const;
    // Posts stand 38 apart and the bars below come in pieces of 19, so every post meets a joint
    // while the bars follow the curve.
    for (let along = -190; along <= 190; along += 38)
      stick(toy, at(along, 0), at(along, 27), 6, PAINT.white[side > 0 ? 1 : 2]);
    for (const up of [14, 27]) {
      for (let along = -190; along < 190; along += 19)
        stick(
          toy,
          at(along, up),
          at(along + 19, up),
          up > 20 ? 5.4 : 3.4,
          PAINT.white[side > 0 ? 0 : 1],
        );
    }
  };
  // The shadow has to be listed before `paintShadows` and painted before the parts that stand on
  // it.
  toy.shadows.push([
    [-96, -190],
    [130, -190],
    [130, 190],
    [-96, 190],
  ]);
  paintShadows(toy);
  for (const along of [-70, 70])
    for (const side of [-80, 80])
      stick(toy, [side, along, -12], [side, along, rise(along)], 11, PAINT.woodDark[1]);
  rail(-1);
  const plank = 12.5;
  for (let along = -LENGTH / 2; along < LENGTH / 2; along += plank) {
    // Height is taken at the plank's middle: 30 at the crown, falling towards 14 at the ends.
    const z = rise(along + plank / 2);
    // Every third of the 32 planks is darker; negative multiples of 3 leave -0, which also equals
    // 0.
    const tones = Math.round(along / plank) % 3 === 0 ? PAINT.wood : PAINT.woodPale;
    block(toy, { x: 0, y: along + plank / 2, z: z - 6, w: 190, d: plank - 1, h: 6 }, tones);
  }
  rail(1);
  ctx.restore();
}
