/*
 * Brings up the 3D world in one pass: the renderer first, then assets, sound, land, effects and
 * input, then the game, and the frame loop last. A missing canvas or a renderer that does not
 * start ends the pass before any of the rest, and the game is never called. Adventure mode adds
 * its own parts between input and the game.
 */
import { $ } from '../../shared/element';
import { placeBackdropAskedFor } from './assets/backdrop';
import { loadGeneratedAssets } from './assets/generated-models';
import { startAssetCache } from './assets/streaming';
import { installBatches } from './batches';
import { CameraManager, installTwoModeCamera } from './cameras/two-mode-camera';
import { drawViewMode } from './cameras/view-modes';
import { addFireflies } from './effects/fireflies';
import { buildingSamples } from './entities/building-samples';
import { installEntities } from './entities/world-entities';
import { startFrameLoop } from './frame-loop';
import { addHeroMarks } from './hero/hero-marks';
import { loadHero } from './hero/hero-model';
import { publishEngineHooks } from './hooks/engine-hooks';
import { bindButtons } from './input/buttons';
import { bindJoystick } from './input/joystick';
import { bindKeyboard } from './input/keyboard';
import { bindPointer } from './input/pointer';
import { startLand } from './land/start-land';
import { addLightPool } from './light-pool';
import { ADV } from './mode';
import { showNoWorld } from './no-world';
import { startRenderer } from './renderer';
import { compileAfterDownloads, warmUp } from './shader-warm-up';
import { silenceWhileHidden } from './sound/clips';
import { preloadEffects } from './sound/effects';
import { startMusic } from './sound/music';
import { loadSoundSettings } from './sound/settings';
import { bindSoundPanel } from './sound/sound-panel';

function startSound(): void {
  loadSoundSettings();
  preloadEffects();
  startMusic();
  silenceWhileHidden();
  bindSoundPanel();
}

function bindInput(canvas: HTMLCanvasElement): void {
  bindPointer(canvas);
  bindJoystick();
  bindKeyboard();
  bindButtons();
  drawViewMode();
}

function installAdventureParts(): void {
  // `update` is handed over as a bare function, so a call to it does not bring `CameraManager`
  // along as `this`.
  installEntities(CameraManager.update);
  installTwoModeCamera();
  warmUp(buildingSamples());
  loadGeneratedAssets();
  placeBackdropAskedFor(location.search);
}

/** Starts the engine, and `startGame` on it. Nothing waits for a file: each piece joins as it arrives. */
export function startWorld(startGame: () => void): void {
  const canvas = $<HTMLCanvasElement>('c');
  if (!canvas || !startRenderer(canvas)) {
    showNoWorld('device');
    return;
  }
  startAssetCache();
  compileAfterDownloads();
  loadHero();
  startSound();
  installBatches();
  startLand();
  addLightPool();
  addHeroMarks();
  addFireflies();
  bindInput(canvas);
  // `ADV` is read when this runs, not at import, so `chooseMode` has to come before `startWorld`.
  if (ADV) installAdventureParts();
  publishEngineHooks();
  // Runs inside this call, so what the game sets up at once is there before the loop starts. An
  // error thrown here leaves the loop unstarted and reaches the caller.
  startGame();
  startFrameLoop();
}
