import { installPackages, runTool } from './install.mjs';

installPackages();
runTool('tsx', ['tools/build/build.ts']);
runTool('tsx', ['game-server/start.ts']);
