import { type Object3D, type Ray, Raycaster, Vector2 } from 'three';
import { preventStrayClick } from '../../../shared/stray-click';
import type { Stage } from './stage';

/** Looks for something of its own under a tap, acts on it, and answers whether there was. */
export type Picker = (caster: Raycaster) => boolean;

const TAP_PX = 8;
const TAP_MS = 350;

const caster = new Raycaster();
const point = new Vector2();

export function rayThrough({ renderer, cam }: Stage, clientX: number, clientY: number): Ray {
  const { left, top, width, height } = renderer.domElement.getBoundingClientRect();
  point.set((2 * (clientX - left)) / width - 1, 1 - (2 * (clientY - top)) / height);
  caster.setFromCamera(point, cam);
  return caster.ray;
}

/** Picks the nearest of these models, by a hit on any of its parts, and opens what it stands for. */
export const pickerOf =
  <Owner>(owners: ReadonlyMap<Object3D, Owner>, open: (owner: Owner) => void): Picker =>
  from => {
    let part: Object3D | null | undefined = from.intersectObjects([...owners.keys()])[0]?.object;
    while (part && !owners.has(part)) part = part.parent;
    if (part) open(owners.get(part) as Owner);
    return Boolean(part);
  };

/** A short, still press asks the pickers in their order. All other presses belong to the camera. */
export function wireTaps(stage: Stage, pickers: readonly Picker[]): void {
  const canvas = stage.renderer.domElement;
  let press: PointerEvent | undefined;

  function handleTapPick(clientX: number, clientY: number): void {
    rayThrough(stage, clientX, clientY);
    pickers.some(pick => pick(caster));
  }

  // A second finger makes it a pinch.
  canvas.addEventListener('pointerdown', event => (press = event.isPrimary ? event : undefined));
  canvas.addEventListener('pointerup', ({ clientX, clientY, timeStamp }) => {
    if (!press || timeStamp - press.timeStamp >= TAP_MS) return;
    if (Math.hypot(clientX - press.clientX, clientY - press.clientY) < TAP_PX)
      handleTapPick(clientX, clientY);
  });
  preventStrayClick(canvas);
}
