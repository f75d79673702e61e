import { MOBS } from '../../rewards/customers';
import { $ } from '../../shared/element';
import { pickOne } from '../../shared/random';
import { state } from '../../shell/ground/state/player-state';
import { worldRow } from '../curriculum/worlds';
import type { ProblemRecord } from '../problems/problem-record';
import { _getNarrativeLine } from '../selection/story-lines';
import { getCustomerLine } from './customer-lines';

/** A customer brings the problem, with a story of the world where it has one. */
export function greetAsCustomer(problem: ProblemRecord): void {
  letSageStand(false);
  // One story is enough: a problem that is told in words gets a short greeting.
  const isToldInWords = problem.display.includes('word-prob-story');
  const story = isToldInWords
    ? null
    : _getNarrativeLine(worldRow(state.currentWorld).id, state.currentMode, problem.a, problem.b);
  showCustomer(story ?? getCustomerLine(state.currentMode), story !== null);
}

/** On a low phone the sage takes the customer's place. */
export function letSageStand(isHere: boolean): void {
  $('advisor-box')?.toggleAttribute('hidden', !isHere);
  $('screen-game')?.classList.toggle('has-sage', isHere);
}

export function showCustomer(says: string, isStory = false): void {
  const face = $('customer-emoji');
  if (face) {
    face.textContent = pickOne(MOBS, Math.random);
    face.className = 'customer-emoji';
  }
  const speech = $('customer-says');
  if (!speech) return;
  speech.textContent = says;
  speech.classList.toggle('narrative', isStory);
}

/** The customer's answer to a verdict, until the next problem or for a moment. */
export function showMood(mood: 'happy' | 'sad', durationMs: number): void {
  const face = $('customer-emoji');
  face?.classList.add(mood);
  setTimeout(() => face?.classList.remove(mood), durationMs);
}
