import { Group, type Object3D } from 'three';
import { $ } from '../../../shared/element';
import { boxOf } from '../../../shared-3d/fit';
import { type GLTF, loadHeroModel, loadMaster, loadModel } from '../assets/model-loading';
import { discard } from '../engine-switch';
import { guarded } from '../guarded';
import { ADV } from '../mode';
import { castShadows } from '../scene-graph';
import { terrainH } from '../terrain-height';
import { player, scene } from '../view-state';
import { SPAWN, type WorldPoint } from '../world-layout';
import { retargetClip } from './clip-rebase';
import { heroMotion } from './hero-actions';
import { type HeroRig, makeHeroRig, type Pose } from './hero-rig';

const HERO_HEIGHT = 1.62;
const LATE_MS = 4000;

/** Files with one clip each, for a model that lacks it. */
const SPARE_CLIPS = [
  { pose: 'swim', file: 'characters/anim_swim.glb', village: true, foreign: false },
  { pose: 'gather', file: 'characters/hero_gather.glb', village: false, foreign: false },
  { pose: 'chop', file: 'characters/anim_chop.glb', village: false, foreign: true },
] as const satisfies { pose: Pose; file: string; village: boolean; foreign: boolean }[];

/** Where he will stand when his model arrives. */
const arrival = { ...SPAWN };

/** Puts the hero on a spot at once. Also before his model is there: he then arrives on it. */
export function placeHero(x: number, z: number): void {
  Object.assign(arrival, { x, z });
  player.moving = false;
  player.hero?.position.set(x, terrainH(x, z), z);
}

export const heroPlace = (): WorldPoint => player.hero?.position ?? arrival;

function lendSpareClips(rig: HeroRig): void {
  for (const { pose, file, village, foreign } of SPARE_CLIPS) {
    if (rig.clips.has(pose) || !(ADV || village)) continue;
    loadMaster(file).then(spare => {
      if (spare) rig.offer(pose, foreign ? retargetClip(spare, rig.restPose) : spare.animations[0]);
    });
  }
}

function fitHeroMesh(figure: Object3D): void {
  const { min, max } = boxOf(figure);
  const scale = max.y - min.y > 0.001 ? HERO_HEIGHT / (max.y - min.y) : 1;
  figure.scale.multiplyScalar(scale);
  if (Number.isFinite(min.y)) figure.position.y = (figure.position.y - min.y) * scale;
}

/** The figure stands in a group of scale 1 whose origin is its feet, wherever the file has them. */
function wear({ scene: figure, animations }: GLTF): Group {
  const rig = makeHeroRig(figure, animations);
  rig.update('idle', false, 0, 0);
  fitHeroMesh(castShadows(figure));
  lendSpareClips(rig);
  heroMotion.rig?.dispose();
  Object.assign(heroMotion, { rig, gesture: null, jumping: false });
  const hero = new Group().add(figure);
  hero.name = 'hero';
  player.hero = hero;
  scene.add(hero);
  return hero;
}

/** Without him there is nothing to play, so the player is told when he is late. */
export async function loadHero(): Promise<void> {
  const tellOfDelay = (late: boolean) => $('no-hero')?.classList.toggle('show', late);
  const patience = setTimeout(tellOfDelay, LATE_MS, true);
  const model = await loadModel('characters/hero_v2.glb');
  clearTimeout(patience);
  const hero = model && guarded('[Hero]', () => wear(model));
  tellOfDelay(!hero);
  hero?.position.set(arrival.x, terrainH(arrival.x, arrival.z), arrival.z);
}

function _doHeroSwap(model: GLTF): void {
  const old = player.hero;
  if (!old) return;
  const hero = wear(model);
  hero.position.copy(old.position);
  hero.rotation.y = old.rotation.y;
  discard(old);
}

/** `onDone` is called in every case; after a failure the hero stays as he was. */
export function swapHeroMesh(path: string | null | undefined, onDone: () => void): void {
  if (!path || !player.hero) {
    onDone();
    return;
  }
  const swap = (model: GLTF) => {
    guarded('[HeroSwap]', () => _doHeroSwap(model));
    onDone();
  };
  loadHeroModel(path, swap, onDone);
}
