import { Group } from 'three';
import { groundFit } from '../assets/ground-fit';
import { loadProto } from '../assets/model-loading';
import { castShadows } from '../scene-graph';
import { SOLIDS } from '../solid-circles';
import { scene } from '../view-state';
import { BRIDGE, riverZ, type WorldPoint } from '../world-layout';
import { waterLevel } from './ground-shape';

interface Swan {
  g: Group;
  cx: number;
  r: number;
  a: number;
  spd: number;
  y: number;
}

/** The channel is too narrow for a circle: the lap is drawn out along it. */
const LAP_WIDTH = 0.7;

export const advSwans: Swan[] = [];

/** Where a swan swims at angle `a` of its lap. */
export function lapPoint({ cx, r }: Pick<Swan, 'cx' | 'r'>, a: number): WorldPoint {
  const x = cx + r * Math.cos(a);
  return { x, z: riverZ(x) + LAP_WIDTH * Math.sin(a) };
}

/** The circle keeps the hero from the pond. */
export function seedSwanPond(x: number, z: number): void {
  SOLIDS.push({ x, z, r: 3 });
  loadProto('swan_opt.glb', model => {
    const g = new Group().add(castShadows(groundFit(model, 2.3, 1.8)));
    // It is cut off at the waterline, and the cut must stay under water while it bobs.
    model.position.y -= 0.18;
    scene.add(g);
    // Upstream far enough that its head never meets the bridge.
    const cx = Math.max(x, BRIDGE.x + BRIDGE.r + 3.4);
    advSwans.push({ g, cx, r: 2.2, a: 0, spd: 0.3, y: waterLevel(cx) + 0.12 });
  });
}

export function tickSwans(dt: number, nowMs: number): void {
  for (const swan of advSwans) {
    swan.a += dt * swan.spd;
    const { x, z } = lapPoint(swan, swan.a);
    const [ahead, behind] = [lapPoint(swan, swan.a + 0.1), lapPoint(swan, swan.a - 0.1)];
    swan.g.position.set(x, swan.y + 0.04 * Math.sin(0.0016 * nowMs), z);
    // Its beak points along -x.
    swan.g.rotation.y = Math.atan2(ahead.z - behind.z, behind.x - ahead.x);
  }
}
