import type { PlayerState } from '../../shell/state/player-state';
import type { Mode, World } from './worlds';

type Progress = Pick<PlayerState, 'adultMode' | 'totalCorrect' | 'gradeWorldUnlock'>;

export const isWorldOpen = (world: World, player: Progress): boolean =>
  isModeOpen(world, player) || player.gradeWorldUnlock >= world.unlockAt;

/** A grade opens worlds from the start, but never modes. */
export const isModeOpen = (mode: Pick<Mode, 'unlockAt'>, player: Progress): boolean =>
  player.adultMode || player.totalCorrect >= mode.unlockAt;
