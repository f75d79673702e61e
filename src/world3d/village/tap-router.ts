import type { Object3D, Raycaster } from 'three';
import type { Aim } from '../engine/slots';
import { sfx } from '../engine/sound/effects';
import { cam, player } from '../engine/view-state';
import { cancelBuild, isPlacing, moveGhost } from './building/build-mode';
import { closePage } from './page/building-page';
import { openRoom } from './rooms/themed-rooms';
import { pickables } from './scenery/village-scene';
import { onQuestTap, questPickables } from './tale/geese-swans-quest';

const distanceTo = (ray: Raycaster, object: Object3D | null): number =>
  (object && ray.intersectObject(object, true)[0]?.distance) ?? Infinity;

/** What the nearest of the objects stands for, unless the hero stands before it. */
function pick<Meaning>(ray: Raycaster, objects: Map<Object3D, Meaning>): Meaning | undefined {
  let nearest = distanceTo(ray, cam.viewMode === 'first' ? null : player.hero);
  let picked: Meaning | undefined;
  for (const [object, meaning] of objects) {
    const distance = distanceTo(ray, object);
    if (distance < nearest) [nearest, picked] = [distance, meaning];
  }
  return picked;
}

/** Answers false for a tap that is left to the hero and the ground. */
export function routeTap({ ray, ground }: Aim): boolean {
  if (isPlacing()) {
    if (ground) moveGhost(ground.x, ground.z);
    return true;
  }
  const tag = pick(ray, questPickables);
  if (tag) {
    cancelBuild();
    onQuestTap(tag);
    return true;
  }
  const building = pick(ray, pickables);
  if (!building) return false;
  cancelBuild();
  closePage();
  sfx('tap');
  openRoom(building);
  return true;
}
