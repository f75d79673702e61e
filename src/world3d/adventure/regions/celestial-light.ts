/** In the last region the daylight turns to a violet twilight. */
import { Color, type Object3D } from 'three';
import { skyLight, sun } from '../../engine/land/light-and-sky';
import { renderer } from '../../engine/renderer';
import { scene } from '../../engine/view-state';
import { tween } from '../tween';

/**
 * This region and any with a higher number count as celestial.
 */
const CELESTIAL_REGION = 5;
const CYAN = new Color(0x00ffff);

/**
 * The colours are cloned because the fade writes into the live ones; shared objects would make its
 * starting point move along with it.
 */
const lightNow = () => ({
  fog: scene.fog?.color.clone() ?? new Color(0xead0a2),
  clear: renderer.getClearColor(new Color()),
  key: sun.color.clone(),
  keyIntensity: sun.intensity,
  sky: skyLight.color.clone(),
});

type Light = ReturnType<typeof lightNow>;

const TWILIGHT: Light = {
  fog: new Color(0x1a0033),
  clear: new Color(0x1a0033),
  key: new Color(0xc94f8f),
  keyIntensity: 1.5,
  sky: new Color(0x5a3a7a),
};

let sector = 1;
let daylight: Light | undefined;
const levitators: { object: Object3D; baseY: number; phase: number }[] = [];

function grade(toCelestial: boolean, ms = 3000): void {
  const from = lightNow();
  // Kept from the first fade only. A later one may start in twilight or halfway, and its colours
  // must not pass for daylight.
  daylight ??= from;
  const to = toCelestial ? TWILIGHT : daylight;
  const clear = new Color();
  tween(ms, k => {
    scene.fog?.color.lerpColors(from.fog, to.fog, k);
    renderer.setClearColor(clear.lerpColors(from.clear, to.clear, k));
    skyLight.color.lerpColors(from.sky, to.sky, k);
    sun.color.lerpColors(from.key, to.key, k);
    // A passing tint that is strongest halfway, at 18 percent cyan, and gone at the end, so the
    // fade still lands on the twilight colour.
    if (toCelestial) sun.color.lerp(CYAN, 0.18 * Math.sin(k * Math.PI));
    sun.intensity = from.keyIntensity + (to.keyIntensity - from.keyIntensity) * k;
  });
}

export function tickLevitators(): void {
  for (const { object, baseY, phase } of levitators) {
    // Worked out from the resting height each time, so no drift builds up. One swing takes about
    // 4.8 seconds.
    object.position.y = baseY + 0.45 * Math.sin(0.0013 * performance.now() + phase);
  }
}

export const CelestialGrade = {
  get sector(): number {
    return sector;
  },
  setSector(id: number): void {
    const wasCelestial = sector >= CELESTIAL_REGION;
    sector = Math.trunc(id);
    // Only crossing the border starts a fade: going from 4 to 5 does, from 5 to 6 does not.
    if (sector >= CELESTIAL_REGION !== wasCelestial) grade(!wasCelestial);
  },
  grade,
  addLevitator(object: Object3D, baseY = object.position.y): void {
    levitators.push({ object, baseY, phase: Math.random() * 2 * Math.PI });
  },
};
