/*
 * Defines the two kinds of feedback, a bug report and a suggestion, and builds the record that is
 * sent for either. The wording and categories are plain data for the sheet to show. `makeFeedback`
 * reads nothing but its arguments, so player and app details have to be handed in.
 */
import type { Feedback } from '../../../../contract/report-messages';
import type { PlayerState } from '../../ground/state/player-state';

const SHORTEST_MESSAGE = 5;

interface FeedbackKind {
  title: string;
  hint: string;
  send: string;
  /**
   * The value is what gets sent, the label is what the player reads, so a label can be reworded
   * without changing the reports.
   */
  categories: readonly (readonly [value: string, label: string])[];
}

export const BUG: FeedbackKind = {
  title: '🐛 Report a Bug',
  hint: 'Describe what happened, what you expected, and your device/grade:',
  send: 'SEND REPORT',
  categories: [
    ['crash', 'App crash / freeze'],
    ['wrong_answer', 'Wrong answer counted'],
    ['display', 'Display / layout issue'],
    ['sync', 'Progress not saving'],
    ['sound', 'Sound / voice issue'],
    ['empire', 'Empire building issue'],
    ['other_bug', 'Other bug'],
  ],
};

export const SUGGESTION: FeedbackKind = {
  title: '💡 Suggest a Feature',
  hint: 'What would you love to see added or improved?',
  send: 'SEND IDEA',
  categories: [
    ['new_topic', 'New math topic'],
    ['game_mode', 'New game mode'],
    ['empire_feature', 'Empire feature'],
    ['ui', 'UI / design improvement'],
    ['multiplayer', 'Multiplayer / social'],
    ['other_sug', 'Other idea'],
  ],
};

/** What the server gets, or null when the message says too little. */
export function makeFeedback(
  entered: Pick<Feedback, 'type' | 'category' | 'message'>,
  player: Pick<PlayerState, 'name' | 'grade'>,
  app: { version?: string; userKey?: string | null },
): Feedback | null {
  const message = entered.message.trim();
  // Measured after trimming, so spaces don't help: `  ok  ` has 2 characters and gives null, while
  // `crash` has 5 and passes.
  if (message.length < SHORTEST_MESSAGE) return null;
  // `||` also replaces an empty name, grade or key. The version uses `??` and is replaced only
  // when it is missing.
  return {
    type: entered.type,
    category: entered.category,
    message,
    name: player.name || 'Anonymous',
    grade: player.grade || '?',
    version: app.version ?? '',
    userKey: app.userKey || 'unknown',
  };
}
