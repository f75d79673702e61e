import { DESKTOP, TestGame } from '../../test/browser/game';
import { VILLAGE, villageStands } from '../../test/browser/village-player';
import type { BenchRow } from './row';

/** On the desktop, whose window sees all of the village at once. */
export async function benchVillage(): Promise<BenchRow[]> {
  const game = await TestGame.start();
  try {
    const page = await game.visit({ ...VILLAGE, size: DESKTOP });
    await villageStands(page);
    const { calls, ktris } = await page.evaluate<{ calls: number; ktris: number }>('__dbg.info');
    return [
      { name: '3D village, draw calls', value: String(calls), aim: '150' },
      { name: '3D village, triangles', value: `${ktris}k`, aim: '600k' },
    ];
  } finally {
    await game.close();
  }
}
