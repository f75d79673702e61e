/*
 * Pins down two pieces of the room without drawing anything: how a finger's path becomes a tap or
 * a new cabinet in focus, and how the lock look changes a model's paint and gives it back.
 */
import { BoxGeometry, Group, Mesh, MeshStandardMaterial } from 'three';
import { expect, test } from 'vitest';
import { type Browsing, dragTo, focusOf, press, release } from './browsing';
import { makeLockLook } from './lock-look';

// Travel counts from the point of the press: 22 either way is still a tap, while 23 makes a drag
// that returning to 0 does not undo.
test.each([
  { fingers: [22, -22], tap: true, focus: 0 },
  { fingers: [-23, 0], tap: false, focus: 0 },
  { fingers: [-131], tap: false, focus: 0 },
  { fingers: [-132], tap: false, focus: 1 },
  { fingers: [500], tap: false, focus: 0, cameraX: -0.6 },
  { fingers: [-5000], tap: false, focus: 4, cameraX: 10.2 },
])('a finger along $fingers: tap $tap, cabinet $focus', ({ fingers, tap, focus, cameraX }) => {
  const row: Browsing = { cameraX: 0, targetX: 0 };
  press(row, 0);
  for (const x of fingers) dragTo(row, x);
  expect([release(row), focusOf(row), row.targetX]).toEqual([tap, focus, focus * 2.4]);
  // The camera may overrun the end cabinets, at 0 and 9.6, by 0.6.
  if (cameraX) expect(row.cameraX).toBeCloseTo(cameraX);
});

test('a cabinet that is locked again grows no darker, and unlocks to the look it came with', () => {
  const paint = new MeshStandardMaterial({ color: 0xffffff, emissive: 0x204060 });
  // Both meshes share one material, so darkening it once per mesh would show.
  const model = new Group().add(...[1, 2].map(() => new Mesh(new BoxGeometry(), paint)));
  const asLoaded = paint.toJSON();
  const setLook = makeLockLook(model);
  setLook(false);
  setLook(false);
  expect([paint.color.r, paint.emissive.getHex(), paint.opacity]).toEqual([0.35, 0, 0.32]);
  setLook(true);
  expect(paint.toJSON()).toEqual(asLoaded);
});
