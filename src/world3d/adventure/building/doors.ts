import { Group, Mesh, MeshBasicMaterial, PlaneGeometry } from 'three';
import { loadMaster } from '../../engine/assets/model-loading';
import { heroPlace } from '../../engine/hero/hero-model';
import { Glow } from '../../engine/light-pool';
import { BSCALE, groundDistance, type WorldPoint } from '../../engine/world-layout';
import { dimBuilding } from './sleeping-look';
import { makeDoorFrame } from './timber-shapes';

const DOORLESS =
  /well|bridge|wagon|boat|cart|mushroom|bush|kalina|rowan|willow|reed|deposit|fence|gate|rampart|wall|rock|spire|deer|stork|duck|swan|prop/i;
const FALL_ASLEEP_MS = 3500;

/** A building that the hero can step into. Each visit finds it asleep; a right answer inside wakes it. */
export interface Enterable extends WorldPoint {
  /** The radius of its door zone. */
  r: number;
  group: Group;
  /** The hero is in the zone; he enters once for each approach. */
  _in: boolean;
  powered: boolean;
}

export const ENTERABLE: Enterable[] = [];

/** Also while his model is on its way: he has not walked into the house in which he then appears. */
export const heroIsAt = (entry: WorldPoint & { r: number }) =>
  groundDistance(heroPlace(), entry) < entry.r;

export function makeDoorway(): Group {
  // Light falls through the open door; the model's own door shows behind it.
  const light = new MeshBasicMaterial({
    color: 0xffb050,
    opacity: 0.3,
    transparent: true,
    depthWrite: false,
  });
  const panel = new Mesh(new PlaneGeometry(0.86, 1.46).translate(0, 0.73, 0.06), light);
  const lamp = new Glow(0xffd9a0, 0.85, 3.6);
  lamp.position.set(0, 1.05, 0.3);
  return new Group().add(makeDoorFrame(), panel, lamp);
}

/** The doorway would stand bare on the grass, and the building is dimmed whole: both wait for its model. */
async function furnish(entry: Enterable, foot: number, glb: string): Promise<void> {
  const drowsy = new Promise(done => setTimeout(done, FALL_ASLEEP_MS));
  if (!(await loadMaster(`buildings/${glb}`))) return;
  entry.group.add(makeDoorway().translateZ(foot / 2));
  await drowsy;
  if (!entry.powered) dimBuilding(entry.group);
}

export function registerEnter(group: Group, x: number, z: number, foot: number, glb = ''): void {
  if (DOORLESS.test(glb)) return;
  const zone = { x, z, r: Math.max(2.2, foot * 0.5 * BSCALE) };
  // A hero round whom a house has risen has not walked into it.
  const entry: Enterable = { ...zone, group, _in: heroIsAt(zone), powered: false };
  ENTERABLE.push(entry);
  furnish(entry, foot, glb);
}
