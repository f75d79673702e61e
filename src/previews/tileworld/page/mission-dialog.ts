/*
 * Runs the dialog in which a mission is solved. showMission asks the world for the problem and
 * fills the sheet, submit hands the typed answer to judge, and the world decides whether it is
 * right. The variable `mission` holds the hint, the callback and the solved flag for the mission
 * on show. One button serves twice: it submits until the flag is set and closes the dialog after
 * that.
 */
import { html, render } from 'lit-html';
import { link } from '../page-link';
import { onPress, part } from './controls';
import { closeSheet, openSheet } from './sheets';
import { showToast } from './toast';

/** The sheet has to be on the screen before a phone opens its keyboard for it. */
const FOCUS_DELAY_MS = 60;

let mission = { solved: false, hint: '', onClose: (): unknown => undefined };

const field = () => part<HTMLInputElement>('mm-input');

/**
 * Setting textContent also removes an explanation left by an earlier call, so it has to come
 * before the append.
 */
function say(text: string, tone: '' | 'good' | 'bad' = '', explanation = ''): void {
  part('mm-feedback').textContent = text;
  part('mm-feedback').className = tone;
  if (!explanation) return;
  // On a line of its own, or its sum would run into the numbers of the reward.
  const line = Object.assign(document.createElement('span'), { textContent: explanation });
  part('mm-feedback').append('  ', line);
}

/**
 * Flag, field and button label change together, because submit goes by the flag and the player by
 * the label.
 */
function setSolved(solved: boolean): void {
  mission.solved = solved;
  field().disabled = solved;
  part('mm-submit').textContent = solved ? 'Continue →' : '✓ Solve';
}

/**
 * Splitting on a captured group keeps the matches at the odd positions: "Eat 3/4 of 20" becomes
 * "Eat ", "3/4", " of ", "20" and "".
 */
const withBrightNumbers = (story: string) =>
  story.split(/(\d+(?:\/\d+|%)?)/).map((piece, i) => (i % 2 ? html`<b>${piece}</b>` : piece));

export function showMission(uid: string, missionId: string, onClose: () => unknown): void {
  const prompt = link.ZQWorld?.startMission(uid, missionId);
  if (!prompt) return;
  mission = { solved: false, hint: prompt.hint, onClose };
  part('mm-context').textContent = `🏠 ${prompt.building}  ·  ${prompt.topic}`;
  part('mm-title').textContent = prompt.title;
  render(withBrightNumbers(prompt.story), part('mm-story'));
  field().value = '';
  // Unlocks the field a solved mission left disabled, since a disabled field could not take the
  // focus below.
  setSolved(false);
  say('');
  openSheet('missionmodal');
  setTimeout(() => field().focus(), FOCUS_DELAY_MS);
}

function close(): void {
  closeSheet('missionmodal');
  mission.onClose();
}

function judge(answer: string): void {
  const outcome = link.ZQWorld?.submitMission(answer);
  if (!outcome || outcome.error) say('No active mission — reopen it.');
  else if (outcome.reward) {
    const { amount, resKey, boostPct, boostSecs } = outcome.reward;
    // The world gives seconds, so 300 reads as 5 min.
    const boost = `+${boostPct}% production for ${Math.round(boostSecs / 60)} min.`;
    say(`✓ Correct!  +${amount} ${resKey}  ·  ${boost}`, 'good', outcome.explanation);
    setSolved(true);
    part('mm-submit').focus();
    showToast(`✓ +${amount} ${resKey}  ·  ⚡ +${boostPct}%`);
  } else {
    say(`✗ Not quite — ${outcome.hint || 'try again.'}`, 'bad');
    field().focus();
    field().select();
  }
}

function submit(): void {
  if (mission.solved) close();
  else if (field().value === '') say('Type your answer first.');
  else judge(field().value);
}

export function wireMissionDialog(): void {
  onPress('mm-submit', submit);
  onPress('mm-cancel', close);
  onPress('mm-hint', () => say(`💡 ${mission.hint || 'Break it into smaller steps.'}`));
  part('missionmodal').addEventListener('keydown', event => {
    if (event.key !== 'Enter' || event.target !== field()) return;
    // The same stroke would go on to press "Continue" and hide the explanation.
    event.preventDefault();
    if (!event.repeat) submit();
  });
}
