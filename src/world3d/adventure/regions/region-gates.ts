/*
 * Builds a gate on each mountain pass and opens or shuts it to match `regionState.sectorUnlocked`.
 * A gate is an arch with a barrier to see and a circle in `SOLIDS` that takes part in collisions,
 * and both must change together. `buildGates` has to run once before `updateGates`, which compares
 * each gate's `open` flag with the state.
 */
import { DoubleSide, Group, Mesh, MeshBasicMaterial, PlaneGeometry } from 'three';
import { Glow } from '../../engine/light-pool';
import { removeSolids, SOLIDS, type SolidCircle } from '../../engine/solid-circles';
import { terrainH } from '../../engine/terrain-height';
import { scene } from '../../engine/view-state';
import { WORLD_GATES, type WorldGate } from '../../engine/world-layout';
import { makeArch } from './gate-arch';
import { regionOf, regionState } from './regions';

export interface RegionGate extends Pick<WorldGate, 'id' | 'lock' | 'reqSector'> {
  g: Group;
  gx: number;
  gz: number;
  bar: Mesh;
  glow: Glow;
  solid: SolidCircle;
  open: boolean;
  reqQuests: never[];
}

export const SECTOR_GATES: RegionGate[] = [];

/**
 * Nearly fills the space between the pillars at -2.3 and 2.3. It writes no depth, so see-through
 * things behind it are not cut away.
 */
const makeBarrier = () =>
  new Mesh(
    new PlaneGeometry(4.5, 3.3).translate(0, 1.75, 0),
    new MeshBasicMaterial({
      color: 0xb24dff,
      opacity: 0.34,
      transparent: true,
      side: DoubleSide,
      forceSinglePass: true,
      depthWrite: false,
    }),
  );

/** All closed, until `updateGates` is run. */
export function buildGates(): void {
  for (const { id, lock, reqSector, pass } of WORLD_GATES) {
    const [gx, gz] = pass;
    const bar = makeBarrier();
    // Starts dark, as befits a closed gate.
    const glow = new Glow(0xffd98a, 0, 9);
    glow.position.y = 2.2;
    const g = new Group().add(makeArch(regionOf(reqSector)!.col), bar, glow);
    g.position.set(gx, terrainH(gx, gz), gz);
    scene.add(g);
    const solid = { x: gx, z: gz, r: 3.2 };
    SOLIDS.push(solid);
    SECTOR_GATES.push({
      id,
      lock,
      reqSector,
      g,
      gx,
      gz,
      bar,
      glow,
      solid,
      open: false,
      reqQuests: [],
    });
  }
}

export function updateGates(): void {
  for (const gate of SECTOR_GATES) {
    const open = regionState.sectorUnlocked >= gate.reqSector;
    // Gates that need no change are skipped, so calling this often costs little.
    if (open === gate.open) continue;
    gate.open = open;
    gate.bar.visible = !open;
    gate.glow.intensity = open ? 1.5 : 0;
    // Matched by identity, as another circle might have the same numbers. Removing before adding
    // keeps a shut gate from being listed twice.
    removeSolids(circle => circle === gate.solid);
    if (!open) SOLIDS.push(gate.solid);
  }
}
