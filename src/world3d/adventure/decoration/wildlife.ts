/*
 * Puts deer and birds into the world and publishes ways to watch them. Deer spots are tested
 * against river, slope and solids before use, whereas birds are seeded from their table untested.
 * The published objects read the shared animal lists when asked, so they follow later changes.
 */
import { publish, toDecimals } from '../../engine/hooks/publish';
import { advBirds, seedBird } from '../../engine/land/birds';
import { advDeer, seedAnimal, tickWildlife } from '../../engine/land/deer';
import { steepestStep } from '../../engine/land/layouts';
import { advWaterfalls } from '../../engine/land/waterfall';
import { farFromSolids } from '../../engine/solid-circles';
import { riverDist } from '../../engine/world-layout';

// biome-ignore format: a table
const DEER_SPOTS = [[-22, 16], [24, 16], [-27, -6], [30, -15], [-13, 29], [19, 26], [-32, 6], [12, -22]];

// biome-ignore format: a table
const BIRDS: Parameters<typeof seedBird>[] = [
  [0, 2, 27, 16], [-30, 10, 18, 13], [28, -14, 20, 15], [10, 28, 22, 18], [-18, -20, 16, 12],
];

export function releaseWildlife(): void {
  for (const [x, z] of DEER_SPOTS) {
    // All three tests must hold, and a spot that fails is dropped, not moved. Eight spots
    // therefore mean eight deer at most from this loop.
    const calm = riverDist(x, z) > 5 && steepestStep(x, z) < 1.1 && farFromSolids(x, z, 2.5);
    if (calm) seedAnimal('deer_rigged.glb', x, z, 2.6, 2);
  }
  for (const bird of BIRDS) seedBird(...bird);
  publish({
    __wildlifeEngine: {
      tick: tickWildlife,
      // A getter, so the length is read at the time of asking; a plain value would keep the number
      // of this moment.
      get count() {
        return advDeer.length;
      },
      states: () =>
        advDeer.map(({ x, z, state, speed }) => ({
          x: toDecimals(x, 2),
          z: toDecimals(z, 2),
          s: state,
          v: toDecimals(speed, 2),
        })),
    },
    __wildlife: {
      get deer() {
        return advDeer.length;
      },
      get birds() {
        return advBirds.length;
      },
      get waterfalls() {
        return advWaterfalls.length;
      },
    },
  });
}
