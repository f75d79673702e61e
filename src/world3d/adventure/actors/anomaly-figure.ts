import { Group, IcosahedronGeometry, Mesh, MeshStandardMaterial } from 'three';
import { makeGroundRing } from '../../engine/ground-ring';
import { Glow } from '../../engine/light-pool';

const VIOLET = 0xb24dff;
const OVER_ALL_ELSE = 10;

export function makeAnomalyFigure() {
  const core = new Mesh(
    new IcosahedronGeometry(0.55),
    new MeshStandardMaterial({
      color: VIOLET,
      emissive: 0x8a2be2,
      emissiveIntensity: 0.95,
      flatShading: true,
      transparent: true,
      opacity: 0.92,
      // It comes to rest in the middle of a building, and must be seen there to be tapped.
      depthTest: false,
    }),
  ).translateY(1.1);
  core.renderOrder = OVER_ALL_ELSE;
  /** Shown while a sentinel spire slows it. */
  const aura = makeGroundRing({
    inner: 0.55,
    outer: 1.35,
    color: 0x6fe0ff,
    opacity: 0.5,
    lift: 0.08,
  });
  aura.visible = false;
  const g = new Group().add(
    core,
    aura,
    makeGroundRing({ inner: 0.9, outer: 1.15, color: VIOLET, opacity: 0.5 }),
    new Glow(VIOLET, 1.2, 7).translateY(1.2),
  );
  return { g, core, aura };
}
