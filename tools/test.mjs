import { findChromium } from './chromium.mjs';
import { installPackages, runTool } from './install.mjs';

installPackages();
const CHROMIUM = findChromium();
runTool('biome', ['check', '--error-on-warnings', '.']);
runTool('tsc', ['-p', 'tsconfig.json']);
runTool('tsc', ['-p', 'tsconfig.node.json']);
runTool('tsx', ['tools/build/build.ts']);
runTool('vitest', ['run'], { env: { ...process.env, CHROMIUM } });
