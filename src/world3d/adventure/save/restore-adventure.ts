import { readCoinPool } from '../../../shared/coin-pool';
import { layOver } from '../../../shared/lay-over';
import { guarded } from '../../engine/guarded';
import { placeHero } from '../../engine/hero/hero-model';
import { soundPlace } from '../../engine/hero/hero-movement';
import { builtOn, removeTreesAt } from '../../engine/land/forests';
import { roomPop } from '../../engine/messages';
import { _reserveForce } from '../../engine/occupancy';
import { groundDistance, type WorldPoint } from '../../engine/world-layout';
import { finishIntro } from '../../page/intro-film';
import { questBuilds } from '../adventure-state';
import { clearingOf, layGround, makeBody, OWN_SPOT } from '../building/building-body';
import { constructions, type Plot, placedBuildings, wallSet } from '../building/kingdom';
import { recoveredMemories } from '../building/memories';
import { regToDef } from '../building/placement-definition';
import { standBuilding } from '../building/standing-buildings';
import { cellAt, WALL_CELL, wKey } from '../building/wall-grid';
import { placeWallTile } from '../building/walls';
import { makeDeposit } from '../gathering/deposits';
import { fellTreeNear } from '../gathering/gather-nodes';
import { timesTables } from '../gathering/times-table-boxes';
import { standQuestBuilding } from '../quests/quest-building';
import { returnToQuest } from '../quests/quest-ladder';
import { holdGold, showGold } from '../treasury';
import { drawCounters, RES } from '../wallet';
import type { AdventureSave } from './save-record';

type SavedPlot = Plot & { level: number };

const plotsOf = ({ buildings, walls }: AdventureSave): SavedPlot[] => [
  ...buildings.map(({ id, ...place }) => ({ def: regToDef(id), ...place })),
  ...walls.map(([cx, cz]) => ({
    def: regToDef('oak_rampart'),
    x: cx * WALL_CELL,
    z: cz * WALL_CELL,
    ry: 0,
    level: 1,
  })),
];

/** Trees and bushes are scattered anew at every visit, and must not grow through the houses. */
export function reserveSavedGround(save: AdventureSave): void {
  // A mine gets its deposit back, to be free again should the mine be torn down.
  for (const { def, x, z } of plotsOf(save)) {
    const deposit = def.deposit && makeDeposit(def.deposit, x, z);
    if (deposit) deposit.occupied = true;
  }
  const sites = [...plotsOf(save).map(({ def, x, z }) => ({ ...def, x, z })), ...save.quests];
  for (const { x, z, ...size } of sites) {
    builtOn.push({ x, z, r: clearingOf(size) });
    // What can be gathered may stand closer, or a dense town would leave no room for a berry bush.
    _reserveForce(x, z, clearingOf(size) * 0.7);
  }
}

const isTaken = (spot: WorldPoint, by: readonly WorldPoint[]) =>
  by.some(other => groundDistance(other, spot) < OWN_SPOT);

function loadBuilding(plot: SavedPlot): void {
  const { def, x, z, level } = plot;
  if (isTaken(plot, constructions)) return;
  removeTreesAt(x, z, clearingOf(def));
  if (def.wall && !wallSet.has(wKey(...cellAt(x, z)))) {
    placeWallTile(x, z, layGround(plot));
  } else if (!def.wall && !isTaken(plot, placedBuildings)) {
    standBuilding(plot, layGround(plot).add(makeBody(def, false)), level);
  }
}

function restoreWallet({ gold, ...counts }: AdventureSave['RES']): void {
  layOver(RES, counts);
  drawCounters();
  // The pool is the newer of the two whenever it holds a number.
  if (gold !== undefined && readCoinPool() === null) holdGold(gold);
}

function returnHero(savedPlace: WorldPoint): void {
  const { x, z } = soundPlace(savedPlace);
  placeHero(x, z);
}

/** Everything stands at once, without cost or ceremony. What already stands is not doubled. */
export function restoreAdventure(save: AdventureSave): void {
  const steps = [
    () => restoreWallet(save.RES),
    () => Object.assign(timesTables, save.mult),
    () =>
      save.mems.length > 0 && recoveredMemories.splice(0, recoveredMemories.length, ...save.mems),
    () => save.hero && returnHero(save.hero),
    ...plotsOf(save).map(plot => () => loadBuilding(plot)),
    ...save.quests.map(entry => () => isTaken(entry, questBuilds) || standQuestBuilding(entry)),
    ...save.felled.map(
      ({ x, z }) =>
        () =>
          fellTreeNear(x, z),
    ),
    () => returnToQuest(save.questIdx),
  ];
  // One step that fails must not cost the rest: the next save writes only what stands.
  for (const step of steps) guarded<unknown>('loadAdv', step);
  showGold();
  finishIntro();
  roomPop('💾 Welcome back — progress restored');
}
