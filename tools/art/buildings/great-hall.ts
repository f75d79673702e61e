/*
 * Builds a long log hall with a taller bay across its front and a bell tower on top. The bay, with
 * door, porch, sun sign and banners, is finished round its own origin and then moved forward
 * whole. Pieces that come in pairs are placed on the right and mirrored, and built shades
 * everything before the last shift back.
 */
import { plate, plusOutline } from '../shapes/joinery';
import { all, built, flat, points, SIDES, slab } from './carpentry';
import { belfry, gableRoof, horseHead, longRoof, pennant, porch, sunSign } from './roofing';
import { footing, keelWindow, logRoom, onWall, plankDoor } from './walls';
import { cask, shrub } from './yard';

const HALL = { width: 7.4, depth: 3.2 };
const BAY = { width: 2.9, depth: 2.2 };
/**
 * Half the hall's depth, so the middle of the bay lies in the hall's front wall: half of its 2.2
 * stands out and half is inside.
 */
const BAY_AT = 1.6;
const FLOOR = 0.36;

/** It hangs from the origin and shows a plus. */
const banner = () =>
  plate(points('-.22,0 -.22,-1.1 0,-.92 .22,-1.1 .22,0'), 0.05, 'red', { shade: 0.8 }).add(
    flat(plusOutline(0.16, 0.05), 'paintYellow', 0.062, 0.8, 0.85).move([0, -0.45, 0]),
    slab([0.56, 0.06, 0.08], 'gold', [0, 0, 0.04]),
  );

/** Where a young settlement meets: a long log hall under a bell. */
export function greatHall() {
  const roof = { colour: 'shingle', accent: 'paintRed' } as const;
  const window = () => keelWindow({ accent: 'paintRed', shutters: true });
  const bay = all(
    footing(BAY, FLOOR),
    logRoom(BAY, FLOOR, 3.1),
    gableRoof(BAY, { colour: 'shingleTeal', accent: 'paintRed', eave: 3.1, ridge: 4.8 }),
    onWall(plankDoor('paintRed', 0.95, 1.25), BAY, 'front', 0, FLOOR),
    onWall(porch(1.5, FLOOR, { ...roof, colour: 'shingleTeal' }), BAY, 'front', 0, 0),
    onWall(sunSign(0.45).move([0, 0, 0.1]), BAY, 'front', 0, 3.55),
    SIDES.map(side => onWall(banner(), BAY, 'front', side * 1, 2.95).move([0, 0, 0.03])),
  );
  // The tower is stacked by height: the shaft ends at 4.9, its cover spans 4.85 to 4.95 and the
  // belfry starts there. The pennant joins the belfry before the scaling, so it shrinks to 0.85
  // with it. The front windows at 2.55 stay clear of the bay, which reaches 1.45.
  return built(
    footing(HALL, FLOOR),
    logRoom(HALL, FLOOR, 2.1),
    longRoof(HALL, { ...roof, eave: 2.1, ridge: 3.8, mossy: true }),
    bay.move([0, 0, BAY_AT]),
    slab([1.15, 1.5, 1.15], 'woodPale', [0, 3.4, 0.4]),
    slab([1.3, 0.1, 1.3], 'paintRed', [0, 4.85, 0.4]),
    belfry(1, 'shingleTeal')
      .add(pennant('red', 0.6).move([0, 2.15, 0]))
      .move([0, 4.95, 0.4], [0, 0, 0], 0.85),
    all(
      horseHead().move([HALL.width / 2 + 0.3, 3.9, 0], [0, Math.PI / 2, 0]),
      onWall(window(), HALL, 'front', 2.55, 0.9),
      onWall(window(), HALL, 'back', 1.8, 0.9),
      onWall(window(), HALL, 'right', 0, 1),
      shrub([2, 0, 2.3]),
    ).onBothSides(),
    cask([-4.2, 0, 1.3]),
  ).move([0, 0, -0.8]);
}
