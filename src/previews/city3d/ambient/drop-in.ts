/*
 * Animates the arrival of a building in phases: the fall, then the wobble together with a ring of
 * dust. Each phase is a function of progress handed to playEffect, and the callback of the fall
 * starts the other two.
 */
import { Group, MathUtils, Sprite, type Texture, Vector3 } from 'three';
import type { Spot } from '../city';
import { playEffect } from '../scene/effects';
import type { Fit } from '../scene/models';
import { roundTexture, spriteMaterial } from '../scene/painted';
import type { Stage } from '../scene/stage';

const FALL_S = 0.42;
const SQUASH_S = 0.24;
const POOF_S = 0.65;
const PUFFS = 12;

let dust: Texture | undefined;

/** The building falls to where it stands, raises dust from the ground and wobbles. */
export function _dropIn(
  stage: Stage,
  { model, scale, halfW }: Fit,
  { x, z }: Spot,
  groundY: number,
): void {
  // The model has to stand in its final place by now, since this height is where the fall ends.
  const landing = model.position.y;
  const height = 13 + 0.5 * scale;
  // At scale 2 the height is 14, and at half the progress 14 × 0.75 = 10.5 are left, so the fall
  // gathers speed.
  const fall = (progress: number) => model.position.setY(landing + height * (1 - progress ** 2));
  const squash = (progress: number) => {
    // The swing goes from 0.16 (flat and wide) through -0.08 at half the progress (tall and
    // narrow) to 0, which leaves the plain scale.
    const swing = 0.16 * (1 - progress) * Math.cos(2 * Math.PI * progress);
    model.scale.set(1 + 0.7 * swing, 1 - swing, 1 + 0.7 * swing).multiplyScalar(scale);
  };
  fall(0);
  playEffect(stage, FALL_S, fall, () => {
    _spawnPoof(stage, new Vector3(x, groundY, z), halfW);
    playEffect(stage, SQUASH_S, squash);
  });
}

function _spawnPoof(stage: Stage, at: Vector3, radius: number): void {
  const { randFloat } = MathUtils;
  dust ??= roundTexture(32, [
    [0, 'rgba(228,216,194,0.92)'],
    [0.6, 'rgba(201,186,158,0.5)'],
    [1, 'rgba(201,186,158,0)'],
  ]);
  const material = spriteMaterial(dust, { opacity: 0.9 });
  const reach = Math.max(2.2, 0.7 * radius);
  const puffs = Array.from({ length: PUFFS }, (_, i) => {
    const angle = (2 * Math.PI * i) / PUFFS + randFloat(0, 0.5);
    const outward = 1.7 * reach + randFloat(0, 2.5);
    const velocity = new Vector3(
      Math.cos(angle) * outward,
      randFloat(1.4, 3),
      Math.sin(angle) * outward,
    );
    return { sprite: new Sprite(material), side: reach * randFloat(0.5, 1), velocity };
  });
  const poof = new Group().add(...puffs.map(puff => puff.sprite));
  poof.position.copy(at).y += 0.4;
  stage.scene.add(poof);

  const spread = (progress: number, dt: number) => {
    material.opacity = 0.9 * (1 - progress);
    for (const { sprite, side, velocity } of puffs) {
      sprite.position.addScaledVector(velocity, dt);
      velocity.y -= 3.2 * dt;
      sprite.scale.setScalar(side * (1 + 1.7 * progress));
    }
  };
  playEffect(stage, POOF_S, spread, () => {
    poof.removeFromParent();
    // The material belongs to this one poof, whereas the dust texture is kept for the next.
    material.dispose();
  });
}
