import {
  type BufferGeometry,
  Mesh,
  MeshBasicMaterial,
  MeshLambertMaterial,
  type Object3D,
} from 'three';
import { meshesOf } from '../../../shared-3d/meshes';

const FREE = 0x44ff88;
const TAKEN = 0xff4444;

/** After everything else, also the marks over the villagers. */
const LAST = 2000;

/** A building's zero is the top of its lawn. Tinted, that and the earth below would hide its shape. */
function cutOffPlot(geometry: BufferGeometry): void {
  const { index } = geometry;
  if (!index) return;
  const points = geometry.getAttribute('position');
  const kept: number[] = [];
  for (let i = 0; i < index.count; i += 3) {
    const triangle = [index.getX(i), index.getX(i + 1), index.getX(i + 2)];
    if (triangle.some(corner => points.getY(corner) > 0)) kept.push(...triangle);
  }
  geometry.setIndex(kept);
}

/** How the building looks that is being placed. There is one at a time. */
export function makeGhostLook() {
  const mist = new MeshLambertMaterial({
    transparent: true,
    opacity: 0.9,
    // A red roof has no green to give, so the colour glows by itself.
    emissiveIntensity: 0.38,
    depthWrite: false,
    toneMapped: false,
  });
  /** Drawn first and unseen, so that the roof hides the rooms below it. */
  const outside = new MeshBasicMaterial({ transparent: true, colorWrite: false });

  return {
    /** A copy: the model itself is what will be built. */
    dressed(building: Object3D): Object3D {
      const model = building.clone();
      for (const mesh of meshesOf(model)) {
        mesh.geometry = mesh.geometry.clone();
        cutOffPlot(mesh.geometry);
        mist.map = (mesh.material as MeshLambertMaterial).map;
        const shell = new Mesh(mesh.geometry, outside);
        // It starts inside the Town Hall, and must show there too.
        shell.onBeforeRender = renderer => renderer.clearDepth();
        mesh.add(Object.assign(shell, { renderOrder: LAST }));
        Object.assign(mesh, { material: mist, renderOrder: LAST + 1 });
      }
      return model;
    },
    tint(isFree: boolean): void {
      mist.emissive.copy(mist.color.set(isFree ? FREE : TAKEN));
    },
  };
}
