/*
 * Sets up what the city is drawn with: an orthographic camera, a renderer whose canvas goes into
 * the container, and orbit controls with a limit on panning. makeStage fits camera and canvas to
 * the container at the start and at every window resize. It hands everything over as one Stage,
 * whose scene, mixers and effects are still empty.
 */
import {
  type AnimationMixer,
  NeutralToneMapping,
  OrthographicCamera,
  Scene,
  Vector3,
  type WebGLRenderer,
} from 'three';
import { OrbitControls } from 'three/addons/controls/OrbitControls.js';
import { makeRenderer } from '../../../shared-3d/renderer';
import { camSizeOf, fittedSize, rendererTierOf, type Size } from './view-size';

/** One step of a short effect. It answers whether it goes on. */
export type Effect = (dt: number) => boolean;

/** One step of a frame: `dt` since the frame before and `t` since the start, in seconds. */
export type Tick = (dt: number, t: number) => void;

export interface Stage {
  scene: Scene;
  cam: OrthographicCamera;
  renderer: WebGLRenderer;
  controls: OrbitControls;
  mixers: Set<AnimationMixer>;
  /**
   * playEffect appends here; _updateFx takes out an effect that answers false or throws.
   */
  _fx: Effect[];
}

/**
 * Where the camera looks at first, and the middle from which panning is measured.
 */
const HOME = new Vector3(0, 4, 0);
const MAX_PAN_DIST = 90;

/** The view reaches as far behind the camera as before it; seen flat or from afar, the near ground would be cut off. */
const DEPTH = 2000;

export function makeStage(container: HTMLElement): Stage {
  const sizeNow = (): Size => ({
    width: container.clientWidth || innerWidth,
    height: container.clientHeight || innerHeight,
  });
  const start = sizeNow();
  // The tier is chosen once, from the starting size. Later resizes change the camera's bounds and
  // the canvas, but not the pixel ratio or the longest edge.
  const { TIER_PIXEL_RATIO, RENDER_MAX_EDGE } = rendererTierOf(start);
  const renderer = startRenderer(TIER_PIXEL_RATIO);
  container.append(renderer.domElement);

  const cam = new OrthographicCamera(-1, 1, 1, -1, -DEPTH, DEPTH);
  cam.position.set(85, 85, 85);
  let currentCamSize = camSizeOf(start);

  function onResize(): void {
    const size = sizeNow();
    const half = camSizeOf(size);
    if (half !== currentCamSize) console.log(`[empire-3d] viewport changed → CAM_SIZE=${half}`);
    currentCamSize = half;
    // The view's half height in world units is given and its half width follows the container's
    // shape: 40 at 1600×800 gives 80.
    const right = (half * size.width) / size.height;
    Object.assign(cam, { left: -right, right, top: half, bottom: -half }).updateProjectionMatrix();
    const { width, height } = fittedSize(size, RENDER_MAX_EDGE);
    // With false, three.js leaves the canvas's style alone, so the drawing can have fewer pixels
    // than the area it fills.
    renderer.setSize(width, height, false);
  }
  // The camera was made with bounds of 1 as placeholders; this first call gives it the real ones.
  onResize();
  addEventListener('resize', onResize);

  const drawn = fittedSize(start, RENDER_MAX_EDGE);
  console.log(
    `[empire-3d] render canvas ${drawn.width}×${drawn.height} for ${start.width}×${start.height}, k=${drawn.k.toFixed(2)}`,
  );
  const controls = makeControls(cam, renderer.domElement);
  return { scene: new Scene(), cam, renderer, controls, mixers: new Set(), _fx: [] };
}

function startRenderer(pixelRatio: number): WebGLRenderer {
  const renderer = makeRenderer({
    antialias: false,
    preserveDrawingBuffer: true,
    powerPreference: 'high-performance',
  });
  if (!renderer) throw new Error('The 3D city needs WebGL, which this device does not offer.');
  renderer.setPixelRatio(pixelRatio);
  renderer.toneMapping = NeutralToneMapping;
  renderer.toneMappingExposure = 1.12;
  renderer.shadowMap.enabled = true;
  return renderer;
}

function makeControls(cam: OrthographicCamera, canvas: HTMLElement): OrbitControls {
  // Polar angles count from straight above, so the view tilts between about 32 and 83 degrees and
  // never drops to the horizon. Damping relies on the frame loop calling update in each frame.
  const controls = Object.assign(new OrbitControls(cam, canvas), {
    enableDamping: true,
    dampingFactor: 0.08,
    minPolarAngle: 0.18 * Math.PI,
    maxPolarAngle: 0.46 * Math.PI,
    minZoom: 0.35,
    maxZoom: 3,
    zoomSpeed: 1.1,
    rotateSpeed: 0.7,
    panSpeed: 1.3,
  });
  const { target } = controls;
  target.copy(HOME);
  const beyond = new Vector3();
  controls.addEventListener('change', () => {
    // Only the distance on the ground counts. With the target 100 units out, beyond is cut to the
    // 10 in excess and taken off, which leaves 90; the target's height stays as it is.
    const reach = beyond.subVectors(target, HOME).setY(0).length();
    if (reach <= MAX_PAN_DIST) return;
    beyond.setLength(reach - MAX_PAN_DIST);
    target.sub(beyond);
    // The camera comes along, or the view would swing round at the limit.
    cam.position.sub(beyond);
  });
  // Turns the camera to the new target at once, before any frame is drawn.
  controls.update();
  return controls;
}
