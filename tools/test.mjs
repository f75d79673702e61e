import { findChromium } from './chromium.mjs';
import { installPackages, runTool } from './install.mjs';

/** `npm test` checks everything, `npm test purse village` runs the test files with such names. */
const words = process.argv.slice(2);

installPackages();
const CHROMIUM = findChromium();
if (words.length === 0) {
  runTool('biome', ['check', '--error-on-warnings', '.']);
  runTool('tsc', ['-p', 'tsconfig.json']);
  runTool('tsc', ['-p', 'tsconfig.node.json']);
}
runTool('vitest', ['run', ...words], { env: { ...process.env, CHROMIUM } });
