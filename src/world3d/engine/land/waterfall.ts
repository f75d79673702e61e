/*
 * Builds a waterfall from two see-through sheets and a round pool, sized by the terrain at the
 * moment of seeding. The sheets share one painted foam texture, and the pool has its own material.
 * Both are kept in a list, through which the tick scrolls the foam and makes the pool's opacity
 * pulse.
 */
import {
  CanvasTexture,
  CircleGeometry,
  DoubleSide,
  Group,
  Mesh,
  MeshBasicMaterial,
  PlaneGeometry,
  RepeatWrapping,
  SRGBColorSpace,
  type Texture,
} from 'three';
import { wholeBetween } from '../../../shared/random';
import { terrainH } from '../terrain-height';
import { scene } from '../view-state';
import { between } from './layouts';

const AT = { x: -48, z: 54 };
const WIDTH = 5.2;

export const advWaterfalls: { foam: Texture; spray: MeshBasicMaterial }[] = [];

function paintFoam(): Texture {
  const canvas = Object.assign(document.createElement('canvas'), { width: 32, height: 128 });
  const pen = canvas.getContext('2d');
  if (pen) {
    const water = pen.createLinearGradient(0, 0, 0, 128);
    water.addColorStop(0, '#eaf6ff');
    water.addColorStop(1, '#bfe0ff');
    pen.fillStyle = water;
    pen.fillRect(0, 0, 32, 128);
    const any = (low: number, high: number) => wholeBetween(low, high, Math.random);
    for (let streak = 0; streak < 70; streak++) {
      pen.fillStyle = `rgba(255,255,255,${between(0.25, 0.8, Math.random).toFixed(2)})`;
      pen.fillRect(any(0, 31), any(0, 127), any(1, 2), any(4, 16));
    }
  }
  // Without wrapping, the scrolled picture would run out and smear its edge pixels.
  const repeating = { wrapS: RepeatWrapping, wrapT: RepeatWrapping, colorSpace: SRGBColorSpace };
  return Object.assign(new CanvasTexture(canvas), repeating);
}

/** Only land from the height image has a drop for it. */
export function seedWaterfall(): void {
  const top = Math.max(terrainH(-40, AT.z), terrainH(-38, AT.z)) + 0.5;
  const bottom = terrainH(-54, AT.z) - 0.6;
  // A drop of 5 still gets sheets 8 high; centred on the drop, they reach 1.5 past either end.
  const height = Math.max(8, top - bottom);
  const foam = paintFoam();
  // One picture spans 3.5 units, so a fall of 14 shows it four times.
  foam.repeat.y = Math.max(2, height / 3.5);
  // Writing depth, one sheet could hide the other behind it.
  const misty = { transparent: true, depthWrite: false, side: DoubleSide };
  const sheet = (width: number, opacity: number, z: number) =>
    new Mesh(
      new PlaneGeometry(width, height).translate(0, 0, z),
      new MeshBasicMaterial({ ...misty, map: foam, opacity }),
    );
  const fall = new Group().add(sheet(WIDTH, 0.85, 0), sheet(0.66 * WIDTH, 0.5, -0.5));
  fall.position.set(AT.x, (top + bottom) / 2, AT.z);
  // Turns the sheets' front, +z, towards the world's origin.
  fall.rotation.y = Math.atan2(-AT.x, -AT.z);
  const spray = new MeshBasicMaterial({ ...misty, color: 0xeaf6ff, opacity: 0.4 });
  const pool = new Mesh(new CircleGeometry(0.85 * WIDTH, 20).rotateX(-Math.PI / 2), spray);
  pool.position.set(AT.x, bottom + 0.2, AT.z);
  scene.add(fall, pool);
  advWaterfalls.push({ foam, spray });
}

export function tickWaterfalls(dt: number, nowMs: number): void {
  for (const { foam, spray } of advWaterfalls) {
    // A growing offset moves the picture down.
    foam.offset.y += 0.85 * dt;
    // Swings between 0.22 and 0.46.
    spray.opacity = 0.34 + 0.12 * Math.sin(0.005 * nowMs);
  }
}
