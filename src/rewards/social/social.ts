/*
 * Asks for a rating at chosen moments and sends out invitations, paying for the first one shared.
 * Both paths keep their memory in one stored JSON record. A rating question passes the rules
 * twice, when its moment comes and again when its turn does. Sharing uses the share sheet if there
 * is one, then the clipboard, and at last shows the link or the text to copy by hand.
 */
import { STORE_APP_URL, STORE_WEB_URL, WEB_ADDRESS } from '../../platform/build-settings';
import { copyText, hasClipboard } from '../../platform/clipboard';
import { openOutside } from '../../platform/outside-link';
import { hasShareSheet, openShareSheet } from '../../platform/share-sheet';
import { openStoreApp } from '../../platform/store-app';
import { readRecord, writeStored } from '../../shared/stored';
import { view } from '../../shell/ground/view';
import {
  DEDICATED_TRIGGERS,
  invitation,
  mayAskForRating,
  type SocialRecord,
  shareBonusBalance,
} from './prompt-rules';
import { openRatingDialog } from './rating-dialog';
import { showShareToast } from './share-toast';

const RECORD_KEY = 'zq_social_v1';
const SHARE_REWARD = 150;
/** The celebration of the moment comes first. */
const PROMPT_DELAY_MS = 2500;
const WEB_LISTING_DELAY_MS = 1500;

const readMemory = (): SocialRecord => readRecord(RECORD_KEY) ?? {};

/**
 * Writing replaces the whole record, so the change is laid over what is stored. Otherwise noting
 * `lastPromptAt` would wipe `sharedRewardGiven`, and the bonus could be paid again.
 */
const remember = (change: SocialRecord): boolean =>
  writeStored(RECORD_KEY, JSON.stringify({ ...readMemory(), ...change }));

const mayAsk = () => mayAskForRating(readMemory(), view.state?.totalCorrect ?? 0, Date.now());

function maybePromptRating(trigger: string): void {
  if (!DEDICATED_TRIGGERS.includes(trigger) || !mayAsk()) return;
  view.takeTurn?.('rating', askForRating, PROMPT_DELAY_MS);
}

function askForRating(): void {
  // An earlier moment may have asked in the meantime, and the player may have answered for good.
  if (!mayAsk()) return;
  const opened = openRatingDialog({
    rate() {
      // The tap itself counts as rated. It is stored before the store opens, so it holds even if
      // the player does not come back.
      remember({ alreadyRated: true });
      openStoreListing();
      view.logEvent?.('rating_prompt_yes', { trigger: 'ratings' });
    },
    later() {
      remember({ lastDeferredAt: Date.now() });
      view.logEvent?.('rating_prompt_later');
    },
    never() {
      remember({ permanentlyDeclined: true });
      view.logEvent?.('rating_prompt_no');
    },
  });
  // A dialog that did not open must not start the 30 days until the next question.
  if (!opened) return;
  remember({ lastPromptAt: Date.now() });
  view.logEvent?.('rating_prompt_shown', { trigger: '' });
}

function openStoreListing(): void {
  if (openStoreApp(STORE_APP_URL)) setTimeout(openOutside, WEB_LISTING_DELAY_MS, STORE_WEB_URL);
  else openOutside(STORE_WEB_URL);
}

async function shareScore(): Promise<void> {
  const text = invitation(readBoast(), WEB_ADDRESS);
  if (hasShareSheet()) {
    // A false answer ends it here, with no payment and no try at the clipboard.
    if (!(await openShareSheet({ title: 'Calcarion', text, url: WEB_ADDRESS }))) return;
    payFirstShare();
    view.logEvent?.('share_success');
    return;
  }
  // Null stands for no clipboard at all, which differs from a copy that was tried and failed. Only
  // a copy that worked is paid.
  const copied = hasClipboard() ? copyText(text) : null;
  view.logEvent?.('share_fallback_used');
  if (copied === null) {
    showShareToast(`Share link: ${WEB_ADDRESS}`);
  } else if (await copied) {
    showShareToast('📋 Copied! Paste it anywhere to share.');
    payFirstShare();
  } else {
    showShareToast(`Tap and hold to copy: ${text}`);
  }
}

function readBoast() {
  const player = view.state;
  const stage = view.getAvatarStage?.();
  return {
    name: player?.name ?? '',
    bestStreak: player?.bestStreak ?? 0,
    totalCorrect: player?.totalCorrect ?? 0,
    rank: (stage && view.getAvatarLabel?.(stage)) || '',
  };
}

function payFirstShare(): void {
  const player = view.state;
  // Leaves before anything is stored when the player or the cap is not available, so the one bonus
  // is not used up unpaid.
  if (readMemory().sharedRewardGiven || !player || !view.getMaxGold) return;
  remember({ sharedRewardGiven: true });
  player.money = shareBonusBalance(player.money, view.getMaxGold(), SHARE_REWARD);
  view.updateHUD?.();
  view.saveState?.();
  showShareToast(`🎁 +${SHARE_REWARD} coins — thanks for sharing!`);
}

/** Asks happy players to rate the game, and invites their friends. Only sharing is rewarded. */
export const Social = {
  maybePromptRating,
  // Drops the promise, so callers have nothing to wait for.
  shareScore: () => void shareScore(),
};
