/** The steps by which grades 2 to 4 learn their times tables. */
export const MULT_PHASES = [
  { name: 'Foundation', factors: [2, 5, 10], label: '×2,5,10', icon: '🔰', masteryNeeded: 8 },
  { name: 'Builder', factors: [2, 3, 4, 5, 10], label: '+×3,4', icon: '🔨', masteryNeeded: 12 },
  {
    name: 'Warrior',
    factors: [2, 3, 4, 5, 6, 7, 10],
    label: '+×6,7',
    icon: '⚔️',
    masteryNeeded: 16,
  },
  {
    name: 'Champion',
    factors: [2, 3, 4, 5, 6, 7, 8, 9, 10],
    label: '+×8,9',
    icon: '🏆',
    masteryNeeded: 20,
  },
  {
    name: 'Master',
    factors: [2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12],
    label: 'ALL FACTS',
    icon: '👑',
    masteryNeeded: 99,
  },
] as const;
