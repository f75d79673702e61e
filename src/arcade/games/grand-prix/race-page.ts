/*
 * Runs a race in which right answers move the player and a repeating timer moves the rival. Taps
 * and beats both end in `place`, which lets `advance` change the race, draws the result and
 * finishes when there is a winner. The race, the question and the `boosting` flag are shared by
 * the functions inside the game and live as long as one round of it. A right answer locks the
 * buttons until the next question replaces the old one.
 */
import { html } from 'lit-html';
import { keyed } from 'lit-html/directives/keyed.js';
import { view } from '../../../shell/ground/view';
import { typeAnswers, walkButtons } from '../controls';
import { burstAt, nudge, sfx } from '../cues';
import { problemLine } from '../pieces';
import { makeChoices } from '../problems';
import { defineGame } from '../stall';
import { advance, newRace } from './race';

const ENDINGS = {
  player: { title: '🏆 YOU WIN!', line: 'Great driving!' },
  rival: { title: '🏁 RIVAL WON', line: 'So close — race again!' },
};

const lane = (car: string, look: string, share: number) => html`
  <div class="arc-lane">
    <span class="arc-flag">🏁</span><span class="arc-car ${look}" style="--at: ${share}">${car}</span>
  </div>`;

export const grandprix = defineGame('gp', 'GRAND PRIX', stall => {
  const race = newRace(stall.easy);
  // The race must exist by now, because the player's steps serve as the level of the question.
  let question = makeQuestion();
  let boosting = false;

  function makeQuestion() {
    const problem = stall.ask(race.player);
    return { ...problem, choices: makeChoices(problem.answer, stall.easy ? 3 : 4, Math.random) };
  }

  const answerButton = (value: number) => html`<button type="button" class="arc-answer tile ivory"
    @click=${(event: Event) => pick(value, event.currentTarget as HTMLElement)}>${value}</button>`;

  // The buttons are keyed by the question object. A redraw during a boost keeps them, with the
  // `correct` class that `pick` adds by hand, while a new question brings fresh buttons without
  // it.
  function draw(): void {
    const parts = html`
      <div class="arc-track" style="--goal: ${race.goal}" aria-hidden="true">
        ${lane('🏎️', boosting ? 'boost' : '', race.player / race.goal)}
        ${lane('🚗', 'rival', race.rival / race.goal)}
      </div>
      <div class="arc-slate">${problemLine(question.text)}</div>
      <div class="arc-play arc-buttons">${keyed(question, question.choices.map(answerButton))}</div>`;
    const foot = 'Answer correctly to BOOST — beat the rival to the flag!';
    stall.draw(`${race.player}/${race.goal}`, parts, foot);
  }

  // Draws before finishing, so that the winning car is seen at the flag.
  function place(cause: Parameters<typeof advance>[1]): void {
    const winner = advance(race, cause);
    draw();
    if (winner) finish(winner);
  }

  function beat(): void {
    place('beat');
    // The beat sets its own successor. At 4800 ms and 6 steps in easy mode, a rival left alone
    // needs 28.8 s; at 3400 ms and 8 steps, 27.2 s.
    stall.addTimer(race.beatMs, beat);
  }

  function nextProblem(): void {
    boosting = false;
    question = makeQuestion();
    draw();
  }

  function pick(value: number, button: HTMLElement): void {
    if (boosting || !stall.alive()) return;
    if (value === question.answer) {
      // Set before `place` draws, so the car gets its boost look, and further taps are refused
      // until `nextProblem` clears it.
      boosting = true;
      sfx('correct');
      button.classList.add('correct');
      burstAt(button, stall.accent, 14, { text: 'BOOST!', liftPx: 18 });
      stall.addTimer(420, nextProblem);
      place('right');
    } else {
      // The question stays after a wrong answer, so the player may try again, but each miss gives
      // the rival half a step.
      nudge(button);
      sfx('wrong');
      view.ArcadeFX?.shake(stall.page);
      place('wrong');
    }
  }

  function finish(winner: keyof typeof ENDINGS): void {
    if (winner === 'player') view.ArcadeFX?.confetti(54);
    sfx(winner === 'player' ? 'win' : 'wrong');
    stall.finish({ ...ENDINGS[winner], againText: 'RACE AGAIN' });
  }

  draw();
  stall.addTimer(race.beatMs, beat);
  walkButtons(stall, '.arc-answer', 2);
  typeAnswers(stall, '.arc-answer');
});
