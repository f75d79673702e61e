/*
 * Runs the sliding-tile game on a stall: it keeps the grid, the score and the origins of the
 * stones, and draws them anew after a move. A swipe or an arrow key goes to move, which takes the
 * slid grid, adds a stone, draws, and then looks for a reached target and for the end. Reaching
 * the target is celebrated once, and play goes on.
 */
import { html, nothing } from 'lit-html';
import { classMap } from 'lit-html/directives/class-map.js';
import { keyed } from 'lit-html/directives/keyed.js';
import { view } from '../../../shell/ground/view';
import { onArrow, onSwipe } from '../controls';
import { burstAt, GOLD, sfx } from '../cues';
import type { Direction } from '../directions';
import { bestScore } from '../pieces';
import { getBest, setBest } from '../scores';
import { defineGame } from '../stall';
import { emptyGrid, movesLeft, SIDE, slide, spawn } from './2048';

/** The game asks no questions, so one best serves all cabinets. */
const BEST_KEY = 'zq_arc_2048';
const SWIPE_PX = 16;

const columnOf = (cell: number) => cell % SIDE;
const rowOf = (cell: number) => Math.floor(cell / SIDE);
/**
 * Grid lines count from 1: cell 6 lies in row 1, column 2, and gets "2 / 3".
 */
const placeOf = (cell: number) => `grid-area: ${rowOf(cell) + 1} / ${columnOf(cell) + 1}`;

const well = (_: number, cell: number) => html`<b style=${placeOf(cell)}></b>`;

/** A stone glides in from the cell where it lay; one that comes from nowhere is new. */
function stone(value: number, cell: number, origin: number | undefined) {
  const from = origin ?? cell;
  // The offset in cells back to the old place: a stone sliding from cell 3 to cell 0 gets --dx 3
  // and --dy 0.
  const way = `--dx: ${columnOf(from) - columnOf(cell)}; --dy: ${rowOf(from) - rowOf(cell)}`;
  const looks = { rich: value >= 128, grand: value >= 1024, fresh: origin === undefined };
  return html`<b data-value=${value} class=${classMap(looks)} style="${placeOf(cell)}; ${way}">${value}</b>`;
}

export const g2048 = defineGame('t2048', '2048', stall => {
  const best = getBest(BEST_KEY);
  const target = stall.easy ? 128 : 512;
  let grid = emptyGrid();
  let origins: number[] = [];
  let score = 0;
  let won = false;

  function draw(): void {
    // A move brings a new grid array, which as the key makes lit-html build the stones afresh
    // rather than reuse their elements.
    const stones = grid.map((value, cell) => (value ? stone(value, cell, origins[cell]) : nothing));
    const parts = html`
      <div class="arc-slate">
        <div class="arc-row">${bestScore(best)}<span class="arc-target">Reach <b>${target}</b></span></div>
      </div>
      <div class="arc-play arc-board arc-stones" style="--cells: ${SIDE}">
        ${grid.map(well)}${keyed(grid, stones)}
      </div>`;
    stall.draw(`★ ${score}`, parts, 'Swipe to slide — merge matching numbers!');
  }

  function move(direction: Direction): void {
    const slid = stall.alive() && slide(grid, direction);
    if (!slid) return;
    ({ grid, origins } = slid);
    score += slid.gain;
    if (slid.gain > 0) burstAt(board, stall.accent, 10);
    // The new stone lands on an empty cell, which has no origin, so it is drawn as fresh.
    spawn(grid, Math.random);
    draw();
    if (!won && Math.max(...grid) >= target) celebrate();
    // Checked after the spawn, since that stone may have filled the last empty cell.
    if (!movesLeft(grid)) gameOver();
  }

  function celebrate(): void {
    won = true;
    sfx('win');
    view.ArcadeFX?.confetti(44);
    view.ArcadeFX?.callout(`🎉 ${target}!`, GOLD);
  }

  function gameOver(): void {
    sfx('wrong');
    stall.finish({
      title: 'GAME OVER',
      line: html`Score <b>${score}</b>`,
      standing: setBest(BEST_KEY, score),
    });
  }

  spawn(grid, Math.random);
  spawn(grid, Math.random);
  draw();
  const board = stall.part('.arc-stones');
  onSwipe(board, SWIPE_PX, move);
  onArrow(stall, move);
});
