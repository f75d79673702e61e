import type { ModeId, WorldId } from '../../practice/curriculum/worlds';

/** The subject that each cabinet of the arcade practises, and the right answers that open it. */
export const ARCADE_MAP = {
  add: { world: 'village', mode: 'add', unlock: 0 },
  subtract: { world: 'village', mode: 'subtract', unlock: 20 },
  multiply: { world: 'plains', mode: 'multiply', unlock: 0 },
  divide: { world: 'division', mode: 'divide', unlock: 50 },
  fraction: { world: 'caves', mode: 'fraction', unlock: 100 },
} as const satisfies Record<string, { world: WorldId; mode: ModeId; unlock: number }>;

export function arcadeIsUnlocked(key: string): boolean {
  // stub
  return key === '';
}
export function closeArcade(): void {
  // stub
}
