/*
 * Sets up the adventure's entity registry and says which objects it adopts. `ECS` is undefined
 * until `installEntities` has run. The lists are functions, so each adoption pass sees the objects
 * that exist by then. Birds alone bring a velocity and a behaviour, so the registry moves them,
 * while the others are moved elsewhere and only followed.
 */
import type { Object3D } from 'three';
import { writeStored } from '../../../shared/stored';
import { advBirds, type Bird } from '../land/birds';
import { advDeer } from '../land/deer';
import { entitySources, frameSteps } from '../slots';
import { player } from '../view-state';
import { isShown } from '../visibility';
import {
  type AdoptedList,
  type Components,
  type Entity,
  makeEntityRegistry,
} from './entity-registry';

const AUTOSAVE_MS = 30_000;

/** Only the adventure has one. */
export let ECS: ReturnType<typeof makeEntityRegistry>;

/** Sets the velocity that lands the bird on the next point of its circle. */
function flyCircle({ comps: { position, velocity, behavior } }: Entity, dt: number): void {
  if (!position || !velocity || !behavior) return;
  const bird = behavior.data as Bird;
  // Keeps the division below from dividing by zero when no time has passed.
  const seconds = Math.max(dt, 0.001);
  bird.a += bird.spd * dt;
  // The registry multiplies by dt again, so the bird lands on the point exactly: a gap of 0.3 in
  // 0.1 s gives 3 per second.
  velocity.x = (bird.cx + bird.r * Math.cos(bird.a) - position.x) / seconds;
  velocity.y = (bird.h + 0.7 * Math.sin(2 * bird.a) - position.y) / seconds;
  velocity.z = (bird.cz + bird.r * Math.sin(bird.a) - position.z) / seconds;
  bird.g.rotation.z = 0.16 * Math.sin(0.006 * performance.now() + bird.ph);
}

const flightOf = (group: Object3D): Components => ({
  velocity: { x: 0, y: 0, z: 0 },
  behavior: { fn: flyCircle, data: advBirds.find(bird => bird.g === group) },
});

const LISTS: readonly AdoptedList[] = [
  { kind: 'hero', objects: () => [player.hero] },
  { kind: 'tree', objects: () => entitySources.tree(), look: { wind: true, together: true } },
  { kind: 'building', objects: () => entitySources.building() },
  { kind: 'deer', objects: () => advDeer.map(deer => deer.g) },
  {
    kind: 'bird',
    objects: () => advBirds.map(bird => bird.g),
    look: { outline: false, together: true },
    extras: flightOf,
  },
];

/** `input` is the first system of each step. */
export function installEntities(input: (dt: number) => void): void {
  // Meant to run once, since a second call would leave the first registry stepping as well.
  ECS = makeEntityRegistry(LISTS, input);
  frameSteps.push(ECS.step);
  setInterval(
    () => isShown() && writeStored('zq_ecs_autosave', JSON.stringify(ECS.serialize())),
    AUTOSAVE_MS,
  );
}
