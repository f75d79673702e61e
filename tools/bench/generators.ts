import { WORLDS } from '../../src/practice/curriculum/worlds';
import { pickProblem } from '../../src/practice/selection/choose-problem';
import type { BenchRow } from './row';

const RUN_MS = 60;

/** How many problems of each mode are made in a second. Eight are made for each one that is shown. */
export function benchGenerators(): BenchRow[] {
  const speeds = WORLDS.flatMap(world =>
    world.modes.map(mode => {
      const end = performance.now() + RUN_MS;
      let made = 0;
      for (; performance.now() < end; made++) pickProblem(world.id, mode.id);
      return { mode: mode.id, speed: Math.round((made * 1000) / RUN_MS) };
    }),
  );
  return speeds.map(({ mode, speed }) => ({
    name: `Problems a second, ${mode}`,
    value: speed.toLocaleString('en'),
  }));
}
