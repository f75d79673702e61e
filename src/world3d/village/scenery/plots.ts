import { Group, type Object3D } from 'three';
import { groundFit } from '../../engine/assets/ground-fit';
import { loadProto } from '../../engine/assets/model-loading';
import { castShadows } from '../../engine/scene-graph';
import { terrainH } from '../../engine/terrain-height';
import { scene } from '../../engine/view-state';

/** An empty group on the ground, in the scene. */
export function addPlot(x: number, z: number, turnRad = 0): Group {
  const plot = new Group();
  plot.position.set(x, terrainH(x, z), z);
  plot.rotation.y = turnRad;
  scene.add(plot);
  return plot;
}

/** `foot` is in tiles. A model that is missing never calls back. */
export function loadFitted(
  { glb, foot, height = foot * 1.9 }: { glb: string; foot: number; height?: number },
  onModel: (model: Object3D) => void,
): void {
  loadProto(glb, model => onModel(castShadows(groundFit(model, foot, height))));
}
