/*
 * Moves the map camera between a near and a far preset, and keeps the one entity that a tap has
 * selected. A mode change only sets flags in `cam`. The glide itself happens in `update`, which
 * must run with the frame's seconds, eases the two camera values and then has `updateCamera` apply
 * them. `update` also carries the ring along under the selected entity. `installTwoModeCamera`
 * puts that ring into the scene and draws the button, so it has to run before a selection can
 * show.
 */
import { html, render } from 'lit-html';
import { $ } from '../../../shared/element';
import type { Entity } from '../entities/entity-registry';
import { ECS } from '../entities/world-entities';
import { makeGroundRing } from '../ground-ring';
import { roomPop } from '../messages';
import { isOnStage } from '../scene-graph';
import { groundAt, rayAt } from '../screen-points';
import { sfx } from '../sound/effects';
import { terrainH } from '../terrain-height';
import { cam, scene, walkTo } from '../view-state';
import { panFromJoy, updateCamera } from './map-camera';

const MODES = {
  micro: { viewSize: 12, camElev: 0.95, icon: '🎮', name: 'Adventure view', other: 'macro' },
  macro: { viewSize: 22, camElev: 1.5, icon: '🗺', name: 'Kingdom view', other: 'micro' },
} as const;

type CameraMode = keyof typeof MODES;

const ring = makeGroundRing({
  inner: 0.85,
  outer: 1.2,
  color: 0x7fd8ff,
  opacity: 0.85,
  renderOrder: 3,
});
let tweening = false;
let selected: Entity | null = null;
/**
 * The pointer's last x during a drag, and null between drags.
 */
let dragX: number | null = null;

const currentMode = (): CameraMode => (cam.overview ? 'macro' : 'micro');

function drawButton(): void {
  const button = $('cam-mode');
  if (!button) return;
  const { icon, name, other } = MODES[currentMode()];
  render(html`<i>${icon}</i>`, button);
  button.title = `${name} — Tab switches to the ${MODES[other].name}`;
  button.setAttribute('aria-label', button.title);
}

function select(entity?: Entity | null): void {
  selected = entity ?? null;
  ring.visible = selected !== null;
}

/**
 * Ignores the current mode and unknown names, so a repeated call neither restarts the glide nor
 * pops a message. Going to micro drops the selection, and following is on exactly when the
 * overview is off.
 */
function setMode(mode: CameraMode): void {
  if (mode === currentMode() || !Object.hasOwn(MODES, mode)) return;
  cam.overview = mode === 'macro';
  cam.advCamFollow = !cam.overview;
  tweening = true;
  if (!cam.overview) select(null);
  drawButton();
  roomPop(`${MODES[mode].icon} ${MODES[mode].name}`);
}

/**
 * Covers a share of the remaining way in each frame. From 12 to 22 with a dt of 0.02 the share is
 * 0.09, so `viewSize` becomes 12.9. The cap of 1 makes a long frame land on the preset instead of
 * shooting past it.
 */
function easeToPreset(dt: number): void {
  const { viewSize, camElev } = MODES[currentMode()];
  const share = Math.min(1, 4.5 * dt);
  cam.viewSize += (viewSize - cam.viewSize) * share;
  cam.camElev += (camElev - cam.camElev) * share;
  // Shares of a remainder never quite arrive, so once both values are close enough they are set
  // exactly and the glide ends.
  tweening = Math.abs(viewSize - cam.viewSize) >= 0.05 || Math.abs(camElev - cam.camElev) >= 0.01;
  if (!tweening) Object.assign(cam, { viewSize, camElev });
  updateCamera();
}

function update(dt: number): void {
  // A cinematic beat steers `viewSize` too. The glide waits with `tweening` still set, and goes on
  // after the beat.
  if (tweening && !cam.cineActive) easeToPreset(dt);
  const { position, renderable } = selected?.comps ?? {};
  if (renderable && !isOnStage(renderable.mesh)) select(null);
  if (position) ring.position.set(position.x, terrainH(position.x, position.z) + 0.06, position.z);
}

function pickEntity(x: number, y: number): Entity | null {
  const ray = rayAt(x, y);
  let nearest: Entity | null = null;
  let least = Infinity;
  for (const entity of ECS.query('renderable', 'selectable')) {
    const mesh = entity.comps.renderable?.mesh;
    // What was felled or demolished keeps its entity.
    if (!mesh || !isOnStage(mesh)) continue;
    // Hits come sorted by distance, so the first is the nearest point of this mesh. A miss counts
    // as Infinity and can never win.
    const distance = ray.intersectObject(mesh).at(0)?.distance ?? Infinity;
    if (distance < least) [nearest, least] = [entity, distance];
  }
  return nearest;
}

/** A tap selects a thing; a tap on the ground then sends it there, if it is the hero. */
function handleMacroTap(x: number, y: number): boolean {
  // An entity under the finger wins over the ground behind it. False means that the tap did
  // nothing here: no entity was hit, and either nothing was selected or no ground was found.
  const entity = pickEntity(x, y);
  const ground = groundAt(x, y);
  if (entity) select(entity);
  else if (!selected || !ground) return false;
  else if (selected.kind === 'hero') walkTo(ground.x, ground.z);
  sfx('tap');
  return true;
}

/** The adventure's map camera: close behind the hero (micro), or high above the kingdom (macro). */
export const CameraManager = {
  get mode(): CameraMode {
    return currentMode();
  },
  setMode,
  toggle: (): void => setMode(MODES[currentMode()].other),
  update,
  panFromJoy,
  handleMacroTap,
  dragRotate({ clientX }: { clientX: number }): void {
    // The first move of a drag has no earlier x and turns by 0. After that, 100 pixels add 0.6
    // radians to the target.
    cam.camYawTarget += 0.006 * (clientX - (dragX ?? clientX));
    dragX = clientX;
  },
  // Without this the next drag would begin with a jump from where the last one ended.
  endDrag(): void {
    dragX = null;
  },
  select,
  pickEntity,
  get selected(): Entity | null {
    return selected;
  },
};

export function installTwoModeCamera(): void {
  ring.visible = false;
  scene.add(ring);
  drawButton();
  $('cam-mode')?.addEventListener('click', CameraManager.toggle);
}
