import {
  ConeGeometry,
  DoubleSide,
  Mesh,
  MeshBasicMaterial,
  MeshStandardMaterial,
  RingGeometry,
} from 'three';
import { lookAtPoint } from '../cameras/map-camera';
import { ADV } from '../mode';
import { cam, clock, player, scene } from '../view-state';

const GOLD = 0xffd23d;

/** A flat ring to lie on the ground, hidden at first. */
export function makeGroundRing(inner: number, outer: number, color: number, opacity: number): Mesh {
  const look = {
    color,
    opacity,
    transparent: true,
    depthWrite: false,
    side: DoubleSide,
    forceSinglePass: true,
  };
  const made = new Mesh(
    new RingGeometry(inner, outer, 40).rotateX(-Math.PI / 2),
    new MeshBasicMaterial(look),
  );
  made.visible = false;
  return made;
}

const ring = makeGroundRing(0.7, 0.95, GOLD, 0.9);

/** The beacon above the hero. Only the village shows it, but its place takes a tap in both modes. */
export const heroMarker = new Mesh(
  new ConeGeometry(0.5, 1, 4).rotateX(Math.PI),
  new MeshStandardMaterial({
    color: GOLD,
    emissive: GOLD,
    emissiveIntensity: 0.25,
    flatShading: true,
  }),
);

export function addHeroMarks(): void {
  heroMarker.visible = false;
  scene.add(ring, heroMarker);
}

export function showHeroRing(): void {
  player.heroSel = true;
  ring.visible = player.hero !== null;
}

export function selectHero(): void {
  if (!player.hero) return;
  showHeroRing();
  lookAtPoint(player.hero.position.x, player.hero.position.z);
}

export function placeHeroMarks(dt: number): void {
  const { hero } = player;
  if (!hero) return;
  ring.position.copy(hero.position).y += 0.03;
  heroMarker.visible = !ADV && cam.viewMode === 'iso';
  heroMarker.position.copy(hero.position).y += 3.2 + 0.2 * Math.sin(3 * clock.bobT);
  heroMarker.rotation.y += 1.6 * dt;
}
