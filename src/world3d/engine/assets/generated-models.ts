import { Group } from 'three';
import { fetchJson } from '../../../shared/file-line';
import { isRecord } from '../../../shared/stored';
import { castShadows } from '../scene-graph';
import { snapToGround } from '../terrain-height';
import { scene } from '../view-state';
import { advProps } from '../world-lists';
import { loadModel } from './model-loading';
import { _bust } from './release-token';

const FOLDER = 'assets/generated/';

/** How the last run went. */
export let generatedAssets: { count: number; note?: string } = { count: 0 };

const numberOr = (value: unknown, otherwise: number): number => Number(value) || otherwise;

async function place(entry: unknown): Promise<void> {
  if (!isRecord(entry) || typeof entry.glb !== 'string') return;
  const model = await loadModel(FOLDER + entry.glb);
  if (!model) {
    console.warn('[GeneratedAssets] not loaded', entry.glb);
    return;
  }
  model.scene.scale.multiplyScalar(numberOr(entry.scale, 1));
  const prop = new Group().add(castShadows(model.scene));
  prop.position.set(numberOr(entry.x, 0), 0, numberOr(entry.z, 0));
  prop.rotation.y = numberOr(entry.rotY, 0);
  prop.userData.snapAlign = entry.align === true;
  snapToGround(prop, prop.userData.snapAlign);
  scene.add(prop);
  advProps.push(prop);
  generatedAssets.count++;
}

/** Places the models that a list beside the page names, so that scenery can be added without code. */
export async function loadGeneratedAssets(): Promise<void> {
  const list = await fetchJson(_bust(`${FOLDER}manifest.json`), { cache: 'no-store' });
  generatedAssets = { count: 0, ...(!list && { note: 'no manifest yet' }) };
  if (Array.isArray(list)) await Promise.all(list.map(place));
}
