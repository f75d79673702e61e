/** What the ground is for walkers: meadow, sand, and what stops them: forest, water, rock. */
let rows: string[] = [];

/** Lies beside the page. Without it everything is meadow. */
export async function loadTerrainMap(onArrival: () => void): Promise<void> {
  try {
    const map = await (await fetch('data/terrain-map.json')).json();
    if (!Array.isArray(map?.rows) || map.rows.length === 0) return;
    // The land is painted already when the city opens again.
    if (map.rows.join() === rows.join()) return;
    rows = map.rows;
    onArrival();
  } catch {
    // Villagers then walk through the woods, which nobody needs to be told.
  }
}

export const _terrainZone = (gx: number, gy: number): string => rows[gy]?.[gx] ?? 'M';
