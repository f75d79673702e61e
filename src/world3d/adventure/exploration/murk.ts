/** The mist over undiscovered land: one plane, whose picture has a pixel for each cell. */
import {
  DataTexture,
  DoubleSide,
  LinearFilter,
  Mesh,
  MeshBasicMaterial,
  PlaneGeometry,
  SRGBColorSpace,
} from 'three';
import { patchShader } from '../../engine/land/shader-patch';
import { scene } from '../../engine/view-state';
import { groundSize } from '../../engine/world-layout';
import { DN, discovery, murkOpacity } from './discovery-grid';

const COLOUR = [58, 64, 84];
const HEIGHT = 2.6;

const pixels = new Uint8Array(DN * DN * 4);
const texture = new DataTexture(pixels, DN, DN);

export function paintMurk(opacityOfHidden = murkOpacity): void {
  for (let cell = 0; cell < DN * DN; cell++) {
    pixels.set(COLOUR, cell * 4);
    pixels[cell * 4 + 3] = discovery.disc[cell]
      ? 0
      : opacityOfHidden(cell % DN, Math.floor(cell / DN));
  }
  texture.needsUpdate = true;
  discovery.murkDirty = false;
}

const FROM_EYE = 'varying vec3 vFromEye;';

const mist = new MeshBasicMaterial({
  map: texture,
  transparent: true,
  side: DoubleSide,
  forceSinglePass: true,
  depthWrite: false,
  fog: false,
});

// Seen from the side, as the hero sees it, a flat sheet would draw a line across the horizon.
patchShader(mist, {
  name: 'murk',
  uniforms: {},
  vertex: {
    head: FROM_EYE,
    begin_vertex: 'vFromEye = (modelMatrix * vec4(position, 1.0)).xyz - cameraPosition;',
  },
  fragment: {
    head: FROM_EYE,
    map_fragment: 'diffuseColor.a *= smoothstep(0.06, 0.3, abs(normalize(vFromEye).y));',
  },
});

export const murkMesh = new Mesh(
  // Turned this way, the picture's first row lies in the north, as the grid's does.
  new PlaneGeometry(groundSize, groundSize).rotateX(Math.PI / 2),
  mist,
);

export function buildMurk(): void {
  texture.magFilter = texture.minFilter = LinearFilter;
  texture.colorSpace = SRGBColorSpace;
  paintMurk();
  murkMesh.position.y = HEIGHT;
  murkMesh.renderOrder = 2;
  murkMesh.frustumCulled = false;
  scene.add(murkMesh);
}
