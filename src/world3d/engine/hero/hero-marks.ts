import { ConeGeometry, Mesh, MeshStandardMaterial } from 'three';
import { lookAtPoint } from '../cameras/map-camera';
import { makeGroundRing } from '../ground-ring';
import { ADV } from '../mode';
import { cam, clock, player, scene } from '../view-state';

const GOLD = 0xffd23d;

const ring = makeGroundRing({ inner: 0.7, outer: 0.95, color: GOLD, opacity: 0.9 });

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
  ring.visible = heroMarker.visible = false;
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
