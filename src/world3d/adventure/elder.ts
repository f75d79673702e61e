/*
 * Brings the guide into the world, keeps his gesture moving and lets him answer a tap with a
 * random line. Loading stores the gesture that the tick later advances, so ticking may begin
 * before the model has come.
 */
import { type AnimationAction, Group } from 'three';
import { pickOne } from '../../shared/random';
import { loadMaster } from '../engine/assets/model-loading';
import { standFigure } from '../engine/figure';
import { makeGroundRing } from '../engine/ground-ring';
import { addShadow } from '../engine/land/decals';
import { sfx } from '../engine/sound/effects';
import { scene } from '../engine/view-state';
import { adventure } from './adventure-state';
import { answerTap } from './guide-voice';
import { WISDOM } from './story-lines';

const ELDER_SPOT = { x: -1.5, z: 5.5 };

let gesture: AnimationAction | undefined;

export async function loadElder(onArrival: () => void): Promise<void> {
  const master = await loadMaster('characters/ancestor_guide.glb?v=grandfather2');
  // Without a model nothing is added and onArrival is not called, so nothing vital should wait for
  // it.
  if (!master) return;
  const guide = new Group();
  gesture = standFigure(master, guide, 1.78);
  guide.add(makeGroundRing({ inner: 0, outer: 1.3, color: 0xffe6a8, opacity: 0.22, lift: 0.05 }));
  addShadow(guide, 0.85);
  guide.position.set(ELDER_SPOT.x, 0, ELDER_SPOT.z);
  guide.rotation.y = -0.5;
  scene.add(guide);
  // Set once the figure is complete and in the scene, and before onArrival, which can therefore
  // rely on it.
  adventure.guide = guide;
  onArrival();
}

export function tickElder(dt: number): void {
  // While there is no gesture the whole chain is skipped, the update included.
  gesture?.getMixer().update(dt);
}

export function elderSpeaks(): void {
  answerTap(pickOne(WISDOM, Math.random));
  sfx('tap');
}
