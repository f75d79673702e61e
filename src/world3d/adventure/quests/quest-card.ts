/*
 * Draws the quest card from the shared `adventure` state: a heading, an icon for each story step,
 * and the line that says what to do next. It keeps nothing itself, so it must be called again
 * after the state changes.
 */
import { html, render } from 'lit-html';
import { $ } from '../../../shared/element';
import { adventure } from '../adventure-state';
import { type QuestRecord, STORY_LEN } from './quest-table';
import { cardHeading, nextStepLine } from './quest-texts';

const QC_STEPS = ['🔥', '🏠', '🌾', '🛡️', '✨'];

/**
 * With current at 2, steps 0 and 1 are done, 2 is now and later ones stay plain.
 */
const stepLook = (step: number, current: number) =>
  step < current ? 'done' : step === current ? 'now' : '';

const steps = (current: number) =>
  current < STORY_LEN
    ? QC_STEPS.map((icon, step) => html`<i class=${stepLook(step, current)}>${icon}</i>`)
    : html`<i class="now">🏰</i>`;

export function drawQuestCard(quest: QuestRecord): void {
  const { questIdx, qState, foundation } = adventure;
  const card = $('adv-quest-card');
  if (!card) return;
  card.hidden = false;
  render(cardHeading(questIdx), $('qc-heart')!);
  render(steps(questIdx), $('qc-steps')!);
  render(nextStepLine(quest, qState, foundation !== null), $('qc-now')!);
}
