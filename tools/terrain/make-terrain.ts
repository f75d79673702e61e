import { writeFile } from 'node:fs/promises';
import { GRID, makeTerrain } from './terrain';

/** Writes the map that tells the city's villagers where they can walk. */
const FILE = 'public/data/terrain-map.json';

const rows = makeTerrain().map(row => `    "${row}"`);
await writeFile(FILE, `{\n  "grid": ${GRID},\n  "rows": [\n${rows.join(',\n')}\n  ]\n}\n`);
console.log(`Wrote ${FILE}`);
