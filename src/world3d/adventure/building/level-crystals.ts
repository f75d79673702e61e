/*
 * Keeps a floating crystal for each building from level 2 on. setLevelMarker makes or restyles it,
 * and tickLevelMarkers turns, bobs and pulses what the shared map holds. The map remembers resting
 * height and size because the tick overwrites the mesh's own.
 */
import { Mesh, MeshStandardMaterial, OctahedronGeometry } from 'three';
import { keepShared } from '../../engine/engine-switch';
import type { PlacedBuilding } from './kingdom';

/** Surface and glow for the levels 2, 3, 4 and from 5 on. */
const MARK_PALETTE = [
  [0xffcf6b, 0xd9962e],
  [0x2fd6c6, 0x1f9c90],
  [0x6fe0ff, 0x35a8c8],
  [0xc9a6ff, 0x7a4fd0],
] as const;

const CRYSTAL = keepShared(new OctahedronGeometry(1));

interface LevelMarker {
  mesh: Mesh<OctahedronGeometry, MeshStandardMaterial>;
  baseY: number;
  spin: number;
  scl: number;
}

export const levelMarkers = new Map<PlacedBuilding, LevelMarker>();

/**
 * The shape is shared, but each crystal needs its own material, since colour and glow are set per
 * building.
 */
export const makeCrystal = (): LevelMarker['mesh'] =>
  new Mesh(
    CRYSTAL,
    new MeshStandardMaterial({
      metalness: 0.35,
      roughness: 0.25,
      flatShading: true,
      transparent: true,
      opacity: 0.94,
    }),
  );

/** From level 2 on a crystal floats over the building; colour and size tell the level. */
export function setLevelMarker(building: PlacedBuilding): void {
  // Level 7 gives step 5, held to the last palette row and to a size of 0.34 + 0.06 × 4 = 0.58.
  const step = building.level - 2;
  if (step < 0) return;
  // A later call finds the same mesh and spin, so an upgrade recolours the crystal instead of
  // adding a second.
  const { mesh, spin } = levelMarkers.get(building) ?? {
    mesh: makeCrystal(),
    spin: 0.55 + Math.random() * 0.5,
  };
  const [surface, glow] = MARK_PALETTE[Math.min(step, MARK_PALETTE.length - 1)]!;
  const marker = {
    mesh,
    spin,
    baseY: building.def.foot * 1.7 + 0.95,
    scl: 0.34 + 0.06 * Math.min(4, step),
  };
  mesh.material.color.set(surface);
  mesh.material.emissive.set(glow);
  mesh.position.y = marker.baseY;
  mesh.scale.setScalar(marker.scl);
  building.group.add(mesh);
  levelMarkers.set(building, marker);
}

export function tickLevelMarkers(dt: number): void {
  const now = performance.now();
  // The resting height seeds the phases, so that crystals move out of step.
  for (const { mesh, baseY, spin, scl } of levelMarkers.values()) {
    const width = scl * (1 + Math.cos(now * 0.002 + baseY) * 0.05);
    mesh.rotation.y += dt * spin;
    mesh.position.y = baseY + Math.sin(now * 0.0022 + baseY) * 0.12;
    mesh.scale.set(width, scl, width);
    mesh.material.emissiveIntensity = 0.85 + 0.35 * Math.sin(now * 0.005 + baseY);
  }
}
