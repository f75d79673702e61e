/*
 * Turns the moments of a film into JPEG pictures inside a browser page. A stage is built once,
 * then asked for one picture after another through an object on `window`. Each picture is layered
 * on a 2D canvas: sky or backdrop, puffs behind, the rendered scene, the other puffs, and last a
 * veil. The renderer is shared by all stages, and the canvas, camera and actors by all pictures of
 * a stage, so each call has to finish before the next begins.
 */
import {
  Group,
  Mesh,
  PCFShadowMap,
  PerspectiveCamera,
  PlaneGeometry,
  Scene,
  ShadowMaterial,
  WebGLRenderer,
} from 'three';
import type { Moment, Placed, Stage } from '../script';
import { paintPuff, paintSky, skyColour } from './brushwork';
import { makeLamps } from './lamps';
import { AIR, makePaint } from './paint';
import { footShade, makePuppet, type Puppet } from './puppets';

/** The camera's side of the film tool; it runs in a browser and takes the frames it is told to. */

const BACKDROP_PASSES = 14;
/** Just above paths and rugs. */
const FLOOR_HEIGHT = 0.03;

/**
 * The transparent ground lets the painted sky show wherever nothing is rendered.
 */
const renderer = new WebGLRenderer({ antialias: true, alpha: true });
renderer.shadowMap.enabled = true;
renderer.shadowMap.type = PCFShadowMap;
// Shadows are redrawn just when `needsUpdate` is set, which saves work while nothing that casts
// them has moved.
renderer.shadowMap.autoUpdate = false;

/**
 * Started once as the page loads; each stage awaits the same promise, as it does for the
 * lettering.
 */
const materials = makePaint();
const lettering = new FontFace('Display', 'url(/display.woff2)').load();

function makePen(width: number, height: number) {
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  // Kept off the graphics chip, which here is only a slow imitation of one.
  return canvas.getContext('2d', { willReadFrequently: true }) as CanvasRenderingContext2D;
}

/** Catches the actors' shadows over a backdrop. */
function makeFloor({ lit }: Stage) {
  // A plane is made standing up; the quarter turn lays it down with its face upwards.
  const shape = new PlaneGeometry(lit.radius, lit.radius).rotateX(-Math.PI / 2);
  const floor = new Mesh(shape, new ShadowMaterial({ color: '#2f2338', opacity: 0.34 }));
  floor.position.set(lit.at[0], FLOOR_HEIGHT, lit.at[2]);
  return Object.assign(floor, { receiveShadow: true });
}

/**
 * Does the slow work once, before the first picture: loads the scenery, sets it in place and
 * lights it. What it returns keeps the canvas, the camera and the puppets alive between pictures.
 */
