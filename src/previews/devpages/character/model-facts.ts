/*
 * Counts the meshes, triangles and clips of a loaded model and writes them into the page.
 */
import { html, render } from 'lit-html';
import { type Mesh, SkinnedMesh } from 'three';
import type { GLTF } from 'three/addons/loaders/GLTFLoader.js';
import { meshesOf } from '../../../shared-3d/meshes';
import { part } from '../page';

/**
 * An indexed geometry shares its vertices between triangles, so the index tells how many corners
 * are drawn: a box with 24 positions and 36 indices has 12 triangles.
 */
const cornersOf = ({ geometry }: Mesh) => (geometry.index ?? geometry.attributes.position).count;

export function drawModelFacts({ scene, animations }: GLTF): void {
  const meshes = meshesOf(scene);
  const triangles = Math.round(meshes.reduce((sum, mesh) => sum + cornersOf(mesh) / 3, 0));
  const rigged = animations.length > 0 || meshes.some(mesh => mesh instanceof SkinnedMesh);
  part('meshInfo').textContent = `${meshes.length} mesh · ${triangles.toLocaleString()} tris`;
  render(
    html`<b>rig:</b> ${rigged ? 'YES' : 'no'} · <b>clips:</b> ${animations.length}`,
    part('rigInfo'),
  );
}
