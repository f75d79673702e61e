import { WEB_ADDRESS } from '../../platform/build-settings';
import { copyText } from '../../platform/clipboard';
import { hasShareSheet, openShareSheet } from '../../platform/share-sheet';
import { pickOne, type Random } from '../../shared/random';
import { showDispatch } from '../../shell/ground/hud/toasts';
import { state } from '../../shell/ground/state/player-state';
import { logEvent } from '../reports/telemetry';

/** Without I, O, 0 and 1, which a class would mix up on the board. */
const SIGNS = [...'ABCDEFGHJKLMNPQRSTUVWXYZ23456789'];
const LENGTH = 6;

/** A code of the device's own making, for a class that the server could not make. */
export const _genClassCode = (random: Random = Math.random): string =>
  Array.from({ length: LENGTH }, () => pickOne(SIGNS, random)).join('');

export async function shareClassCode(): Promise<void> {
  const code = ownCode();
  if (!code) return;
  const text = [
    `Join my Calcarion class — code: ${code}`,
    `Get the app: ${WEB_ADDRESS}`,
    `After install, tap + JOIN CLASS on the world map → enter ${code}.`,
  ].join('\n');
  if (!hasShareSheet()) {
    await copy(text, code, '📋 INVITE COPIED — PASTE INTO EMAIL/CHAT', '📣');
    return;
  }
  const title = `Join my Calcarion class (${code})`;
  if (await openShareSheet({ title, text, url: WEB_ADDRESS })) {
    logEvent('class_code_shared', { code });
  }
}

export async function copyClassCode(): Promise<void> {
  const code = ownCode();
  if (code) await copy(code, code, '📋 CODE COPIED', '✓');
}

function ownCode(): string {
  if (!state.teacherCode) showDispatch('NO CLASS CODE YET', '⚠️');
  return state.teacherCode;
}

/** Where nothing can be copied, the teacher can still read the code out. */
async function copy(text: string, code: string, success: string, icon: string): Promise<void> {
  if (await copyText(text)) showDispatch(success, icon);
  else showDispatch(`CODE: ${code}`, '📋');
}
