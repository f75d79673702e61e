/** What the coach says to a new player, and when. */
export interface CoachSigns {
  /** The hero has left the spot where he started. */
  moved: boolean;
  solving: boolean;
  solved: boolean;
}

interface CoachStep {
  text: readonly [before: string, bold: string, after: string];
  isDue(signs: CoachSigns): boolean;
}

export const COACH_STEPS: readonly CoachStep[] = [
  { text: ['🖐️ ', 'Tap the grass', ' to walk around!'], isDue: () => true },
  {
    text: ['✨ Walk to a ', 'glowing bush or tree', ' and tap it to gather'],
    isDue: ({ moved, solving, solved }) => moved || solving || solved,
  },
  {
    text: ['🧮 ', 'Solve it!', ' Every right answer helps the kingdom grow'],
    isDue: ({ solving, solved }) => solving || solved,
  },
  {
    text: ['🌟 Wonderful! Follow the ', 'quest scroll', ' (top-left) — Grandfather will guide you'],
    isDue: ({ solved }) => solved,
  },
];

/** The busier controls wait until the journey is under way. */
export const shownControls = (knowledge: number, sectorUnlocked: number, built: number) => ({
  'view-btn': knowledge >= 1,
  // Who has shut herself in behind a wall can solve nothing before it is gone.
  'demo-btn': knowledge >= 1 || built > 0,
  'sector-bar': knowledge >= 3 || sectorUnlocked > 1,
});
