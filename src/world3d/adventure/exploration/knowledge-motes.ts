/** Glowing crystals that reward a walk into new land. */
import { Group, IcosahedronGeometry, Mesh, MeshStandardMaterial } from 'three';
import { $ } from '../../../shared/element';
import { coinFly, confettiBurst } from '../../engine/effects/feedback';
import { Glow } from '../../engine/light-pool';
import { roomPop } from '../../engine/messages';
import { sfx } from '../../engine/sound/effects';
import { randLandSpot, terrainH } from '../../engine/terrain-height';
import { scene } from '../../engine/view-state';
import { groundDistance, SPAWN, type WorldPoint } from '../../engine/world-layout';
import { grantAvatarPoints } from '../learning/avatar';
import { saveAdv } from '../save-request';
import { gain } from '../wallet';

/**
 * `baseY` is the resting height round which the group bobs; `mesh` is held apart because it alone
 * turns, not the glow.
 */
interface Mote {
  g: Group;
  mesh: Mesh;
  baseY: number;
}

/**
 * Distance on the ground at which a mote is collected. The start keeps twice this, 3.6, free of
 * motes.
 */
const REACH = 1.8;

/**
 * The pattern for all motes. Clones share its geometry and material, so a change to the material
 * of one would show on all of them.
 */
const crystal = new Mesh(
  new IcosahedronGeometry(0.34),
  new MeshStandardMaterial({
    color: 0xbff0ff,
    emissive: 0x4ab4e6,
    emissiveIntensity: 1.5,
    roughness: 0.25,
    metalness: 0.15,
    opacity: 0.96,
    transparent: true,
  }),
);

export const motes: Mote[] = [];

export function spawnMote(x: number, z: number): Mote {
  const mesh = crystal.clone();
  const glow = new Glow(0x7fd6ff, 0.85, 4.5);
  glow.position.y = 0.1;
  const mote = { g: new Group().add(mesh, glow), mesh, baseY: terrainH(x, z) + 1.15 };
  mote.g.position.set(x, mote.baseY, z);
  scene.add(mote.g);
  motes.push(mote);
  return mote;
}

/** A new hero would find it without a step, and knowledge ends his first lesson. */
const liesAtStart = ([x, z]: [x: number, z: number]): boolean =>
  groundDistance({ x, z }, SPAWN) <= 2 * REACH;

export function seedMotes(count = 1): void {
  for (let i = 0; i < count; i++) {
    const spot = randLandSpot();
    // A spot too near the start is drawn anew once, and the second draw is taken as it comes.
    spawnMote(...(liesAtStart(spot) ? randLandSpot() : spot));
  }
}

function collectMote(mote: Mote): void {
  // Off the list at once, so that the next frame cannot collect it again.
  motes.splice(motes.indexOf(mote), 1);
  mote.g.removeFromParent();
  gain('knowledge', 1);
  saveAdv();
  grantAvatarPoints(2);
  confettiBurst(0x9fe7ff, 18);
  coinFly('✨', $('r-knowledge'), 3);
  sfx('success');
  roomPop('✨ +1 Knowledge');
  // The last argument is passed on as the count: one new mote appears 9 to 18 seconds later, which
  // replaces the one collected.
  setTimeout(seedMotes, 9000 + Math.random() * 9000, 1);
}

export function updateMotes(hero: WorldPoint, dt: number, nowMs: number): void {
  // Goes backwards because collectMote removes entries from this list; going forwards, the mote
  // after a collected one would be skipped for a frame.
  for (let i = motes.length - 1; i >= 0; i--) {
    const mote = motes[i]!;
    const { position } = mote.g;
    // Set from the resting height, not added to the last one, so the bobbing cannot drift. The x
    // position shifts the wave, so motes in different places do not move in step.
    position.y = mote.baseY + 0.2 * Math.sin(0.003 * nowMs + position.x);
    mote.mesh.rotation.y += 1.5 * dt;
    mote.mesh.rotation.x += 0.8 * dt;
    if (groundDistance(position, hero) <= REACH) collectMote(mote);
  }
}
