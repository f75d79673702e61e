import type { ModeId, WorldId } from '../../../practice/curriculum/worlds';
import { showScreen } from '../../ground/screens/show-screen';
import { state } from '../../ground/state/player-state';
import { view } from '../../ground/view';

interface Cabinet {
  world: WorldId;
  mode: ModeId;
  /** Right answers that open the cabinet; the grade does not count here. */
  unlockAt: number;
}

/** What the cabinets of the arcade room practise. Study links name worlds by the same keys. */
export const ARCADE_MAP: Readonly<Record<string, Cabinet>> = {
  add: { world: 'village', mode: 'add', unlockAt: 0 },
  subtract: { world: 'village', mode: 'subtract', unlockAt: 20 },
  multiply: { world: 'plains', mode: 'multiply', unlockAt: 0 },
  divide: { world: 'division', mode: 'divide', unlockAt: 50 },
  fraction: { world: 'caves', mode: 'fraction', unlockAt: 100 },
};

export function arcadeIsUnlocked(key: string): boolean {
  const cabinet = Object.hasOwn(ARCADE_MAP, key) ? ARCADE_MAP[key] : undefined;
  return !!cabinet && (state.adultMode || (state.totalCorrect || 0) >= cabinet.unlockAt);
}

export function stopArcadeWait(): void {
  clearInterval(view._arcadeWait ?? undefined);
  view._arcadeWait = null;
}

/** Leaves the arcade room, or stops waiting for it. */
export function closeArcade(): void {
  stopArcadeWait();
  view.Arcade?.close();
  showScreen('worldmap');
}
