// @vitest-environment happy-dom
import { Group } from 'three';
import { beforeEach, expect, test } from 'vitest';
import { updateCamera } from '../cameras/map-camera';
import { stickInput } from '../input/joystick';
import { vScreen } from '../screen-points';
import { SOLIDS } from '../solid-circles';
import { terrainH } from '../terrain-height';
import { cam, joy, player, target, walkTo } from '../view-state';
import { groundDistance, riverDist } from '../world-layout';
import { doJump } from './hero-depth';
import { soundPlace, stepHero, swimming } from './hero-movement';

const hero = new Group();
const MEADOW = { x: 40, z: 40 };

const standAt = (x: number, z: number) => hero.position.set(x, terrainH(x, z), z);

function play(seconds: number, frames = seconds * 60): void {
  for (let i = 0; i < frames; i++) stepHero(seconds / frames);
}

beforeEach(() => {
  document.body.innerHTML = '<p id="room-pop"></p>';
  Object.assign(player, { hero, moving: false, heroSwimming: false });
  Object.assign(cam, { viewMode: 'iso', viewSize: 12, camYaw: Math.PI / 4, overview: false });
  Object.assign(joy, { x: 0, y: 0, run: false });
  swimming.allowed = false;
  SOLIDS.length = 0;
  standAt(MEADOW.x, MEADOW.z);
});

test.each([
  ['a light push', 'iso', stickInput(3, 0), 3.2],
  ['two keys', 'iso', { x: 1, y: 1, run: false }, 3.2],
  ['just inside the rim', 'iso', stickInput(0, -31), 3.2],
  ['beyond the rim', 'iso', stickInput(0, -60), 3.2 * 1.7],
  ['behind the hero', 'third', stickInput(20, -20), 3.6],
] as const)('a second of %s', (_, viewMode, push, way) => {
  cam.viewMode = viewMode;
  Object.assign(joy, push);
  play(1);
  expect(groundDistance(hero.position, MEADOW)).toBeCloseTo(way);
});

test.each([0.785, 2, -4])(
  'up and right on the stick are up and right on the screen at a turn of %f',
  camYaw => {
    cam.camYaw = camYaw;
    const start = { position: hero.position.clone() };
    Object.assign(joy, stickInput(20, -20));
    play(1);
    const [from, to] = [vScreen(start), vScreen(hero)];
    expect(to.x).toBeGreaterThan(from.x + 10);
    expect(to.y).toBeLessThan(from.y - 10);
  },
);

test('in the overview the stick pans the map, by how far it is pushed, and the hero stays', () => {
  Object.assign(cam, { overview: true, viewSize: 22 });
  target.set(0, 0, 0);
  joy.y = 0.5;
  play(1);
  expect(target.length()).toBeCloseTo(9.9);
  expect(groundDistance(hero.position, MEADOW)).toBe(0);

  target.set(150, 0, -150);
  updateCamera();
  expect(target.toArray()).toEqual([92.3, 0, -92.3]);
});

test('a tapped walk ends on its spot, and the stick takes over from it', () => {
  walkTo(43, 44);
  play(2, 7);
  expect(groundDistance(hero.position, { x: 43, z: 44 })).toBeLessThan(0.001);
  expect(player.moving).toBe(false);

  walkTo(0, 44);
  joy.x = 1;
  play(0.1);
  expect(player.moving).toBe(false);
});

test('a rock keeps him on its rim and is walked round; a building lets him in', () => {
  SOLIDS.push({ x: 45, z: 40, r: 1.7 }, { x: 52, z: 40, r: 3, _b: 1 });
  walkTo(45, 40);
  play(3);
  expect(groundDistance(hero.position, SOLIDS[0])).toBeCloseTo(1.7);
  expect(player.moving).toBe(false);

  walkTo(52, 40);
  play(8);
  expect(groundDistance(hero.position, SOLIDS[1])).toBeLessThan(0.06);
});

test('a tree by the water is passed on its land side', () => {
  SOLIDS.push({ x: 18.5, z: -12.5, r: 1.28 });
  standAt(8, -10);
  walkTo(25, -13);
  play(9);
  expect(groundDistance(hero.position, { x: 25, z: -13 })).toBeLessThan(0.06);
});

test.each([240, 1])('the river stops him, also in %i frames', frames => {
  standAt(-24, 9);
  walkTo(-26, -4);
  play(4, frames);
  expect(hero.position.z).toBeGreaterThan(4);
  expect(riverDist(hero.position.x, hero.position.z)).toBeGreaterThan(2.8);
  expect(player.moving).toBe(false);
});

test('walking almost along the river he keeps to its brow, and so finds the bridge', () => {
  standAt(-20, 6);
  walkTo(9, -3.5);
  for (let tenth = 0; tenth < 130; tenth++) {
    play(0.1);
    expect(hero.position.y).toBeGreaterThan(-0.3);
  }
  expect(groundDistance(hero.position, { x: 9, z: -3.5 })).toBeLessThan(0.06);
});

test('the footbridge carries him over, on its deck', () => {
  standAt(11, 0);
  walkTo(8, -11);
  play(2);
  expect(hero.position.y).toBeCloseTo(0.55);
  play(3);
  expect(hero.position.toArray().map(Math.round)).toEqual([8, 0, -11]);
});

test.each([
  ['the end of what the map shows', [95, 60], [120, 60], 96],
  ['deep water', [-50, -60], [-90, -60], -59.2],
])('%s stops him', (_, [x, z], [goalX, goalZ], farthest) => {
  standAt(x, z);
  walkTo(goalX, goalZ);
  play(6);
  expect(hero.position.x).toBeCloseTo(farthest, 0);
});

test.each([120, 20])(
  'a jump is as high at %i frames a second, and none starts in the air',
  rate => {
    expect(doJump()).toBe(true);
    play(1 / 3, Math.round(rate / 3));
    expect(hero.position.y).toBeCloseTo(1.42, 1);
    expect(doJump()).toBe(false);
    play(0.4, rate * 0.4);
    expect(hero.position.y).toBe(0);
  },
);

test('where swimming is allowed he floats at half speed and cannot jump', () => {
  swimming.allowed = true;
  standAt(-55, -60);
  walkTo(-55, -80);
  play(2);
  expect(hero.position.z).toBeCloseTo(-62.8);
  expect(hero.position.y).toBeCloseTo(-4.25, 1);
  expect(doJump()).toBe(false);
});

test.each([
  ['on land', [40, 40], 0],
  ['on the bridge', [11, -7], 0],
  ['wading', [-58, -60], 0],
  ['out of sight', [110, 60], 40],
  ['in the river', [-24, 4], 5],
  ['at the bottom of the sea', [-70, -60], 20],
])('saved %s he comes back to a place from which he can walk', (_, [x, z], farthest) => {
  const place = soundPlace({ x, z });
  expect(groundDistance(place, { x, z })).toBeLessThanOrEqual(farthest);
  standAt(place.x, place.z);
  play(0.1);
  walkTo(0, 40);
  play(1);
  expect(groundDistance(hero.position, place)).toBeGreaterThan(2);
});

test.each([-6, Number.NaN])('from a height of %f in the sea he is put on land', height => {
  hero.position.set(-66, height, -60);
  play(0.1);
  expect(terrainH(hero.position.x, hero.position.z)).toBeGreaterThan(-3.4);
  expect(document.body.textContent).toBe('🌊 Back to dry land!');
});
