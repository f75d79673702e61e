import { keepSession } from '../../../online/identity/session';
import { API_BASE, APP_SECRET } from '../../../platform/build-settings';
import { checkWeeklyReset } from '../../../rewards/weekly';
import { $ } from '../../../shared/element';
import { layOver } from '../../../shared/lay-over';
import { setMasteryLost } from '../../../shared/lost-mastery';
import { isRecord, writeStored } from '../../../shared/stored';
import { tooManyText } from '../../../shared/too-many';
import { cleanCode } from '../../../shared/typed-code';
import { WEAKNESS_KEY } from '../../../shared/weakness-key';
import { showDispatch } from '../../ground/hud/toasts';
import { holdFocus, releaseFocus } from '../../ground/overlays/focus';
import { keepMentor } from '../../ground/state/keep-mentor';
import { state, tableMastery } from '../../ground/state/player-state';
import { saveOwnChange, storeRecord } from '../../ground/state/save';
import { mendRecord } from '../../ground/state/stored-record';
import { view } from '../../ground/view';
import { countVisit, openWorldMap } from '../start/open-world-map';
import { type ParkedGame, readBackup, type SavedGame } from './backup';
import { loadCloudSave, takeCloudSave } from './cloud-merge';

const SHORTEST_CODE = 4;

/** The code that the server is looking for; none after CANCEL. */
let searched = '';

const codeField = () => $<HTMLInputElement>('restore-code-input');

/** Shows the code as it will be read, while it is typed. */
export function tidyTypedCode(): void {
  const field = codeField();
  // Writing the same text again would move the cursor.
  if (field && field.value !== cleanCode(field.value)) field.value = cleanCode(field.value);
}

export function showRestoreScreen(): void {
  const overlay = $('restore-overlay');
  if (!overlay) return;
  overlay.style.display = 'flex';
  tell('');
  const field = codeField();
  if (field) field.value = '';
  holdFocus(overlay, hideRestoreScreen);
}

export function hideRestoreScreen(): void {
  searched = '';
  const overlay = $('restore-overlay');
  if (!overlay) return;
  overlay.style.display = 'none';
  releaseFocus(overlay);
}

/** The code's game comes from this device if it was parked here, else from the server. */
export async function performRestore(): Promise<void> {
  const code = cleanCode(codeField()?.value ?? '');
  if (code.length < SHORTEST_CODE) {
    tell('Enter at least 4 characters.');
    return;
  }
  // One more tap on the button asks for nothing new.
  if (code === searched) return;
  const parked = readBackup(code);
  await (parked ? takeParkedGame(code, parked) : takeFromServer(code));
}

/** The player may have played on elsewhere since the game was parked. */
async function takeParkedGame(code: string, parked: ParkedGame): Promise<void> {
  const { user_key, masteryLost } = parked.cloud ?? {};
  if (typeof user_key === 'string') view.DB?.setEmailKey(user_key);
  keepSession(parked.cloud);
  setMasteryLost(masteryLost === true || !parked.mastery);
  takeSavedGame(code, parked);
  await loadCloudSave((cloudState, cloudMastery) => {
    // The key may have passed to another player.
    if (cloudState?.playerCode === code) takeCloudSave(cloudState, cloudMastery);
  });
  welcomeBack();
}

async function takeFromServer(code: string): Promise<void> {
  tell('Searching for your empire…', 'searching');
  searched = code;
  const answer = await askByCode(code);
  if (searched !== code) return;
  searched = '';
  if (answer.ok !== true || !isRecord(answer.state)) {
    tell(refusalText(answer, code));
    return;
  }
  const key = keyOf(answer, code);
  keepSession(answer);
  view.DB?.setEmailKey(key);
  view.DB?.noteRestored?.(key, answer.state);
  takeSavedGame(code, {
    state: answer.state,
    mastery: isRecord(answer.mastery) ? answer.mastery : null,
  });
  welcomeBack();
}

/** What the server says of a player code; nothing when it is out of reach. */
export async function askByCode(code: string): Promise<Record<string, unknown>> {
  const query = new URLSearchParams({ action: 'restore_code', code, secret: APP_SECRET });
  const answer = await view.ZQHttp?.getJson(`${API_BASE}?${query}`).catch(() => undefined);
  return isRecord(answer) ? answer : {};
}

/** The cloud key of the save that was found. */
export const keyOf = ({ user_key }: Record<string, unknown>, code: string): string =>
  (typeof user_key === 'string' && user_key) || code;

export function refusalText(answer: Record<string, unknown>, code: string): string {
  const { error, retry_after } = answer;
  if (error === 'not_found') return `No empire found for code "${code}". Check and try again.`;
  if (error === 'too_many') return tooManyText(retry_after);
  return 'Network error — check your connection.';
}

function takeSavedGame(code: string, saved: SavedGame): void {
  layOver(state, saved.state);
  layOver(tableMastery, saved.mastery ?? {});
  mendRecord(state);
  writeStored(WEAKNESS_KEY, JSON.stringify(state.cognitiveWeaknesses));
  state.playerCode = code;
  // To take a game over is no deed in it, and whatever saves from now on must not count one.
  storeRecord();
  // The first save tells the class how this week goes, which may have begun since.
  checkWeeklyReset();
  // A game brings its mentor along, whoever chose another one on this device before.
  if (state.mentor) view.Mentor?.select(state.mentor);
  else keepMentor();
  saveOwnChange();
  hideRestoreScreen();
  view.SoundEngine?.fanfare();
  openWorldMap();
}

function welcomeBack(): void {
  countVisit();
  showDispatch(`👑 EMPIRE RESTORED! WELCOME BACK, ${(state.name || 'Ruler').toUpperCase()}!`, '🔑');
}

function tell(message: string, kind = ''): void {
  const line = $('restore-msg');
  if (!line) return;
  line.textContent = message;
  line.className = kind;
}
