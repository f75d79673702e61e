import { sessionHeader } from '../../online/identity/session';
import { API_BASE, APP_SECRET_VAL } from '../../platform/build-settings';
import { readStored, writeStored } from '../../shared/stored';
import { coinText } from '../../shell/ground/hud/coin-text';
import { state, tableMastery } from '../../shell/ground/state/player-state';
import { view } from '../../shell/ground/view';
import { type CodeFault, cleanCode, codeFault, inviteCode } from './friend-codes';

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

/** Pays for a friend's code and tells the server, which looks for its owner. */
export function claimCode(typed: string): ClaimReply {
  const code = cleanCode(typed);
  const used = readUsedCodes();
  const fault = codeFault(code, inviteCode(view.DB?.getKey()), used);
  if (fault) return REFUSALS[fault];

  writeStored(USED_CODES_KEY, JSON.stringify([...used, code]));
  state.money += FRIEND_COINS;
  state.referralsUsed += 1;
  view.DB?.sync(state, tableMastery);
  view.DB?.getUserKey(key => sendClaim(key, code));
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

function sendClaim(cloudKey: string, code: string): void {
  const headers = {
    'Content-Type': 'application/json',
    'X-App-Secret': APP_SECRET_VAL,
    ...sessionHeader(),
  };
  const save = {
    user_key: cloudKey,
    name: state.name,
    state,
    mastery: tableMastery,
    claim_ref: code,
  };
  view.ZQHttp?.postJson(API_BASE, headers, save).catch(() => {
    // The player is paid already; the friend's share is the server's affair.
  });
}
