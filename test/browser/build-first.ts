import { resolve } from 'node:path';
import { keptGame } from '../../tools/kept-builds.mjs';
import { oneAtATime } from '../../tools/one-at-a-time.mjs';

/** Once before a run with browser tests, which play the game as its sources stand now. */
export default async () => {
  process.env.TESTED_GAME = resolve(await oneAtATime('.cache/start.lock', keptGame));
};
