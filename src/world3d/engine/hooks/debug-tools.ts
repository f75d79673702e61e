/*
 * Gives testers pictures, camera moves and figures from the running engine. The tools in
 * debugTools change the shared camera target or the hero's position and then draw in the same
 * call, without waiting for the next frame. animationReport works on heroMotion instead: it can
 * first force a movement, and then compares the clips' track names with the hero's bones.
 */
import { Vector3 } from 'three';
import { alongView, frameMap, lookAtPoint, mapHeading } from '../cameras/map-camera';
import { bonesOf } from '../hero/clip-rebase';
import { heroMotion, playHeroJump, setHeroRun } from '../hero/hero-actions';
import type { Pose } from '../hero/hero-rig';
import { draw, renderer } from '../renderer';
import { terrainH } from '../terrain-height';
import { cam, camera, player, target } from '../view-state';
import { toDecimals } from './publish';

/** Empty in a release. */
const CAPTURE_SERVER: string = import.meta.env.VITE_CAPTURE_SERVER ?? '';

function shot(): string {
  // Drawing and reading belong in one turn: a WebGL canvas may lose its picture once the browser
  // has shown it, unless it was told to keep it.
  draw(camera);
  return renderer.domElement.toDataURL('image/png');
}

/** Each of them draws at once, so that a picture taken next shows what it did. */
export const debugTools = {
  get info() {
    draw(camera);
    const { render, memory } = renderer.info;
    return {
      calls: render.calls,
      ktris: Math.floor(render.triangles / 1000),
      texs: memory.textures,
      geos: memory.geometries,
    };
  },
  shot,
  async save(name = 'saved'): Promise<string> {
    // Throws inside an async method, so the caller gets a rejected promise, before anything is
    // drawn.
    if (!CAPTURE_SERVER) throw new Error('This build has no capture server.');
    await fetch(CAPTURE_SERVER, { method: 'POST', body: shot() });
    return name;
  },
  frame(zoom?: number, x?: number, z?: number): string {
    // Without x the present target is kept on both axes; x alone means z = 0. A zoom of 0 counts
    // as none given and keeps the present size.
    lookAtPoint(x ?? target.x, x === undefined ? target.z : (z ?? 0), zoom || cam.viewSize);
    draw(camera);
    return 'framed';
  },
  /** Looks anywhere, also beyond the edge of the world, until the camera is next moved. */
  free(x = 0, z = 0, zoom?: number): string {
    frameMap(new Vector3(x, 0, z), zoom || 40);
    draw(camera);
    return `free view of ${x}, ${z}`;
  },
  H: (x: number, z: number) => toDecimals(terrainH(x, z), 2),
  /** Moves the hero as the stick would, but through everything. */
  nudge(right: number, forward: number, steps = 60): number[] | null {
    if (!player.hero) return null;
    const { position } = player.hero;
    const way = alongView(mapHeading(), right, forward, new Vector3());
    // The direction is normalised, so a diagonal goes no further than a straight push: 60 steps
    // make 60 * 0.016 * 4.2 = 4.03 units. A push of almost nothing has no direction and leaves him
    // in place.
    if (way.lengthSq() > 0.0001) position.addScaledVector(way.normalize(), steps * 0.016 * 4.2);
    lookAtPoint(position.x, position.z);
    draw(camera);
    return [Math.round(position.x), Math.round(position.z)];
  },
};

/** Whether the hero's clips find their bones. */
export function animationReport(force?: 'run' | 'walk' | 'jump') {
  if (force === 'jump') playHeroJump();
  else if (force) setHeroRun(force === 'run');
  const { rig, running, jumping } = heroMotion;
  // The rig makes an action when a pose is first needed. Restarting the run here lets runAct be
  // true at once if there is a clip.
  if (force === 'run') rig?.restart('run');
  const bones = player.hero ? bonesOf(player.hero).map(bone => bone.name) : [];
  const describe = (pose: Pose) => {
    const tracks = rig?.clips.get(pose)?.tracks.map(track => track.name);
    if (!tracks) return null;
    // A track is named like 'hips.quaternion', and the part before the dot must be a bone of the
    // hero. If bound is below tracks, some tracks move nothing on him.
    const bound = tracks.filter(name => bones.includes(name.split('.')[0])).length;
    return { tracks: tracks.length, bound, sample: tracks.slice(0, 5) };
  };
  return {
    heroBones: bones.length,
    heroSample: bones.slice(0, 14),
    restCaptured: rig?.restPose.size ?? 0,
    run: describe('run'),
    jump: describe('jump'),
    runAct: rig?.actions.has('run') ?? false,
    jumpAct: rig?.actions.has('jump') ?? false,
    running,
    jumping,
  };
}
