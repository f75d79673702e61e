/** The faces that bring the player their problems, one drawn for each problem. */
export const MOBS = [
  '🦁',
  '🐯',
  '🐻',
  '🐲',
  '🦊',
  '🐺',
  '🦅',
  '🐘',
  '🐵',
  '🐰',
  '🐼',
  '🐸',
  '🦒',
  '🐧',
  '🤖',
  '🦄',
] as const;
