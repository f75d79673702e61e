/** The kingdom's share of what test drivers can call. Nothing in play goes through here. */
import { $ } from '../../shared/element';
import { toDecimals } from '../engine/hooks/publish';
import { player } from '../engine/view-state';
import { snap } from '../engine/world-layout';
import { adventure } from './adventure-state';
import { BuildingsRegistry, isSlotId } from './building/building-registry';
import {
  act,
  doActionCtx,
  nearestContext,
  toHero,
  updateActionCtx,
} from './building/context-action';
import { setDemolish } from './building/demolition';
import { ENTERABLE } from './building/doors';
import { goldPerMin, placedBuildings, placedCount } from './building/kingdom';
import { levelMarkers, tickLevelMarkers } from './building/level-crystals';
import { recoveredMemories } from './building/memories';
import { advConfirm, advGhostMove, advStartBuild, beingPlaced } from './building/placement';
import { regToDef } from './building/placement-definition';
import { upgradeCost } from './building/prices';
import { enterBuilding, powerBuilding } from './building/sleeping-buildings';
import { producers } from './building/standing-buildings';
import { doUpgrade, openUpgrade } from './building/upgrades';
import { villageFigures } from './building/village-readout';
import { WALL_SHAPES } from './building/wall-grid';
import { commitWallLine, wallRun } from './building/wall-run';
import { placeWallTile, wallMaskAt, wallTiles } from './building/walls';
import { fitSails, windmills } from './building/windmill';
import { nearestNode } from './gathering/gather-walk';
import { loadAdv, saveNow, wipeSave } from './save/keep-adventure';
import { curGold, getMaxGold, grantGold, setGold } from './treasury';

/**
 * Reported as the distance when there is no ready node or no guide, so those fields stay numbers.
 */
const FAR = 1e9;

/**
 * Works on the last entry of `windmills`. `hub` is the pivot's live position, so setting it moves
 * the mill at once, and a value left out keeps what the mill has now. A call without arguments
 * therefore reads back hub and speed.
 */
function tuneWindmill(
  tuning: Partial<Record<'hx' | 'hy' | 'hz' | 'speed' | 'd' | 'sx' | 'sy', number>> = {},
) {
  const mill = windmills.at(-1);
  if (!mill) return 'no windmill yet';
  const { position: hub } = mill.pivot;
  const { hx = hub.x, hy = hub.y, hz = hub.z, speed = mill.speed, d, sx, sy } = tuning;
  hub.set(hx, hy, hz);
  mill.speed = speed;
  if (mill.sails && d) fitSails(mill.sails, d);
  // The third angle goes back to 0 on every call, so any turn the sails had about z is lost even
  // when nothing is tuned.
  mill.sails?.rotation.set(sx ?? mill.sails.rotation.x, sy ?? mill.sails.rotation.y, 0);
  return { hub: hub.toArray().map(at => toDecimals(at, 2)), speed };
}

/**
 * With a number for `tx` the hero is first moved there, with z at 0 unless given and the height
 * kept. The distances and the action are then measured from that spot. Without `tx` the hero stays
 * put.
 */
function ctxProbe(tx?: number, tz = 0) {
  const at = player.hero?.position;
  if (!at) return null;
  if (typeof tx === 'number') at.setX(tx).setZ(tz);
  const node = nearestNode(({ ready }) => ready);
  // With nothing enterable the minimum is Infinity, which fails the test below and is reported as
  // null.
  const door = Math.min(...ENTERABLE.map(toHero));
  // Must come after the move and before the button's label is read, or the label could belong to
  // the previous spot.
  updateActionCtx();
  return {
    hero: { x: toDecimals(at.x, 1), z: toDecimals(at.z, 1) },
    nodeDist: node ? toDecimals(toHero(node.g.position), 1) : FAR,
    nodeKind: node?.kind ?? null,
    enterDist: door < 999 ? toDecimals(door, 1) : null,
    guideDist: adventure.guide ? toDecimals(toHero(adventure.guide.position), 1) : FAR,
    ctx: nearestContext()?.verb ?? null,
    label: $('btn-act')?.querySelector('.ab-tx')?.textContent ?? null,
  };
}

