/*
 * Draws a contact sheet in the browser: `window.drawSheet` takes a sheet description, renders its
 * cells one after another with a single WebGL renderer, and copies each render onto a 2D canvas
 * that it returns as a PNG data URL. For each cell a model is loaded, measured, posed and scaled
 * to the wanted width. The bounding sphere of what stands on the stage then sets lamp, shadow
 * volume, ground and camera, so small and large models take up about the same share of their
 * cells.
 */
import {
  AnimationMixer,
  Box3,
  CircleGeometry,
  Color,
  DataTexture,
  DirectionalLight,
  Group,
  HemisphereLight,
  MathUtils,
  Mesh,
  MeshLambertMaterial,
  MeshToonMaterial,
  PerspectiveCamera,
  RedFormat,
  Scene,
  Sphere,
  Vector3,
  WebGLRenderer,
} from 'three';
import { MeshoptDecoder } from 'three/examples/jsm/libs/meshopt_decoder.module.js';
import { GLTFLoader } from 'three/examples/jsm/loaders/GLTFLoader.js';
import type { Cell, Sheet } from './sheet';

/** The browser's side of the contact sheet: one pass a cell, lit much as the game lights it. */

const bands = new DataTexture(new Uint8Array([120, 175, 225, 255]), 4, 1, RedFormat);
// A data texture is uploaded only once it is flagged; its four texels are the brightness steps of
// the toon shading.
bands.needsUpdate = true;
const loader = new GLTFLoader().setMeshoptDecoder(MeshoptDecoder);

async function load(file: string, clip?: Cell['clip']) {
  const { scene: model, animations } = await loader.loadAsync(`/${file}`);
  let triangles = 0;
  model.traverse(part => {
    if (!(part instanceof Mesh)) return;
    const { map, emissive, emissiveMap } = part.material;
    part.material = new MeshToonMaterial({ map, emissive, emissiveMap, gradientMap: bands });
    part.castShadow = part.receiveShadow = true;
    part.frustumCulled = false;
    // Needs indexed geometry; three indices make a triangle, so 36 indices count as 12.
    triangles += part.geometry.index.count / 3;
  });
  model.updateMatrixWorld(true);
  // Measured before a clip is applied, so all moments of a clip share one scale and framing.
  const box = new Box3().setFromObject(model);
  const played = animations.find(({ name }) => name === clip?.name) ?? animations[0];
  if (played) {
    const mixer = new AnimationMixer(model);
    mixer.clipAction(played).play();
    // Jumps straight to the moment: phase 0.5 of a 2 second clip shows it at 1 second. Phase 0
    // still puts the model in the clip's first pose.
    mixer.update(played.duration * (clip?.phase ?? 0));
  }
  return { model, box, triangles };
}

function litScene(around: Sphere): Scene {
  const scene = new Scene();
  scene.background = new Color('#f0dcb6');
  const sun = new DirectionalLight('#fff0d4', 1.9);
  sun.position.set(-0.4, 1.7, 1.3).multiplyScalar(around.radius).add(around.center);
  sun.target.position.copy(around.center);
  sun.castShadow = true;
  sun.shadow.mapSize.setScalar(1024);
  sun.shadow.normalBias = around.radius * 0.012;
  const view = sun.shadow.camera;
  view.left = view.bottom = -around.radius;
  view.right = view.top = around.radius;
  const ground = new Mesh(
    new CircleGeometry(around.radius * 1.3, 32).rotateX(-Math.PI / 2),
    new MeshLambertMaterial({ color: '#8fa85a' }),
  );
  ground.receiveShadow = true;
  return scene.add(sun, sun.target, ground, new HemisphereLight('#fff4e0', '#b09070', 1.35));
}

async function drawCell(renderer: WebGLRenderer, cell: Cell, sheet: Sheet): Promise<string> {
  const { model, box, triangles } = await load(cell.file, cell.clip);
  const own = box.getSize(new Vector3());
  // The longer horizontal side gets the wanted width: a model 2 by 4 with width 8 is scaled by 2.
  // Without a width it keeps its own size.
  const size = cell.width ? cell.width / Math.max(own.x, own.z) : 1;
  model.scale.setScalar(size);
  box.min.multiplyScalar(size);
  box.max.multiplyScalar(size);
  const stage = new Group().add(model);
  if (sheet.withHero) {
    const hero = await load('hero.glb');
    // The hero stands left of the middle and in front: a box with min.x -4 and max.z 3 puts him at
    // x -2.5, z 3.3. `own` was taken earlier, so the caption measures the model alone.
    hero.model.position.set(box.min.x * 0.5 - 0.5, 0, box.max.z + 0.3);
    box.union(hero.box.translate(hero.model.position));
    stage.add(hero.model);
  }
  const around = box.getBoundingSphere(new Sphere());
  const camera = new PerspectiveCamera(24, 1, around.radius, around.radius * 9);
  const [turn, up] = [cell.turnDegrees, sheet.upDegrees].map(MathUtils.degToRad);
  // The angle is counted from the upright axis, hence the subtraction: 20 degrees up becomes 70
  // from the pole. A turn of 0 looks from +z.
  camera.position.setFromSphericalCoords(around.radius * 4.2, Math.PI / 2 - up, turn);
  camera.position.add(around.center);
  camera.lookAt(around.center);
  renderer.render(litScene(around).add(stage), camera);
  const measures = own.toArray().map(length => (length * size).toFixed(1));
  return `${cell.label}  ${triangles} △  ${measures.join(' × ')}`;
}

async function drawSheet(sheet: Sheet): Promise<string> {
  const { cells, columns, cellSize } = sheet;
  const renderer = new WebGLRenderer({ antialias: true });
  renderer.shadowMap.enabled = true;
  renderer.setSize(cellSize, cellSize, false);
  const paper = document.createElement('canvas');
  paper.width = columns * cellSize;
  paper.height = Math.ceil(cells.length / columns) * cellSize;
  const pen = paper.getContext('2d')!;
  pen.font = '13px sans-serif';
  for (const [i, cell] of cells.entries()) {
    const caption = await drawCell(renderer, cell, sheet);
    const [x, y] = [(i % columns) * cellSize, Math.floor(i / columns) * cellSize];
    // The drawing buffer is not preserved, so this copy must come before the browser next
    // composites; no timer or loading may slip in after the render.
    pen.drawImage(renderer.domElement, x, y);
    pen.fillText(caption, x + 6, y + 16);
  }
  return paper.toDataURL('image/png');
}

declare global {
  interface Window {
    drawSheet: typeof drawSheet;
  }
}
window.drawSheet = drawSheet;
