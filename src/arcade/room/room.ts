import { NeutralToneMapping, PerspectiveCamera, type WebGLRenderer } from 'three';
import { $ } from '../../shared/element';
import { resumeFiles } from '../../shared/file-line';
import { makeRenderer } from '../../shared-3d/renderer';
import { view } from '../../shell/ground/view';
import { type Browsing, focusOf, glide, release, SPACING } from './browsing';
import { addCabinets, isUnlocked } from './cabinet-row';
import { addFocusMarks } from './focus-marks';
import { makeHall } from './hall';
import { setHint } from './hint';
import { bindRoomControls } from './room-controls';

interface Room {
  /** Takes up the locks and the size of the screen as they are now. */
  refresh(): void;
  draw(): void;
}

/** Made at the first opening, and kept for the life of the view. */
let room: Room | undefined;
let frame: number | undefined;

function makeRoom(renderer: WebGLRenderer): Room {
  const canvas = renderer.domElement;
  // Under so many lamps the paint would otherwise burn out.
  renderer.toneMapping = NeutralToneMapping;
  renderer.toneMappingExposure = 0.7;
  const scene = makeHall();
  const camera = new PerspectiveCamera(50, 1, 0.1, 100);
  const row: Browsing = { cameraX: 0, targetX: 0 };
  const marks = addFocusMarks(scene);
  let shownLabelIdx = -1;
  const slots = addCabinets(scene, () => {
    shownLabelIdx = -1;
  });

  function resize(): void {
    const width = canvas.clientWidth || innerWidth;
    const height = canvas.clientHeight || innerHeight;
    if (!width || !height) return;
    renderer.setSize(width, height, false);
    camera.aspect = width / height;
    camera.updateProjectionMatrix();
  }

  function choose(): void {
    const slot = slots[focusOf(row)];
    // A locked cabinet only brings a toast, and the player goes on browsing.
    if (isUnlocked(slot)) close();
    try {
      view.openArcadeGame?.(slot.key, slot.label);
    } catch {
      // The back button still leads out.
    }
  }

  bindRoomControls(canvas, row, { isRunning: () => frame !== undefined, choose });
  addEventListener('resize', resize);

  return {
    refresh() {
      for (const slot of slots) slot.applyLock?.();
      shownLabelIdx = -1;
      release(row);
      resize();
    },
    draw() {
      // A study link can take the player to another screen without a word to the room.
      if (canvas.closest('.screen:not(.active)')) return close();
      glide(row);
      const current = focusOf(row);
      if (current !== shownLabelIdx) marks.show(slots[current]);
      shownLabelIdx = current;
      marks.follow(current * SPACING);
      camera.position.set(row.cameraX, 1.15, 4);
      camera.lookAt(row.cameraX, 1, 0);
      renderer.render(scene, camera);
    },
  };
}

function setUp(): Room | undefined {
  const canvas = $<HTMLCanvasElement>('arcade-canvas');
  const renderer = canvas ? makeRenderer({ canvas }) : undefined;
  return renderer && makeRoom(renderer);
}

function loop(): void {
  frame = requestAnimationFrame(loop);
  room?.draw();
}

function open(): void {
  room ??= setUp();
  if (!room) {
    // A change of screen clears the toasts, so it comes first.
    view.showScreen?.('worldmap');
    view.showDispatch?.('The arcade needs 3D graphics, and this device cannot show them.', '🕹️');
    return;
  }
  view.showScreen?.('arcade');
  setHint('Swipe to browse  •  Tap a cabinet to play');
  room.refresh();
  resumeFiles();
  frame ??= requestAnimationFrame(loop);
}

function close(): void {
  if (frame !== undefined) cancelAnimationFrame(frame);
  frame = undefined;
}

/** The 3D room. It needs only `#arcade-canvas`; all else it looks up on the window at each use. */
export const Arcade = { open, close };
