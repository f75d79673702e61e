import type { WebGLRenderer } from 'three';
import { $ } from '../../shared/element';
import { fetchModel } from '../../shared-3d/downloads';
import { makeRenderer } from '../../shared-3d/renderer';
import { makeWalker, type Walker } from './walker';

const GLB = 'img/hero_walk.glb';
const FRAME_MS = 1000 / 30;
/** Two frames of a 60 Hz display can measure a hair less than one of ours. */
const JITTER_MS = 0.5;

let walker: Walker | undefined;
let loading = false;
let frame: number | undefined;
let lastFrame = 0;

const hostActive = (): boolean => $('screen-welcome')?.classList.contains('active') ?? false;

function mount(): void {
  if (walker) {
    resume();
    return;
  }
  const host = $('screen-welcome')?.querySelector<HTMLElement>('.welcome-walker');
  if (loading || !host) return;
  // The flat hero of an earlier try has a smaller box than the one that is measured here.
  host.classList.remove('is-2d-fallback');
  const canvas = document.createElement('canvas');
  // Asked first, since the library would report a device without WebGL as an error.
  const renderer = canvas.getContext('webgl2') ? makeRenderer({ canvas, alpha: true }) : undefined;
  if (renderer) void load(host, renderer);
  else host.classList.add('is-2d-fallback');
}

async function load(host: HTMLElement, renderer: WebGLRenderer): Promise<void> {
  loading = true;
  const width = Math.max(160, host.clientWidth || 280);
  const height = Math.max(96, host.clientHeight || 128);
  renderer.setSize(width, height, false);
  renderer.domElement.id = 'avatar3d-canvas';
  try {
    walker = makeWalker(renderer, await fetchModel(GLB));
    // The sheet hides the flat hero beside the canvas.
    host.prepend(renderer.domElement);
    document.addEventListener('visibilitychange', followVisibility);
    followVisibility();
  } catch (error) {
    // Every showing of the screen tries anew, and a browser grants only a few contexts.
    renderer.dispose();
    renderer.forceContextLoss();
    host.classList.add('is-2d-fallback');
    console.warn('[Avatar3D] GLB load failed — using static walker', (error as Error).message);
  }
  loading = false;
}

function followVisibility(): void {
  if (document.hidden) pause();
  else if (hostActive()) resume();
}

function loop(now: number): void {
  frame = requestAnimationFrame(loop);
  if (lastFrame && now - lastFrame < FRAME_MS - JITTER_MS) return;
  walker?.draw(lastFrame ? (now - lastFrame) / 1000 : 0);
  lastFrame = now;
}

function resume(): void {
  if (!walker || frame !== undefined || document.hidden) return;
  lastFrame = 0;
  frame = requestAnimationFrame(loop);
}

function pause(): void {
  if (frame !== undefined) cancelAnimationFrame(frame);
  frame = undefined;
}

function _dbg() {
  if (!walker) return { loaded: false };
  const { faceYaw, paceDir, paceHalf } = walker.pacing;
  return {
    x: Number(walker.x().toFixed(3)),
    yaw: Number(faceYaw.toFixed(2)),
    dir: paceDir,
    half: Number(paceHalf.toFixed(2)),
    running: frame !== undefined,
  };
}

/** The hero who walks to and fro on the welcome screen. */
export const Avatar3D = { mount, resume, pause, hostActive, _dbg };
