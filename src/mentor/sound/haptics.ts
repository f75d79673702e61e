/*
 * Turns game events into vibrations, as single pulses, notifications or timed patterns. Callers
 * get nothing to await: impact and notify catch failures themselves, and without a plugin the
 * calls do nothing.
 */
import { findHaptics, type HapticsPlugin, type Impact } from '../../platform/haptics';

type Pattern = readonly (readonly [delayMs: number, style: Impact])[];

const VICTORY: Pattern = [
  [0, 'HEAVY'],
  [140, 'MEDIUM'],
  [260, 'LIGHT'],
];

const STREAK_MILESTONE: Pattern = [
  [0, 'HEAVY'],
  [120, 'HEAVY'],
  [260, 'MEDIUM'],
  [380, 'LIGHT'],
  [480, 'LIGHT'],
];

export function makeHaptic(plugin: HapticsPlugin | undefined) {
  async function impact(style: Impact): Promise<void> {
    try {
      await plugin?.impact({ style });
    } catch {
      // A phone that refuses to shake is no trouble for the player.
    }
  }

  async function notify(type: 'ERROR' | 'SUCCESS'): Promise<void> {
    try {
      await plugin?.notification({ type });
    } catch {
      // As above.
    }
  }

  // Delays count from the start of the pattern, not from the pulse before: 140 and 260 lie 120 ms
  // apart. A zero delay skips the timer, so the first pulse starts within the call.
  function play(pattern: Pattern): void {
    for (const [delayMs, style] of pattern) {
      if (delayMs === 0) void impact(style);
      else setTimeout(impact, delayMs, style);
    }
  }

  return {
    light: () => void impact('LIGHT'),
    medium: () => void impact('MEDIUM'),
    heavy: () => void impact('HEAVY'),
    correct: () => void impact('LIGHT'),
    wrong: () => void notify('ERROR'),
    confirm: () => void notify('SUCCESS'),
    victory: () => play(VICTORY),
    streakMilestone: () => play(STREAK_MILESTONE),
  };
}

export const Haptic = makeHaptic(findHaptics());
