import { build } from 'esbuild';
import type { MasteryMap, PlayerState } from '../../src/shell/ground/state/player-state';

/** The game's own code for saves, coins and accounts, as a page runs it. */
const PAGE = `
  export { countAnswer, payOnce } from './src/shared/copies/coins-and-answers';
  export { state, tableMastery } from './src/shell/ground/state/player-state';
  export { run } from './src/shell/ground/state/run-variables';
  export { __zqMergeState, loadState, saveState } from './src/shell/ground/state/save';
  export { loadCloudSave, takeCloudSave } from './src/shell/roof/account/cloud-merge';
  export { logoutPlayer } from './src/shell/roof/account/logout';
  export { noticeCrash } from './src/shell/roof/account/notice-crash';
  export { handOver } from './src/shell/roof/account/other-devices';
  export { followOtherTabs } from './src/shell/roof/account/other-tabs';
  export { performRestore } from './src/shell/roof/account/restore';
  export { leaveWorld3D, openEmpire3D } from './src/shell/roof/navigation/world3d-bridge';
  export { countVisit } from './src/shell/roof/start/open-world-map';
  export { _advanceConstruction } from './src/empire/economy/construction';
  export { _checkFarmProduction, collectFrom } from './src/empire/economy/production';
  export { Mentor } from './src/mentor/card/mentor';
  export { DB, resendWhenOnline } from './src/online/cloud-save/cloud-save-client';
  export { raiseMastery } from './src/practice/skill/fact-mastery';
  export { joinCoinPool, settleCoins } from './src/world3d/page/coin-pool';
`;

export interface Page {
  countAnswer(state: object): void;
  payOnce(state: object, occasion: string, coins: number): number;
  state: PlayerState & { journal?: Deed[] };
  tableMastery: MasteryMap;
  run: { _e3dActive: boolean; _unstoredCoins: number };
  __zqMergeState(partial: object): void;
  loadState(): void;
  saveState(): void;
  loadCloudSave(): Promise<void>;
  takeCloudSave: unknown;
  logoutPlayer(): Promise<void>;
  handOver(): Promise<void>;
  noticeCrash(): void;
  followOtherTabs(): void;
  performRestore(): Promise<void>;
  openEmpire3D(): boolean;
  leaveWorld3D(): void;
  countVisit(): void;
  _advanceConstruction(units: number): void;
  _checkFarmProduction(): void;
  collectFrom(building: object, now: number): unknown;
  Mentor: { select(id: string): void };
  DB: { flush(): Promise<boolean> };
  raiseMastery(fact: string): number;
  resendWhenOnline(): void;
  joinCoinPool(purse: object, opening: (pooled: number | null) => number): void;
  settleCoins(): void;
}

/** What a player did, noted in the game itself, so that every copy can be checked against its own books. */
export interface Deed {
  id: number;
  /** Without those that a tally holds. */
  coins: number;
  correct: number;
}

export type PageStarter = (around: Record<string, unknown>) => Page;

/** Answers a function that starts one more page, with everything around it handed in. */
export async function makePageStarter(appSecret: string): Promise<PageStarter> {
  const { outputFiles } = await build({
    stdin: { contents: PAGE, resolveDir: process.cwd() },
    bundle: true,
    write: false,
    format: 'iife',
    globalName: 'page',
    define: {
      'import.meta.env': JSON.stringify({ VITE_APP_SECRET: appSecret }),
      SHIPPED_PICTURES: '[]',
    },
    logLevel: 'error',
  });
  const names = [
    'globalThis',
    'window',
    'document',
    'localStorage',
    'location',
    'navigator',
    'setTimeout',
    'clearTimeout',
    'setInterval',
    'addEventListener',
    'dispatchEvent',
    'console',
    'requestAnimationFrame',
    'innerWidth',
    'innerHeight',
    'getComputedStyle',
    'Date',
    'performance',
    'Math',
    'crypto',
    'MouseEvent',
    'Element',
    'HTMLElement',
    'Event',
  ];
  const start = new Function(...names, `${outputFiles[0]?.text}; return page;`);
  return around => start(...names.map(name => around[name]));
}
