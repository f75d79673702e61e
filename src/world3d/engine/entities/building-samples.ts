import { BoxGeometry, DataTexture, Group, Mesh, MeshStandardMaterial } from 'three';
import { ghostOf } from '../cameras/occlusion';
import { addPad } from '../land/decals';
import { celShade } from './toon-shading';

/** One box in each look that a building can have, solid and as the glass that shows the hero through it. */
export function buildingSamples(): Group {
  const map = new DataTexture();
  const shape = new BoxGeometry();
  shape.setAttribute('color', shape.getAttribute('normal'));
  const samples = new Group();
  for (const look of [{}, { vertexColors: true }, { map }, { map, emissiveMap: map }]) {
    const solid = celShade(new Mesh(shape, new MeshStandardMaterial(look)));
    samples.add(solid, new Mesh(shape, ghostOf(solid.material)));
  }
  // A wall that hides the hero is not toon-shaded, and leaves its batch.
  const wood = new MeshStandardMaterial({ vertexColors: true, flatShading: true });
  samples.add(new Mesh(shape, ghostOf(wood)));
  addPad(samples, 1);
  return samples;
}
