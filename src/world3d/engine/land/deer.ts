/*
 * Puts deer into the world and animates them. `seedAnimal` loads a model, gives it a mind and adds
 * it to `advDeer`; `tickWildlife` then takes each deer through one step. There the mind moves
 * first, the body turns and is seated after it, and the gait comes last, from clips if the model
 * has a walk and from plain bobbing if not.
 */
import { type AnimationAction, AnimationMixer, Group, type Object3D } from 'three';
import { fitOnGround } from '../../../shared-3d/fit';
import { groundFit } from '../assets/ground-fit';
import { copyOf, loadMaster } from '../assets/model-loading';
import { castShadows } from '../scene-graph';
import { terrainH } from '../terrain-height';
import { scene } from '../view-state';
import { BRIDGE_DECK, inBridgeCircle } from '../world-layout';
import { addShadow } from './decals';
import { type DeerMind, makeDeerMind, stepDeer } from './deer-behaviour';

export interface Deer extends DeerMind {
  g: Group;
  mesh: Object3D;
  /** The way it faces, which follows its heading softly. */
  ry: number;
  /** The phases of its breath and, for a model without clips, of its gait. */
  ph: number;
  animT: number;
  mixer: AnimationMixer;
  act: Partial<Record<string, AnimationAction>>;
}

export const advDeer: Deer[] = [];

export function seatDeer({ g, x, z, ry }: Deer): void {
  g.position.set(x, terrainH(x, z) + (inBridgeCircle(x, z) ? BRIDGE_DECK : 0), z);
  g.rotation.y = ry;
}

/** The deer joins the herd when its model has arrived. */
export async function seedAnimal(file: string, x: number, z: number, foot: number, maxH: number) {
  const master = await loadMaster(`buildings/${file}`);
  if (!master) return;
  const mesh = castShadows(copyOf(master));
  if (master.animations.length > 0) fitOnGround(mesh, size => maxH / size.y);
  else groundFit(mesh, foot, maxH);
  const g = new Group().add(mesh);
  addShadow(g, foot * 0.45);
  const mixer = new AnimationMixer(mesh);
  const act = Object.fromEntries(
    master.animations.map(clip => [clip.name.toLowerCase(), mixer.clipAction(clip)]),
  );
  // Both clips run from the start, the walk at weight 0, so that `blendClips` needs to shift
  // nothing but weights.
  act.idle?.play();
  act.walk?.setEffectiveWeight(0).play();
  // So that the herd does not move in step.
  mixer.update(Math.random() * 2);
  const mind = makeDeerMind(x, z, Math.random);
  const deer = {
    ...mind,
    g,
    mesh,
    mixer,
    act,
    ry: mind.heading,
    ph: Math.random() * 6.28,
    animT: 0,
  };
  seatDeer(deer);
  scene.add(g);
  advDeer.push(deer);
}

function blendClips({ act, state, speed }: Deer, walk: AnimationAction, dt: number): void {
  const walking = state === 'wander';
  // Walking weight follows speed, so 0.25 gives half a walk and 0.5 or more a full one. After a
  // stop it falls by 3 a second, fading out within a third of a second, and idle takes the rest.
  walk.weight = walking ? Math.min(1, speed / 0.5) : Math.max(0, walk.weight - 3 * dt);
  if (walking) walk.timeScale = 0.6 + 0.9 * speed;
  if (act.idle) act.idle.weight = 1 - walk.weight;
}

/** A model without clips bobs along, and tips forward to graze. */
function bob(deer: Deer, dt: number): void {
  const { rotation } = deer.mesh;
  rotation.x =
    deer.state === 'interact' ? Math.min(0.36, rotation.x + 2.2 * dt) : rotation.x * 0.86;
  if (deer.speed <= 0.1) return;
  deer.animT += dt * (2.2 + 1.6 * deer.speed);
  const swing = Math.sin(6 * deer.animT);
  // Adds to the height that `seatDeer` has just set; without that reset in each tick the lifts
  // would pile up.
  deer.g.position.y += 0.06 * Math.abs(swing);
  rotation.z = 0.05 * swing;
}

export function tickWildlife(dt: number): void {
  const nowMs = performance.now();
  for (const deer of advDeer) {
    stepDeer(deer, dt, Math.random);
    const turn = deer.heading - deer.ry;
    // Sine and cosine bring the turn to the short way round: from 3 to -3 the plain difference is
    // -6, but the deer turns by 0.28. The cap of 1 keeps a long frame from overshooting.
    deer.ry += Math.atan2(Math.sin(turn), Math.cos(turn)) * Math.min(1, 6 * dt);
    seatDeer(deer);
    if (deer.act.walk) blendClips(deer, deer.act.walk, dt);
    else bob(deer, dt);
    deer.mixer.update(dt);
    if (deer.state === 'wander') continue;
    const chewing = deer.state === 'interact';
    const breath = Math.sin((chewing ? 0.004 : 0.0028) * nowMs + deer.ph);
    deer.g.scale.setScalar(1 + (chewing ? 0.012 : 0.016) * breath);
  }
}
