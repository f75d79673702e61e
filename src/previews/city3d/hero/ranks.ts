export const HERO_RANKS = [
  { key: 'apprentice', label: 'Apprentice', targetH: 5.0, icon: '📖' },
  { key: 'scholar', label: 'Scholar', targetH: 5.4, icon: '🌿' },
  { key: 'knight', label: 'Knight', targetH: 5.8, icon: '⚔️' },
  { key: 'king', label: 'King', targetH: 6.2, icon: '👑' },
  { key: 'emperor', label: 'Emperor', targetH: 6.8, icon: '🏆' },
] as const;

export type HeroRank = (typeof HERO_RANKS)[number];

/** From this row on, the large buildings are fetched. */
export const ENDGAME_RANK_IDX = 4;

/** `idle` holds the figure; the others hold a clip for its bones. */
export const HERO_CLIPS = ['idle', 'walk', 'run'] as const;
export type HeroClip = (typeof HERO_CLIPS)[number];

export const heroFile = (key: HeroRank['key'], clip: HeroClip): string =>
  `img/empire/models/chars/hero_${key}_${clip}.glb`;
