/*
 * Lets smoke rise from chimneys with a fixed set of sprites that are used over and over.
 * `addChimneySmoke` places the sprites in the scene and adds an entry to `smokes`; the puffs stand
 * still and invisible until that entry's `update` is called with the seconds passed.
 */
import { Group, Sprite, SpriteMaterial } from 'three';
import { scene } from '../view-state';
import { puffTex } from './glow-textures';

const USUAL_SMOKE = {
  count: 11,
  life: 3,
  rise: 0.8,
  startScl: 0.38,
  endScl: 1.8,
  peak: 0.4,
  windx: 0.22,
  windz: 0.04,
  swirl: 0.13,
  color: 0xd8d2c8,
};

export type SmokeSettings = typeof USUAL_SMOKE;

export const smokes: { update(dt: number): void }[] = [];

const newPuff = ({ life, rise }: SmokeSettings) => ({
  age: 0,
  life: life * (0.85 + 0.3 * Math.random()),
  phase: 6.28 * Math.random(),
  freq: 0.8 + 0.8 * Math.random(),
  jit: 0.3 * (Math.random() - 0.5),
  speed: rise * (0.85 + 0.3 * Math.random()),
});

export function addChimneySmoke(
  x: number,
  y: number,
  z: number,
  settings: Partial<SmokeSettings> = {},
): void {
  const smoke = { ...USUAL_SMOKE, ...settings };
  // Staggered ages, 3 / 11 or about 0.27 s apart by default, show a whole column from the start
  // instead of one burst. Each puff needs its own material, because opacity and rotation are kept
  // there.
  const puffs = Array.from({ length: smoke.count }, (_, i) => ({
    ...newPuff(smoke),
    age: (i * smoke.life) / smoke.count,
    sprite: new Sprite(
      new SpriteMaterial({ map: puffTex(), color: smoke.color, opacity: 0, depthWrite: false }),
    ),
  }));
  const chimney = new Group();
  chimney.position.set(x, y, z);
  for (const { sprite } of puffs) chimney.add(sprite);
  scene.add(chimney);

  smokes.push({
    update(dt) {
      for (const puff of puffs) {
        puff.age += dt;
        // Draws new random values and sets the age to 0, but keeps the sprite.
        if (puff.age >= puff.life) Object.assign(puff, newPuff(smoke));
        const { sprite, age, phase } = puff;
        const t = age / puff.life;
        const wobble = age * puff.freq + phase;
        sprite.position.set(
          smoke.windx * age + smoke.swirl * Math.sin(wobble) + puff.jit * t,
          puff.speed * age,
          smoke.windz * age + smoke.swirl * Math.cos(wobble),
        );
        sprite.scale.setScalar(smoke.startScl + (smoke.endScl - smoke.startScl) * t);
        // Fades in over the first 12% of life and reaches 0 at its end, so the jump back to the
        // chimney is not seen.
        sprite.material.opacity = smoke.peak * Math.min(t / 0.12, 1) * (1 - t);
        sprite.material.rotation = phase + 0.2 * age;
      }
    },
  });
}
