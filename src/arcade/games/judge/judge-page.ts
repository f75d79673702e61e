/*
 * Shows equations to be judged true or false against a clock that runs down. `verdict` handles
 * taps and arrow keys, while `tick` spends the time that has passed and ends the game at zero.
 * Both work on one `trial`, whose rules live in the judge module. The first `draw` has to come
 * before the timer elements are looked up, and the frames start after that.
 */
import { html } from 'lit-html';
import { view } from '../../../shell/ground/view';
import { onArrow } from '../controls';
import { alarm, burstAt, FIRE, GOLD, sfx } from '../cues';
import { bestScore, problemLine } from '../pieces';
import { getBest, setBest } from '../scores';
import { defineGame } from '../stall';
import { countVerdict, makeEquation, newTrial, spendTime } from './judge';

const URGENT_MS = 7000;

/**
 * Looked up by the exact streak, so a call comes at 5 and at 10 and not in between or beyond.
 */
const STREAK_CALLS: Record<number, [text: string, colour: string]> = {
  5: ['STREAK ×5', GOLD],
  10: ['RED HOT ×10', FIRE],
};

export const judge = defineGame('judge', 'QUICK JUDGE', stall => {
  const bestKey = `zq_arc_judge_${stall.category}`;
  // Read once at the start, so the best on show stays the one to beat during the round.
  const best = getBest(bestKey);
  const trial = newTrial(stall.easy);
  const nextEq = () => makeEquation(stall.ask(trial.score), Math.random);
  let equation = nextEq();

  function draw(): void {
    const parts = html`
      <div class="arc-slate">
        <span class="bar arc-timer"><i></i></span>
        <div class="arc-row">${bestScore(best)}</div>
        ${problemLine(equation.text, equation.shown)}
      </div>
      <div class="arc-play arc-buttons">
        <button type="button" class="tile brick" @click=${() => verdict(false)}>✗ FALSE</button>
        <button type="button" class="tile leaf" @click=${() => verdict(true)}>✓ TRUE</button>
      </div>`;
    const foot = `Is the equation right? Tap fast — wrong costs ${trial.penaltyMs / 1000} seconds.`;
    stall.draw(`★ ${trial.score}`, parts, foot);
  }

  function verdict(saidTrue: boolean): void {
    if (!stall.alive()) return;
    // The praise must come before the next equation is drawn, since it bursts over the line that
    // was just judged. A wrong verdict also moves on to a new equation.
    if (countVerdict(trial, equation, saidTrue)) praise();
    else {
      sfx('wrong');
      view.ArcadeFX?.shake(stall.page);
      view.ArcadeFX?.flash(alarm(0.28));
    }
    equation = nextEq();
    draw();
  }

  function praise(): void {
    const line = stall.part('.arc-problem');
    sfx('correct');
    burstAt(line, stall.accent, 12, { text: '+1', liftPx: line.offsetHeight / 2 });
    // The streak already counts this verdict, as `countVerdict` has raised it.
    const call = STREAK_CALLS[trial.streak];
    if (call) view.ArcadeFX?.callout(...call);
  }

  function tick(passedMs: number): void {
    spendTime(trial, passedMs);
    // Set by hand, as the template binds nothing on the bar and so its redraws leave the width
    // alone. With 15,000 of 30,000 ms left it is 50%.
    bar.style.width = `${(100 * trial.remainingMs) / trial.lengthMs}%`;
    timer.classList.toggle('urgent', trial.remainingMs < URGENT_MS);
    // Exact equality works because `spendTime` stops at 0. When a penalty uses up the time, the
    // game ends here on the next tick.
    if (trial.remainingMs === 0) over();
  }

  function over(): void {
    sfx('win');
    stall.finish({
      title: "TIME'S UP",
      line: html`You judged <b>${trial.score}</b>`,
      standing: setBest(bestKey, trial.score),
    });
  }

  draw();
  const timer = stall.part('.arc-timer');
  const bar = stall.part('.arc-timer i');
  stall.eachFrame(tick);
  // The arrows point at the two buttons.
  onArrow(stall, direction => {
    if (direction === 'left' || direction === 'right') verdict(direction === 'right');
  });
});
