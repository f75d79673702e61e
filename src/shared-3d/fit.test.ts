/*
 * Checks that a model is fitted whatever its earlier scale or place, and that an empty one is left
 * undrawn but usable.
 */
import { BoxGeometry, Group, Mesh } from 'three';
import { expect, test } from 'vitest';
import { boxOf, fitOnGround } from './fit';

test('a model made far from its origin comes to stand on it, at the size asked for', () => {
  const model = new Group().add(new Mesh(new BoxGeometry(2, 4, 1).translate(10, -3, 5)));
  // This scale must not count: the height of 4 gives 2 / 4 = 0.5.
  model.scale.setScalar(7);

  expect(fitOnGround(model, size => 2 / size.y).toArray()).toEqual([1, 2, 0.5]);
  expect(boxOf(model).min.toArray()).toEqual([-0.5, 0, -0.25]);
});

test('an empty model keeps a scale that can be drawn', () => {
  const model = new Group();
  // Its height is 0, so the scale asked for is infinite and is refused.
  fitOnGround(model, size => 2 / size.y);
  expect(model.scale.y).toBe(1);
});
