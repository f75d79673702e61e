import {
  AmbientLight,
  DirectionalLight,
  type Object3D,
  PerspectiveCamera,
  Scene,
  type WebGLRenderer,
  WebGLRenderTarget,
} from 'three';
import { fitOnGround } from '../../../shared-3d/fit';
import { freeObject } from '../../../shared-3d/meshes';
import { FINISHES } from '../scene/finishes';
import { loadModel, standardMaterialsOf } from '../scene/models';
import { makePen } from '../scene/painted';

const THUMB_SIZE = 256;
const ROW_BYTES = 4 * THUMB_SIZE;

const LAMPS = [
  { colour: 0xfff2d8, intensity: 3.2, at: [8, 14, 6] },
  { colour: 0xc8d8f5, intensity: 1.4, at: [-6, 8, -4] },
  { colour: 0xfff8d8, intensity: 0.7, at: [-2, 6, -12] },
] as const;

/** Gives the picture of a model as a data address, or nothing when the model fails. */
export type Thumbnails = (url: string) => Promise<string | undefined>;

/** The city's own renderer takes the pictures: a second one would cost a phone its graphics memory. */
export function makeThumbnails(renderer: WebGLRenderer): Thumbnails {
  const _thumbCache = new Map<string, Promise<string | undefined>>();
  const _thumbRT = new WebGLRenderTarget(THUMB_SIZE, THUMB_SIZE);
  const _thumbCam = new PerspectiveCamera(26, 1, 0.1, 200);
  _thumbCam.position.set(13, 11, 15);
  _thumbCam.lookAt(0, 4.5, 0);
  const _thumbScene = new Scene().add(new AmbientLight(0xffffff, 2.6));
  for (const {
    colour,
    intensity,
    at: [x, y, z],
  } of LAMPS) {
    const lamp = new DirectionalLight(colour, intensity);
    lamp.position.set(x, y, z);
    _thumbScene.add(lamp);
  }
  let sitter: Object3D | undefined;

  function photograph(model: Object3D): string {
    fitOnGround(model, size => 9 / (Math.max(size.x, size.y, size.z) || 9));
    standardMaterialsOf(model).forEach(FINISHES.thumbnail);
    _thumbScene.add(model);
    const before = renderer.getRenderTarget();
    renderer.setRenderTarget(_thumbRT);
    renderer.setClearColor(0x000000, 0);
    renderer.render(_thumbScene, _thumbCam);
    renderer.setRenderTarget(before);
    const bytes = new Uint8Array(ROW_BYTES * THUMB_SIZE);
    renderer.readRenderTargetPixels(_thumbRT, 0, 0, THUMB_SIZE, THUMB_SIZE, bytes);

    // Each model is freed after the next one's picture. Its shader would go with it, and be built twenty times.
    model.removeFromParent();
    if (sitter) freeObject(sitter);
    sitter = model;
    return pictureOf(bytes);
  }

  async function _renderGLBThumbnail(url: string): Promise<string | undefined> {
    const file = await loadModel(url, `[thumbnail] failed to load ${url}`);
    if (!file) _thumbCache.delete(url);
    return file && photograph(file.scene);
  }

  return url => {
    const picture = _thumbCache.get(url) ?? _renderGLBThumbnail(url);
    _thumbCache.set(url, picture);
    return picture;
  };
}

/** The renderer counts its rows from the bottom. */
function pictureOf(bytes: Uint8Array): string {
  const image = new ImageData(THUMB_SIZE, THUMB_SIZE);
  for (let row = 0; row < THUMB_SIZE; row++) {
    image.data.set(
      bytes.subarray(row * ROW_BYTES, (row + 1) * ROW_BYTES),
      (THUMB_SIZE - 1 - row) * ROW_BYTES,
    );
  }
  const pen = makePen(THUMB_SIZE, THUMB_SIZE);
  pen.putImageData(image, 0, 0);
  return pen.canvas.toDataURL('image/png');
}
