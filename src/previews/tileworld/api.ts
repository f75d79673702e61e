/*
 * Gathers the rule functions of one world and the controls of its scene into a single object. Most
 * entries pass a call on to the rules with the world filled in, while selecting buildings, placing
 * them and drawing go to the scene. Several getters hand out copies or freshly built records
 * instead of the world's own objects. The entries that reveal the map or run the villagers ahead
 * also have the fog drawn again, because the rules change only the data.
 */
import { getBuildingPage, upgradeBuilding } from './rules/building-page';
import { BUILD_ORDER, BUILDINGS } from './rules/catalogue';
import { _syncBuilders, _updateJobs, builderStatus } from './rules/construction';
import { _updateVillagers } from './rules/daily-life';
import { DEFENSE } from './rules/defense';
import { _hiddenCount, _recomputeVisibility, _revealAll } from './rules/fog';
import { startMission, submitMission } from './rules/missions';
import { _devBuild } from './rules/placement';
import { _techState } from './rules/tech';
import { _selectVillager, _villagerData, assignVillager } from './rules/villagers';
import type { World } from './rules/world';

/** What only the scene can do. */
export interface SceneControls {
  selectBuilding(id: string): void;
  cancelPlacement(): void;
  confirmPlacement(): boolean;
  toggleGrid(): boolean;
  showPaths(on: boolean): void;
  drawFog(): void;
}

/**
 * About one frame at 30 a second, so the 300 frames of a plain `devTick` play 9.9 seconds of
 * villager life.
 */
const DEV_FRAME_MS = 33;

function exploration(world: World) {
  const hidden = _hiddenCount(world);
  const total = world.grid.tiles.length;
  // With 25 of 100 tiles hidden this gives 75. Rounding can yield 100 while a few tiles are still
  // hidden, so only `hidden` being 0 proves that everything is found.
  return { hidden, total, discoveredPct: Math.round((1 - hidden / total) * 100) };
}

/** Published as `ZQWorld`. */
export const worldApi = (world: World, scene: SceneControls) => ({
  selectBuilding: scene.selectBuilding,
  cancelPlacement: scene.cancelPlacement,
  confirmPlacement: scene.confirmPlacement,
  toggleGrid: scene.toggleGrid,
  getGold: () => world.res.gold,
  getResources: () => ({ ...world.res }),
  getBuilders: () => builderStatus(world),
  getVillagers: () => world.units.map(_villagerData),
  // With nobody selected, the empty value itself comes back in place of a record.
  getSelectedVillager: () => world.selectedVillager && _villagerData(world.selectedVillager),
  selectVillager: (id: string) => _selectVillager(world, id),
  assignVillager: (id: string, task?: string) => assignVillager(world, id, task),
  getTech: () => _techState(world.player().progress),
  getDiscovery: () => exploration(world),
  getDiscoveryLog: () => structuredClone(world.discoveryLog),
  debugRevealMap() {
    _revealAll(world);
    scene.drawFog();
    return `${world.discoveryLog.length} discoveries found`;
  },
  debugShowPaths(flag?: boolean) {
    // Only an explicit `false` turns the paths off; a call without an argument turns them on.
    const on = flag !== false;
    scene.showPaths(on);
    return on;
  },
  getBuildings: () =>
    world.placed.map(({ uid, id, level }) => ({ uid, id, name: BUILDINGS[id].name, level })),
  getBuildingPage: (uid: string) => getBuildingPage(world, uid),
  startMission: (uid: string, missionId: string) => startMission(world, uid, missionId),
  submitMission: (answer: string | number) => submitMission(world, answer),
  // Hands in the problem's own answer. Without a running mission that is undefined, and the rules
  // have to deal with it.
  devSolveMission: () => submitMission(world, world.mission?.problem.answer),
  devCompleteBuilds() {
    _updateJobs(world, Number.POSITIVE_INFINITY);
    return world.units.length;
  },
  upgradeBuilding: (uid: string) => upgradeBuilding(world, uid),
  getDefenseData: () => DEFENSE,
  getMastery: () => structuredClone(world.mastery),
  jobsActive: () => world.jobs.length,
  refreshBuilders: () => _syncBuilders(world, true),
  devBuild: (id: string) => _devBuild(world, id),
  devTick(frames?: number) {
    // A count of 0 is treated like none at all and also runs 300 frames.
    for (let i = 0; i < (frames || 300); i++) _updateVillagers(world, DEV_FRAME_MS);
    // Visibility is worked out once, after all the frames, and before the drawing and counting, so
    // that the returned numbers match the fog.
    _recomputeVisibility(world);
    scene.drawFog();
    const { hidden, discoveredPct } = exploration(world);
    return { hidden, discoveredPct };
  },
  buildOrder: BUILD_ORDER,
  buildings: BUILDINGS,
});
export type WorldApi = ReturnType<typeof worldApi>;
