import type { ArcadeGames } from '../../arcade/games/arcade-games';
import type { ArcadeFX } from '../../arcade/games/effects';
import type { Avatar3D } from '../../arcade/hero/avatar-3d';
import type { Arcade } from '../../arcade/room/room';
import type { EmpireIso } from '../../empire/iso/empire-iso';
import type * as GameNames from '../../main-view/game-names';
import type * as ModuleNames from '../../main-view/module-names';
import type { ZQHttp } from '../../platform/http-bridge';
import type { run } from './state/run-variables';

/**
 * The window as the scripts of the main view share it. Any script can be missing
 * or be a newer copy than the rest, so every name is optional: look it up at each
 * use, as in `view.SoundEngine?.correct()`, and nothing happens where it is not there.
 */
export interface ViewGlobals
  extends Partial<typeof GameNames>,
    Partial<typeof ModuleNames>,
    Partial<typeof run> {
  /** The way to the game server, set by the page before anything else. */
  ZQHttp?: typeof ZQHttp;
  /** Version of the installed build, set by the page. */
  APP_VERSION?: string;
  APP_VERSION_NAME?: string;
  /** When the page was built, in ms. No live update replaces it. */
  BUILT_AT?: number;
  /** The stored live copies of the renderer and of the main script are running. */
  _liveIsoActive?: boolean;
  _liveJsActive?: boolean;
  /** The main script ran to its end. */
  _mainScriptRan?: boolean;
  /** Version of the main script that is running. */
  WEB_VERSION?: string;
  /** The page has settled, so screens may ask for the ad banner. */
  _admobReady?: boolean;
  /** The 2D city's renderer. */
  EmpireIso?: typeof EmpireIso;
  /** The arcade and the welcome hero load after the first screen stands. */
  Arcade?: typeof Arcade;
  ArcadeGames?: typeof ArcadeGames;
  ArcadeFX?: typeof ArcadeFX;
  Avatar3D?: typeof Avatar3D;
  /** Interval that waits for the arcade room to load. */
  _arcadeWait?: ReturnType<typeof setInterval> | null;
}

export const view = globalThis as unknown as ViewGlobals;
