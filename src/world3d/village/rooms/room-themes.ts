/*
 * Describes the look and the reward of each room, together with the short cries for right and
 * wrong answers. The backdrop takes picture and film from here and also goes through the whole
 * table to fetch them early, so a new entry is preloaded without further work.
 */
import type { Store } from '../stores';

export interface RoomTheme {
  /**
   * This path is also the key under which the backdrop finds its early copy.
   */
  bg: string;
  /** The accent colour. */
  ac: string;
  emoji: string;
  /** What a right answer pays into. */
  res: Store;
  label: string;
  /**
   * May be left out: the picture then stays as the backdrop.
   */
  vid?: string;
}

// biome-ignore format: a table
export const ROOM_THEME: Record<string, RoomTheme> = {
  market: { bg: 'rooms/market.webp', ac: '#ffd23d', emoji: '🪙', res: 'r-gold', label: 'Market', vid: 'rooms/market.mp4' },
  farm: { bg: 'rooms/farm.webp', ac: '#7fd14a', emoji: '🥖', res: 'r-food', label: 'Farm', vid: 'rooms/farm.mp4' },
  mine: { bg: 'rooms/mine.webp', ac: '#ffb43d', emoji: '🪙', res: 'r-gold', label: 'Gold Mine', vid: 'rooms/mine.mp4' },
  school: { bg: 'rooms/school.webp', ac: '#5ec8e6', emoji: '📚', res: 'r-knowledge', label: 'Schoolhouse', vid: 'rooms/school.mp4' },
  cottage: { bg: 'rooms/cottage.webp', ac: '#ff9d6b', emoji: '🪙', res: 'r-gold', label: 'Cottage', vid: 'rooms/cottage.mp4' },
};

// biome-ignore format: a table
export const RM_PRAISE = [
  'DA!', 'GOLDEN!', 'NICE!', 'YES!', 'SHARP!', 'BRAVO!', 'SPOT ON!', 'WONDERFUL!', 'BRIGHT MIND!',
  'WELL DONE!', 'THE OWL NODS!', 'SO GOOD!', 'CRISP!',
];

export const RM_ENCOURAGE = [
  'Almost — try once more!',
  'Close! Think it through.',
  'You grow stronger each try.',
  'Breathe, then try again.',
  'Every mistake teaches.',
];
