/*
 * Runs one game of snake on the page that the stall provides, with the snake and the current
 * problem shared by all its inner functions. The first direction from pad, arrow keys or swipe
 * sets the snake out and starts a chain of one-shot timers; later ones only choose the way of the
 * next step. Every tick steps the snake, deals with what it ate and draws, then books the next
 * tick or ends the game.
 */
import { html, nothing } from 'lit-html';
import { onPress } from '../../../shared/on-press';
import { view } from '../../../shell/ground/view';
import { onArrow, onSwipe } from '../controls';
import { alarm, burstAt, sfx } from '../cues';
import type { Direction } from '../directions';
import { bestScore, problemLine } from '../pieces';
import { getBest, setBest } from '../scores';
import { defineGame } from '../stall';
import { headOf, newSnake, placeFoods, type Snake, setDir, setOut, step, tickMs } from './snake';

const SWIPE_PX = 12;

const PAD = [
  { direction: 'up', sign: '▲', name: 'Up' },
  { direction: 'left', sign: '◀', name: 'Left' },
  { direction: 'right', sign: '▶', name: 'Right' },
  { direction: 'down', sign: '▼', name: 'Down' },
] as const;

const fruit = (value: number) => html`<b class=${value > 99 ? 'long' : ''}>${value}</b>`;

function lawn(snake: Snake) {
  const segments = new Map(snake.body.map(segment => [segment.cell, segment]));
  return Array.from({ length: snake.size ** 2 }, (_, cell) => {
    const segment = segments.get(cell);
    // Placing foods stops looking for a free cell after a bounded number of draws, so a food can
    // lie under the snake; the segment is shown then.
    const food = segment ? undefined : snake.foods.get(cell);
    const part = segment && (segment === headOf(snake) ? 'head' : 'body');
    const kind = part ?? (food === undefined ? nothing : 'food');
    return html`<i data-cell=${kind} data-dir=${segment?.toward ?? nothing}>${food === undefined ? nothing : fruit(food)}</i>`;
  });
}

export const snakeGame = defineGame('snake', 'SNAKE', stall => {
  const bestKey = `zq_arc_snake_${stall.category}`;
  const best = getBest(bestKey);
  const snake = newSnake(stall.easy);
  let problem = newProblem();
  /** Until the player steers for the first time, there is time to read the question. */
  let waiting = true;

  function steer(direction: Direction): void {
    if (!waiting) setDir(snake, direction);
    else if (stall.alive()) {
      // Cleared before the first tick, since a second press would otherwise start a second chain
      // of timers.
      waiting = false;
      setOut(snake, direction);
      tickLoop();
    }
  }

  const pad = PAD.map(({ direction, sign, name }) => {
    const press = onPress(() => steer(direction));
    return html`<button type="button" class="tile ivory" data-dir=${direction} aria-label=${name}
      @pointerdown=${press} @click=${press}>${sign}</button>`;
  });

  function newProblem() {
    // The score is the level of the question. `step` has already raised it when an answer was
    // right, so the first right answer leads to a question of level 1.
    const next = stall.ask(snake.score);
    placeFoods(snake, next.answer, Math.random);
    return next;
  }

  function draw(): void {
    const parts = html`
      <div class="arc-slate">
        <div class="arc-row">${bestScore(best)}</div>
        ${problemLine(problem.text)}
      </div>
      <div class="arc-play arc-board arc-lawn" style="--cells: ${snake.size}">${lawn(snake)}</div>
      <div class="arc-pad">${pad}</div>`;
    const foot = waiting
      ? 'Swipe or press an arrow to start!'
      : 'Swipe or use the arrows • eat the correct answer!';
    stall.draw(`★ ${snake.score}`, parts, foot);
  }

  function tickLoop(): void {
    const outcome = step(snake, problem.answer);
    if (outcome === 'right') {
      sfx('correct');
      // The lawn has one child per cell in cell order, so the head's cell number is also its index
      // here.
      burstAt(board.children[headOf(snake).cell], stall.accent, 12);
      problem = newProblem();
    } else if (outcome === 'wrong') {
      sfx('wrong');
      view.ArcadeFX?.flash(alarm(0.18));
      placeFoods(snake, problem.answer, Math.random);
    }
    draw();
    // The delay is worked out after every tick: in easy mode 250 ms at score 0, 210 at 10, and 110
    // from 35 on.
    if (outcome === 'crash') gameOver();
    else stall.addTimer(tickMs(snake), tickLoop);
  }

  function gameOver(): void {
    sfx('wrong');
    stall.finish({
      title: 'GAME OVER',
      line: html`Eaten <b>${snake.score}</b>`,
      standing: setBest(bestKey, snake.score),
    });
  }

  // The lawn must be drawn before it can be looked up. Later draws use the same template and keep
  // the element, so `board` stays valid.
  draw();
  const board = stall.part('.arc-lawn');
  onSwipe(board, SWIPE_PX, steer);
  onArrow(stall, steer);
});
