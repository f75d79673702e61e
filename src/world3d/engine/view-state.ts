import { type Object3D, OrthographicCamera, PerspectiveCamera, Scene, Vector3 } from 'three';
import { SPAWN } from './world-layout';

export type ViewMode = 'iso' | 'third' | 'first';

export const scene = new Scene();

/** The map camera. Whoever changes `target`, `viewSize` or `camElev` calls `updateCamera`. */
export const camera = new OrthographicCamera(-1, 1, 1, -1, 0.1, 600);
/** The camera of the third- and first-person views. */
export const fpCamera = new PerspectiveCamera(72, 1, 0.08, 700);
/** The ground point that the map camera looks at. */
export const target = new Vector3(1, 0, 3);

export const cam = {
  viewMode: 'iso' as ViewMode,
  /** Half the visible height, in world units. */
  viewSize: 30,
  camYaw: Math.PI / 4,
  camYawTarget: Math.PI / 4,
  camElev: 1,
  fpYaw: 0,
  fpPitch: 0,
  /** Page time in ms until which the follow camera leaves a dragged map where it is. */
  _camHold: 0,
  advCamFollow: true,
  /** True in the overview camera, where the stick pans the map and leaves the hero standing. */
  overview: false,
  /** True while a spot for a building is chosen. The map follows nobody then, and the stick moves it. */
  placing: false,
  cineActive: false,
};

/** The camera that the player looks through. */
export const activeCamera = () => (cam.viewMode === 'iso' ? camera : fpCamera);

export const player = {
  /** Absent until its model has arrived, and another object after a swap: never keep it. */
  hero: null as Object3D | null,
  heroSel: false,
  moving: false,
  moveTarget: new Vector3(SPAWN.x, 0, SPAWN.z),
  heroSwimming: false,
};

/** Sends the hero on foot to a point. `player.moving` is false again once he is there. */
export function walkTo(x: number, z: number): void {
  player.moveTarget.set(x, 0, z);
  player.moving = true;
  player.heroSel = true;
}

/** Stick and keys: right and forward are positive, from -1 to 1. */
export const joy = { x: 0, y: 0, run: false };

/** `bobT`: the seconds for which the world has run unpaused. `fr`: the frames drawn. */
export const clock = { bobT: 0, fr: 0 };

// Inputs of shaders, which the frame loop keeps current.
export const windTime = { value: 0 };
export const _grassHeroU = { value: new Vector3(9999, 0, 9999) };
