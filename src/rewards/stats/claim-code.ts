import { readStored, writeStored } from '../../shared/stored';
import { coinText } from '../../shell/ground/hud/coin-text';
import { state, tableMastery } from '../../shell/ground/state/player-state';
import { view } from '../../shell/ground/view';
import { type CodeFault, codeFault, inviteCode } from './friend-codes';

const USED_CODES_KEY = 'zq_used_refs';
export const FRIEND_COINS = 1000;

export interface ClaimReply {
  tone: 'bad' | 'notice' | 'good';
  text: string;
}

const REFUSALS: Record<CodeFault, ClaimReply> = {
  short: { tone: 'bad', text: 'Enter at least 4 characters.' },
  own: { tone: 'notice', text: "That's your own code — share it with a friend!" },
  used: { tone: 'bad', text: "You've already claimed this code." },
};

/** Pays for a friend's code, and lets the server look for its owner. */
export function claimCode(typed: string): ClaimReply {
  const code = inviteCode(typed);
  const used = readUsedCodes();
  const fault = codeFault(code, inviteCode(view.DB?.getKey()), used);
  if (fault) return REFUSALS[fault];

  writeStored(USED_CODES_KEY, JSON.stringify([...used, code]));
  state.money += FRIEND_COINS;
  state.referralsUsed += 1;
  // The next save that reaches the server tells it of the friend, however late.
  state.pendingRef = [state.pendingRef, code].filter(Boolean).join(' ');
  view.DB?.sync(state, tableMastery);
  return { tone: 'good', text: `👑 +${coinText(FRIEND_COINS)}! Thanks for joining the Empire!` };
}

function readUsedCodes(): string[] {
  try {
    const codes: unknown = JSON.parse(readStored(USED_CODES_KEY) ?? '[]');
    return Array.isArray(codes) ? codes.filter(code => typeof code === 'string') : [];
  } catch {
    // A broken list counts as empty.
    return [];
  }
}
