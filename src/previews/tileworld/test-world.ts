import { seededRandom } from '../../shared/random';
import { type SceneControls, worldApi } from './api';
import { BUILDINGS, type BuildingId } from './rules/catalogue';
import { _updateJobs } from './rules/construction';
import { _updateVillagers } from './rules/daily-life';
import { newWorld, settleWorld } from './rules/opening';
import { _spawnBuilding } from './rules/placement';
import { saveRecord } from './rules/save-record';
import type { Player } from './rules/world';

const FRAME_MS = 50;

/** The rules without a scene, on a clock that the test winds. */
export function testWorld(who: Partial<Player> = {}, saved: Record<string, unknown> | null = null) {
  const player = { progress: 0, female: false, name: '', ...who };
  const toasts: string[] = [];
  const saves: ReturnType<typeof saveRecord>[] = [];
  const ignore = () => undefined;
  let now = 0;
  const world = newWorld({
    now: () => now,
    random: seededRandom(3),
    player: () => player,
    tell: {
      toast: message => toasts.push(message),
      worthSaving: () => saves.push(structuredClone(saveRecord(world))),
      sparkle: ignore,
      resourcesChanged: ignore,
      buildersChanged: ignore,
      buildingPlaced: ignore,
      villagerShown: ignore,
      discovered: ignore,
    },
  });
  settleWorld(world, saved);

  function pass(ms: number): void {
    for (const end = now + ms; now < end; ) {
      now += FRAME_MS;
      _updateVillagers(world, FRAME_MS);
      _updateJobs(world);
    }
  }

  function until(reached: () => boolean): void {
    for (const end = now + 120_000; !reached(); pass(FRAME_MS)) {
      if (now > end) throw new Error(`Two minutes passed without ${reached}`);
    }
  }

  /** A finished building, for free and on any ground. */
  const stand = (id: BuildingId, x: number, y: number) =>
    _spawnBuilding(world, BUILDINGS[id], { x, y }, `${id}_${x}x${y}`);

  const api = worldApi(world, { drawFog: ignore } as Partial<SceneControls> as SceneControls);
  return { world, api, player, toasts, saves, pass, until, stand };
}