/** Members of `__adv`. */
export const kingdomDriver = {
  act,
  // The key comes back whether or not it names a slot, so the return value is no sign that
  // building began.
  startBuild(key: string) {
    if (isSlotId(key)) advStartBuild(regToDef(key));
    return key;
  },
  // The ghost has to be at the spot before the confirmation. Count and gold are read afterwards,
  // so comparing them with `econ` from before shows what the call changed.
  placeAt(x: number, z: number) {
    advGhostMove(x, z);
    advConfirm();
    return { placed: placedCount(), gold: curGold() };
  },
  econ: () => ({
    gold: curGold(),
    maxGold: getMaxGold(),
    placed: placedCount(),
    goldPerMin: goldPerMin(),
    producers: producers().length,
  }),
  // Null or nothing only reads. Zero is a real amount and empties the purse.
  gold(gold?: number) {
    if (gold != null) setGold(gold);
    return { gold: curGold(), max: getMaxGold() };
  },
  registry: () => Object.keys(BuildingsRegistry),
  wallMask: wallMaskAt,
  placeWall: placeWallTile,
  wallShapes: () => WALL_SHAPES,
  // Turns the map into a plain object and adds the shape's name, which is found by using the mask
  // as an index into `WALL_SHAPES`.
  wallTiles: () =>
    Object.fromEntries(
      [...wallTiles].map(([key, { mask }]) => [key, { mask, shape: WALL_SHAPES[mask].name }]),
    ),
  wind: tuneWindmill,
  ctxAct: doActionCtx,
  ctx: () => nearestContext()?.verb ?? null,
  ctxProbe,
};

const upgrades = {
  list: placedBuildings,
  open: openUpgrade,
  upgrade: doUpgrade,
  costOf: upgradeCost,
  markerCount: () => levelMarkers.size,
  // Steps the markers once by hand, then reports each mesh's scale beside its stored `scl`, so a
  // driver can follow the animation without waiting for frames.
  tickMarkers(dt = 0.016) {
    tickLevelMarkers(dt);
    return [...levelMarkers.values()].map(({ mesh: { scale }, scl }) => ({
      sx: toDecimals(scale.x, 4),
      sy: toDecimals(scale.y, 4),
      scl,
    }));
  },
  states: () =>
    placedBuildings.map(building => ({
      id: building.id,
      level: building.level,
      prod: building.productionRate,
      cost: upgradeCost(building),
      marker: levelMarkers.has(building),
    })),
};

/**
 * Lays a wall without a pointer: set the anchor, draw the line to its far end, then commit.
 */
const wall = {
  get anchor() {
    return wallRun.anchor;
  },
  cells: () => wallRun.cells.map(({ cx, cz, ok }) => ({ cx, cz, ok })),
  // Both ends are snapped to the grid, here and in `lineTo`, so a driver may pass rough
  // coordinates.
  setAnchor: (x: number, z: number) => (wallRun.anchor = { x: snap(x), z: snap(z) }),
  lineTo(x: number, z: number) {
    advGhostMove(snap(x), snap(z));
    return wallRun.cells.length;
  },
  // Gives 0 when nothing is being placed or when the thing being placed is no wall.
  commit() {
    const def = beingPlaced();
    return def?.wall ? commitWallLine(def) : 0;
  },
};

export const kingdomHooks = {
  __econ: {
    getMaxGold,
    grantGold,
    // A getter, so each read gives the gold of that moment and not the amount at load time.
    get gold() {
      return curGold();
    },
  },
  __upgrades: upgrades,
  __wall: wall,
  __enterables: () => ENTERABLE.length,
  // Null or no index means the first entry. An index outside the list enters nothing, yet the
  // count is returned all the same.
  __enter(index?: number | null) {
    const entry = ENTERABLE[index ?? 0];
    if (entry) enterBuilding(entry);
    return ENTERABLE.length;
  },
  __power: {
    states: () => ENTERABLE.map(({ powered }, i) => ({ i, powered })),
    power(index = 0) {
      powerBuilding(ENTERABLE[index]);
      return ENTERABLE[index]?.powered;
    },
    // Spread into a new array, so a driver that changes the list leaves the game's own collection
    // alone.
    mems: () => [...recoveredMemories],
  },
  __save: saveNow,
  __loadSave: loadAdv,
  __wipeSave: wipeSave,
  __demolish: setDemolish,
  __econVillage: villageFigures,
};