async function buildStage(stage: Stage, width: number, height: number) {
  const paint = await materials;
  document.fonts.add(await lettering);
  renderer.setSize(width, height, false);
  const [scenery, cast, lamps] = [new Group(), new Group(), makeLamps(stage)];
  const scene = new Scene().add(scenery, cast, lamps.group);
  const camera = new PerspectiveCamera(30, width / height, 0.8, 220);
  const pen = makePen(width, height);
  for (const placed of stage.scenery) {
    const { mesh, place } = await makePuppet(placed.model, paint);
    place(placed);
    scenery.add(Object.assign(mesh, { castShadow: placed.model !== 'cloud', receiveShadow: true }));
  }

  // Keeps puppets from picture to picture, so that actors are moved rather than built anew.
  const puppets = new Map<string, Puppet>();
  async function placeActors(actors: Placed[]) {
    // Takes the actors out of the group but not out of the map, so one who leaves can come back.
    cast.clear();
    for (const [i, placed] of actors.entries()) {
      // The index tells twins apart: two hens become "0 hen" and "1 hen". An actor who changes
      // place in the list gets another puppet.
      const key = `${i} ${placed.model}`;
      const puppet = puppets.get(key) ?? (await makePuppet(placed.model, paint));
      // Added just when the puppet is new, or rings would pile up with each picture. A later
      // change of `shaded` on the same puppet has no effect.
      if (placed.shaded && !puppets.has(key)) puppet.mesh.add(...footShade());
      puppets.set(key, puppet);
      puppet.place(placed);
      cast.add(Object.assign(puppet.mesh, { castShadow: Boolean(stage.backdrop) }));
    }
  }

  function setUp({ camera: { from, to, angle, lift = 0 }, murk, lamp }: Moment) {
    camera.fov = angle;
    camera.position.set(...from);
    camera.lookAt(...to);
    // Slides the view down by a share of the height, which lifts the picture: 0.1 of 1080 is 108
    // pixels. The call also recomputes the projection, which brings the new `fov` into force.
    camera.setViewOffset(width, height, 0, lift * height, width, height);
    // The sky and the puffs project points before or after the render, so the matrices cannot wait
    // for it.
    camera.updateMatrixWorld();
    const gloom = murk?.gloom ?? 0;
    // Without a murk the clearing is so wide that the whole stage lies inside it.
    AIR.clearing.value.set(murk?.clearing[0] ?? 0, murk?.clearing[2] ?? 0, murk?.radius ?? 1e4);
    AIR.haze.value.fromArray(skyColour('horizon', gloom)).divideScalar(255);
    // Haze runs from 28 to 100 in clear air and from 4 to 55 in full gloom.
    AIR.hazeReach.value.set(28 - 24 * gloom, 100 - 45 * gloom, 0);
    lamps.glow.position.fromArray(lamp?.at ?? [0, 0, 0]);
    lamps.glow.intensity = lamp?.strength ?? 0;
    lamps.glow.visible = Boolean(lamp);
    paintSky(pen, camera, gloom);
  }

  // Render and copy belong together without a pause, because the browser may clear the drawing
  // buffer once the task ends.
  function expose(onto: CanvasRenderingContext2D) {
    renderer.render(scene, camera);
    onto.drawImage(renderer.domElement, 0, 0);
  }

  // Averages the scenery over many lamp positions into one soft picture, then takes the scenery
  // out of the scene and leaves a floor for shadows.
  function takeBackdrop(blurPixels: number) {
    const [sum, soft] = [makePen(width, height), makePen(width, height)];
    for (let pass = 0; pass < BACKDROP_PASSES; pass++) {
      lamps.wander(pass, BACKDROP_PASSES);
      renderer.shadowMap.needsUpdate = true;
      paintSky(pen, camera, 0);
      expose(pen);
      // Keeps a running mean: weights of 1, 1/2, 1/3 and so on leave each pass with an equal share
      // at the end.
      sum.globalAlpha = 1 / (pass + 1);
      sum.drawImage(pen.canvas, 0, 0);
    }
    lamps.rest();
    // The sharp picture below fills the rim, where the blur fades out.
    soft.drawImage(sum.canvas, 0, 0);
    soft.filter = `blur(${blurPixels}px)`;
    soft.drawImage(sum.canvas, 0, 0);
    scene.remove(scenery).add(makeFloor(stage));
    return soft.canvas;
  }

  let backdrop: HTMLCanvasElement | undefined;
  // Without a backdrop this one request covers the stage: the first render draws the scenery's
  // shadows and later ones reuse them.
  renderer.shadowMap.needsUpdate = true;
  return {
    dispose: lamps.dispose,
    async take(moment: Moment): Promise<string> {
      setUp(moment);
      if (stage.backdrop) {
        // Taken from the first moment's camera and then reused. It must come before the actors are
        // placed, or they would be baked into it.
        backdrop ??= takeBackdrop(stage.backdrop.blurPixels);
        pen.drawImage(backdrop, 0, 0);
        // Here the actors cast shadows, and they move with each picture.
        renderer.shadowMap.needsUpdate = true;
      }
      await placeActors(moment.actors);
      for (const puff of moment.puffs ?? []) if (puff.behind) paintPuff(pen, camera, puff);
      expose(pen);
      for (const puff of moment.puffs ?? []) if (!puff.behind) paintPuff(pen, camera, puff);
      if (moment.veil) {
        // The same pen serves the next picture, so its opacity has to go back to 1 afterwards.
        Object.assign(pen, { fillStyle: moment.veil.colour, globalAlpha: moment.veil.opacity });
        pen.fillRect(0, 0, width, height);
        pen.globalAlpha = 1;
      }
      return pen.canvas.toDataURL('image/jpeg', 0.97);
    },
  };
}

let current: Awaited<ReturnType<typeof buildStage>> | undefined;

const filmCamera = {
  async build(stage: Stage, width: number, height: number) {
    current?.dispose();
    current = await buildStage(stage, width, height);
  },
  // Before a stage is built the caller gets a rejected promise, not an undefined picture.
  take: (moment: Moment) => current?.take(moment) ?? Promise.reject(new Error('No stage is built')),
};

declare global {
  interface Window {
    filmCamera: typeof filmCamera;
  }
}
window.filmCamera = filmCamera;
