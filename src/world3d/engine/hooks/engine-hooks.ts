/*
 * Collects engine functions and state under window names for testers. publish copies property
 * descriptors, so plain entries are fixed references, while getters are evaluated at each reading.
 * A first group goes out on every call, a second one only if ADV is set.
 */
import { makeAnimController } from '../animation-controller';
import { backdrop, backdropBox } from '../assets/backdrop';
import { generatedAssets, loadGeneratedAssets } from '../assets/generated-models';
import { AssetCache } from '../assets/streaming';
import { listOccluders } from '../cameras/occlusion';
import { CameraManager } from '../cameras/two-mode-camera';
import { cycleView, setView } from '../cameras/view-modes';
import { cineEnd, cineMoment } from '../cinematic-beat';
import { flow, flowRate } from '../effects/flow';
import { Engine3D } from '../engine-switch';
import { ECS } from '../entities/world-entities';
import { doJump } from '../hero/hero-depth';
import { swimming } from '../hero/hero-movement';
import { setShoulders } from '../hero/shoulder-relax';
import { ADV } from '../mode';
import { NAV } from '../navigation';
import { bgm } from '../sound/music';
import { soundSettings } from '../sound/settings';
import {
  setFlat,
  snapToGround,
  TERRAIN,
  terrainH,
  terrainNormalAt,
  tooSteep,
} from '../terrain-height';
import { _grassHeroU } from '../view-state';
import { WORLD_GATES } from '../world-layout';
import { animationReport, debugTools } from './debug-tools';
import { publish, toDecimals } from './publish';
import { probe, probeInstances } from './scene-probes';

export function publishEngineHooks(): void {
  publish({
    Engine3D,
    AssetCache,
    makeAnimController,
    cineMoment,
    cineEnd,
    __snd: soundSettings,
    __bgm: bgm,

    __flat: setFlat,
    __WORLD_GATES: WORLD_GATES,
    __getHeightAt: terrainH,
    // Rounded to two decimals for reading; __getHeightAt gives the same height unrounded.
    __terrainH: (x: number, z: number) => toDecimals(terrainH(x, z), 2),
    __TERRAIN: TERRAIN,
    __tooSteep: tooSteep,
    __snapToGround: snapToGround,
    __terrainNormalAt: terrainNormalAt,
    __nav: NAV,

    __shoulders: setShoulders,
    __animDbg: animationReport,
    __jump: doJump,
    // A plain property would keep the value from the time of publishing. The getter and setter
    // work on swimming.allowed itself, so a change made on either side is seen on the other.
    get __allowSwim() {
      return swimming.allowed;
    },
    set __allowSwim(allowed: boolean) {
      swimming.allowed = allowed;
    },
    __view: setView,
    __cycleView: cycleView,
    // Answers whether first person is really on, going by the view that setView returns, not by
    // the one asked for.
    __fp: (on: boolean) => setView(on ? 'first' : 'iso') === 'first',

    __dbg: debugTools,
    __probe: probe,
    __probeInst: probeInstances,
    __flow: {
      // publish copies only the outer descriptors; this object is passed on by reference, so its
      // own getter stays live too.
      get combo() {
        return flow._combo;
      },
      rate: flowRate,
      // A new array for each call, so sorting or emptying it leaves the engine's own list as it
      // was.
      win: () => [...flow._flowWin],
    },
  });
  if (!ADV) return;
  publish({
    __cam: CameraManager,
    __ecs: ECS,
    __occlSrc: listOccluders,
    __grassU: _grassHeroU,
    __loadGeneratedAssets: loadGeneratedAssets,
    // The import can be given a new value after publishing, and the getter reads the one that
    // holds now. The same goes for __hywBox.
    get __genAssets() {
      return generatedAssets;
    },
    __hyw: backdrop,
    get __hywBox() {
      return backdropBox;
    },
  });
}
