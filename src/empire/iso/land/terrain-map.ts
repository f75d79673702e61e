import { fetchJson } from '../../../shared/file-line';
import { isRecord } from '../../../shared/stored';

/** What the ground is for walkers: meadow, sand, and what stops them: forest, water, rock. */
let rows: string[] = [];
let isAsked = false;

/** Lies beside the page. Until it is here everything is meadow, and villagers walk through the woods. */
export async function loadTerrainMap(onArrival: () => void): Promise<void> {
  if (isAsked) return;
  isAsked = true;
  const map = await fetchJson('data/terrain-map.json');
  if (!isRecord(map) || !Array.isArray(map.rows) || map.rows.length === 0) return;
  rows = map.rows;
  onArrival();
}

export const _terrainZone = (gx: number, gy: number): string => rows[gy]?.[gx] ?? 'M';
