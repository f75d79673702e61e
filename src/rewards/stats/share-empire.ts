/*
 * Builds a text about the player's rank, streak and achievements with a link that carries her
 * code, and hands it to the device's share sheet or, without one, to a dialog. The coins for the
 * day's first share are booked before either opens, while the message of thanks waits for the
 * outcome. The day kept in the player state and the occasion noted by `payOnce` both guard against
 * paying the same day again.
 */
import { html } from 'lit-html';
import { WEB_ADDRESS, WHATSAPP_SHARE_URL } from '../../platform/build-settings';
import { copyText, hasClipboard } from '../../platform/clipboard';
import { openOutside } from '../../platform/outside-link';
import { hasShareSheet, openShareSheet } from '../../platform/share-sheet';
import { payOnce } from '../../shared/copies/coins-and-answers';
import { counted } from '../../shared/counted';
import { dayMark, dayText } from '../../shared/day-text';
import { coinText } from '../../shell/ground/hud/coin-text';
import { updateHUD } from '../../shell/ground/hud/hud';
import { showDispatch } from '../../shell/ground/hud/toasts';
import { closeDialog, openDialog } from '../../shell/ground/overlays/dialog';
import { getRankFor } from '../../shell/ground/standing/ranks';
import { type PlayerState, state } from '../../shell/ground/state/player-state';
import { run } from '../../shell/ground/state/run-variables';
import { saveState } from '../../shell/ground/state/save';
import { view } from '../../shell/ground/view';
import { checkAchievements } from '../achievements/achievements';
import { shareCode } from './friend-codes';

export const SHARE_COINS = 50;

export function shareText(player: PlayerState, link: string): string {
  const rank = getRankFor(player.totalCorrect);
  const achievements = player.unlockedAchievements.length;
  return [
    `👑 ${player.name || 'A Ruler'} is a ${rank.icon} ${rank.name} in Calcarion!`,
    `📊 ${counted(player.totalCorrect, 'correct answer')} · ${player.dailyStreak}-day streak`,
    `🏅 ${achievements} achievement${achievements === 1 ? '' : 's'} unlocked`,
    `Can you beat me? ${link} #Calcarion`,
  ].join('\n');
}

/** The first time of a day pays, whether or not the player goes through with it. */
export async function shareStats(): Promise<void> {
  // Without a cloud key `shareCode` answers its fallback word, so `ref` is never empty.
  const url = `${WEB_ADDRESS}?ref=${shareCode(view.DB?.getKey())}`;
  const text = shareText(state, url);
  // Asked once and kept: by the time `thank` runs, the stored day is already today and a second
  // call would answer false.
  const paid = payFirstShareOfDay();
  const thank = () => {
    if (paid) showDispatch(`+${coinText(SHARE_COINS)} FOR SHARING!`, '📤');
  };
  if (!hasShareSheet()) _showShareFallback(text, url, thank);
  else if (await openShareSheet({ title: 'Calcarion', text, url })) thank();
}

function payFirstShareOfDay(): boolean {
  const today = dayText(new Date());
  if (state.lastShareDate === today) return false;
  state.lastShareDate = today;
  // The occasion names the day. Where the tally already holds 50 coins for it, `payOnce` adds 0.
  payOnce(state, `${dayMark(new Date())} share`, SHARE_COINS);
  // Comes after both changes, so that the day and its coins go into the same save.
  saveState();
  updateHUD();
  checkAchievements(run.gameStreak);
  return true;
}

/** A share sheet of our own for browsers without one. `onCopy` runs after a copy. */
export function _showShareFallback(text: string, url: string, onCopy?: () => void): void {
  // A sheet still open from an earlier call gives way, so two never share the id.
  document.getElementById('share-fallback-overlay')?.remove();
  const message = `${text}\n${url}`;
  // Must not run before `openDialog` has returned: `sheet` gets its value only then, and reading
  // it sooner throws.
  const close = () => closeDialog(sheet);
  const whatsApp = () => {
    close();
    // The message holds line breaks and a #. Unencoded, the # would end the query and cut off the
    // rest.
    openOutside(`${WHATSAPP_SHARE_URL}?text=${encodeURIComponent(message)}`);
  };
  const mail = () => {
    close();
    const subject = encodeURIComponent('Join me in Calcarion!');
    location.href = `mailto:?subject=${subject}&body=${encodeURIComponent(message)}`;
  };
  const copy = async () => {
    close();
    if (!hasClipboard()) onCopy?.();
    else if (await copyText(message)) {
      showDispatch('📋 COPIED!', '📋');
      onCopy?.();
    }
  };
  const sheet = openDialog(
    html`<div class="dialog share-sheet" role="dialog" aria-labelledby="share-title">
      <h1 id="share-title">📤 SHARE YOUR EMPIRE</h1>
      <p>${text}</p>
      <button class="tile" @click=${whatsApp}>💬 WhatsApp</button>
      <button class="tile" @click=${mail}>📧 Email</button>
      <button class="tile gold" @click=${copy}>📋 Copy Link</button>
      <button class="link" @click=${close}>✕ Cancel</button>
    </div>`,
    { id: 'share-fallback-overlay', dismiss: close },
  );
}
