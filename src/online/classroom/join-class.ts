import type { ClassroomAnswers } from '../../../contract/classroom-messages';
import type { Refused } from '../../../contract/sync-messages';
import { $ } from '../../shared/element';
import { tooManyText } from '../../shared/too-many';
import { showDispatch, showToastNow } from '../../shell/ground/hud/toasts';
import { holdFocus, releaseFocus } from '../../shell/ground/overlays/focus';
import { state } from '../../shell/ground/state/player-state';
import { saveState } from '../../shell/ground/state/save';
import { view } from '../../shell/ground/view';
import { updateClassButtons } from './class-buttons';
import { _classroomFetch } from './classroom-requests';

const SHORTEST_CODE = 4;
const LONGEST_CODE = 20;

const REFUSALS: Record<string, string> = {
  invalid_code: '❌ THAT CLASS CODE WAS NOT FOUND',
  teacher_cannot_join_own_class: '❌ THAT IS YOUR OWN CLASS CODE',
  sign_in_required: '🔐 SIGN IN AGAIN, THEN JOIN YOUR CLASS',
};

function refusalText(refused?: Refused): string {
  if (refused?.error === 'too_many') return tooManyText(refused.retry_after).toUpperCase();
  return REFUSALS[refused?.error ?? ''] ?? '❌ COULD NOT JOIN — TRY AGAIN';
}

const codeField = () => $<HTMLInputElement>('class-code-input');

export function openClassJoin(): void {
  const overlay = $('class-join-overlay');
  if (!overlay) return;
  overlay.hidden = false;
  allowJoining(true);
  holdFocus(overlay, closeClassJoin);
  const field = codeField();
  if (!field) return;
  field.value = '';
  field.focus();
}

export function closeClassJoin(): void {
  const overlay = $('class-join-overlay');
  if (!overlay) return;
  overlay.hidden = true;
  releaseFocus(overlay);
}

type Joined = Extract<ClassroomAnswers['join_class'], { ok: true }>;

const askToJoin = (code: string) =>
  _classroomFetch('join_class', {
    code,
    display_name: state.name || 'Young Ruler',
    grade_level: state.grade,
  }).catch(() => 'unreachable' as const);

const welcomeText = ({ status, class: joined }: Joined): string =>
  status === 'pending'
    ? '🏫 REQUEST SENT — waiting for teacher approval'
    : `🏫 JOINED ${joined?.name || 'CLASS'}! GOOD LUCK, RULER!`;

/** Joins the class of the typed code. Offline the device takes the student's word, and the server links them later. */
export async function submitClassCode(): Promise<void> {
  const typed = codeField()?.value ?? '';
  const code = typed
    .toUpperCase()
    .replace(/[^A-Z0-9-]/g, '')
    .slice(0, LONGEST_CODE);
  if (code.length < SHORTEST_CODE) {
    tellAtOnce('ENTER A VALID CLASS CODE', '❌');
    return;
  }
  allowJoining(false);
  const answer = await askToJoin(code);
  allowJoining(true);
  if (answer === 'unreachable') {
    enterClass(code);
    closeClassJoin();
    tellAtOnce(`🏫 JOINED CLASS ${code} (confirms when online)`, '🏫');
    window.addEventListener('online', () => void confirmClass(true), { once: true });
  } else if (answer?.ok) {
    enterClass(code, answer);
    closeClassJoin();
    view.Haptic?.confirm();
    view.LottieEngine?.purchase();
    tellAtOnce(welcomeText(answer), '🏫');
  } else {
    tellAtOnce(refusalText(answer), '❌');
  }
}

/** Behind older news it would come late, and a refusal would still stand there when the next code is right. */
const tellAtOnce = (msg: string, icon: string) => showToastNow('answer', msg, icon);

/** On a slow line the button shows that the press has counted. */
function allowJoining(isAllowed: boolean): void {
  const button = $('class-join-overlay')?.querySelector('button');
  if (button) button.disabled = !isAllowed;
}

function enterClass(code: string, joined?: Joined): void {
  if (state.classCode !== code) state.classChoices += 1;
  state.classCode = code;
  state.classStatus = joined?.status ?? '';
  // A teacher's uid opens the class that they run; a colleague's must not take its place.
  if (!state.isTeacher) state.classUid = joined?.class?.classUid ?? '';
  saveState();
  updateClassButtons();
}

/**
 * Asks the server about a class that was joined without it, or of which it thinks otherwise than
 * this device (`isKnown`). One that it does not know can be mistyped or deleted, or its teacher
 * has not been online either: the player may type another code, and this one stays until it is known.
 */
export async function confirmClass(isKnown: boolean): Promise<void> {
  const { classCode, classStatus } = state;
  if (classStatus !== '' && isKnown === (classStatus !== 'unknown')) return;
  const answer = await askToJoin(classCode);
  if (answer === 'unreachable' || state.classCode !== classCode) return;
  if (answer?.ok) {
    enterClass(classCode, answer);
    showDispatch(welcomeText(answer), '🏫');
  } else if (answer?.error === 'invalid_code') {
    state.classStatus = 'unknown';
    saveState();
    updateClassButtons();
    showDispatch(`CLASS ${classCode} IS NOT KNOWN — CHECK THE CODE WITH YOUR TEACHER`, '🏫');
  }
}
