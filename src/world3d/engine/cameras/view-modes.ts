/*
 * Switches between the map, third-person and first-person views and shows the choice on the
 * button, in the hint and as a short message. `cam.viewMode` holds the state: `setView` writes it,
 * and the drawing reads it back. `cycleView` follows the `next` entries, from iso to third to
 * first and back to iso.
 */
import { html, render } from 'lit-html';
import { $ } from '../../../shared/element';
import { roomPop, setHint } from '../messages';
import { cam, player, type ViewMode } from '../view-state';
import { updateCamera } from './map-camera';
import { CameraManager } from './two-mode-camera';

const PERSON_KEYS = 'WASD / arrows move · drag to look · E = cut / gather · SPACE = jump · 📷/V/F';

const VIEWS = {
  iso: {
    next: 'third',
    icon: '📷',
    label: 'Map view',
    toast: '🗺 Map / city view',
    hint: 'Drag to pan · wheel/pinch zoom · tap hero then ground to move · 📷 or V = change view',
  },
  third: {
    next: 'first',
    icon: '🧍',
    label: '3rd-person',
    toast: '🧍 Third-person (behind you)',
    hint: `🧍 Third-person — ${PERSON_KEYS}`,
  },
  first: {
    next: 'iso',
    icon: '👁',
    label: '1st-person',
    toast: '👁 First-person',
    hint: `👁 First-person — ${PERSON_KEYS}`,
  },
} as const satisfies Record<ViewMode, object>;

export function drawViewMode(): void {
  const { icon, label, hint } = VIEWS[cam.viewMode];
  const button = $('view-btn');
  if (button) render(html`<i>${icon}</i> <span>${label}</span>`, button);
  setHint(hint);
}

export function setView(mode: ViewMode): ViewMode {
  // An unknown mode falls back to the map.
  cam.viewMode = Object.hasOwn(VIEWS, mode) ? mode : 'iso';
  if (cam.viewMode === 'iso') updateCamera();
  else {
    // The view starts in the direction the hero faces, or keeps its yaw while there is no hero.
    // The pitch looks slightly down, which puts the third-person camera 0.35 + 0.05 = 0.4 radians
    // above him.
    cam.fpYaw = player.hero?.rotation.y ?? cam.fpYaw;
    cam.fpPitch = -0.05;
    CameraManager.setMode('micro');
  }
  drawViewMode();
  roomPop(VIEWS[cam.viewMode].toast);
  return cam.viewMode;
}

export const cycleView = (): ViewMode => setView(VIEWS[cam.viewMode].next);
