/*
 * Builds the app, runs the benchmarks one after another and prints their results as an aligned
 * table. The build comes first because the page benchmark reads its files from dist.
 */
import { buildApp } from '../build/build';
import { benchArcade } from './arcade';
import { benchBoards } from './boards';
import { benchCity } from './city';
import { benchCity3d } from './city3d';
import { benchGenerators } from './generators';
import { benchPage } from './page';
import { benchTileWorld } from './tile-world';
import { benchVillage } from './village';
import { benchWorld } from './world3d';
import { benchLand } from './world3d-land';

await buildApp('dist');
const rows = [
  ...(await benchPage()),
  ...(await benchCity()),
  ...(await benchWorld()),
  ...(await benchVillage()),
  ...(await benchArcade()),
  ...benchLand(),
  ...(await benchCity3d()),
  ...benchGenerators(),
  ...(await benchBoards()),
  ...(await benchTileWorld()),
];

/**
 * The longest name sets the column width, so all rows must be collected before the first is
 * printed.
 */
const width = Math.max(...rows.map(row => row.name.length));
for (const { name, value, aim } of rows) {
  console.log(`${name.padEnd(width)}  ${value}${aim ? `  (aim: ${aim})` : ''}`);
}
