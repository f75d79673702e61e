/*
 * Plays waves of falling answer tiles on a stall. A wave starts with a new problem and its tiles,
 * falls frame by frame, and ends with a right tap, a landed right answer or the last life lost; a
 * timer then brings the next wave or the end of the game. The flag falling ties this together:
 * while it is false, frames move nothing and taps do nothing. Heights live in the tiles array,
 * while score, lives, level and combo live in the game object.
 */
import { html } from 'lit-html';
import { keyed } from 'lit-html/directives/keyed.js';
import { onPress } from '../../../shared/on-press';
import { view } from '../../../shell/ground/view';
import { typeAnswers, walkButtons } from '../controls';
import { alarm, burstAt, nudge, sfx } from '../cues';
import { bestScore, problemLine } from '../pieces';
import { getBest, setBest } from '../scores';
import { defineGame } from '../stall';
import {
  comboFlair,
  countHit,
  dealTiles,
  fallDistance,
  hasLanded,
  LIVES,
  loseLife,
  newBlast,
  type Tile,
} from './blast';

const drawLives = (lives: number) => html`
  <span class="arc-lives" role="img" aria-label="${lives} of ${LIVES} lives">
    ${Array.from({ length: LIVES }, (_, i) => html`<i class=${i < lives ? '' : 'lost'}>♥</i>`)}
  </span>`;

export const blast = defineGame('blast', 'BLAST', stall => {
  const bestKey = `zq_arc_blast_${stall.category}`;
  const best = getBest(bestKey);
  const game = newBlast();
  let problem = stall.ask(0);
  let tiles: Tile[] = [];
  let dealtWidth = 0;
  let falling = false;

  function tileButton(tile: Tile) {
    const press = onPress(button => hit(tile, button));
    // As a share of the field, so that the tiles stay in it when the phone is turned.
    const left = `left: ${(100 * tile.left) / dealtWidth}%`;
    return html`<button type="button" class="arc-answer tile ivory" style=${left}
      @pointerdown=${press} @click=${press}>${tile.value}</button>`;
  }

  function draw(): void {
    const parts = html`
      <div class="arc-slate">
        <div class="arc-row">${drawLives(game.lives)}${bestScore(best)}</div>
        ${problemLine(problem.text)}
      </div>
      <div class="arc-play arc-field">${keyed(tiles, tiles.map(tileButton))}</div>`;
    stall.draw(`★ ${game.score}`, parts, 'Tap the correct answer before it falls!');
  }

  function placeTiles(): void {
    tiles.forEach((tile, i) => {
      // Written past lit-html, which leaves the style attribute alone while its bound text is the
      // same, so a redraw within a wave keeps the height. The buttons stand in the order of tiles.
      (field.children[i] as HTMLElement).style.setProperty('--y', `${tile.top}px`);
    });
  }

  function newWave(): void {
    problem = stall.ask(game.level);
    // A field without layout has width 0, by which a tile's left could not be divided.
    dealtWidth = field.clientWidth || 360;
    tiles = dealTiles(problem.answer, stall.easy, dealtWidth, Math.random);
    falling = true;
    draw();
    // The buttons must be drawn before they can be placed.
    placeTiles();
  }

  function loop(passedMs: number): void {
    if (!falling) return;
    const height = field.clientHeight || 400;
    const distance = fallDistance(game.level, stall.easy, passedMs);
    for (const tile of tiles) tile.top += distance;
    placeTiles();
    // Wrong tiles may fall out of the field; only the right one costs a life.
    if (tiles.some(tile => tile.value === problem.answer && hasLanded(tile, height))) miss();
  }

  function hit(tile: Tile, button: HTMLElement): void {
    if (!falling || !stall.alive()) return;
    if (tile.value === problem.answer) rightTile(button);
    else wrongTile(button);
    draw();
  }

  function rightTile(button: HTMLElement): void {
    falling = false;
    // The first hit in a run gains 12 points, the next 14.
    const gain = countHit(game);
    sfx('correct');
    burstAt(button, stall.accent, 16, { text: `+${gain}`, liftPx: 20 });
    button.classList.add('correct');
    const flair = comboFlair(game.combo, stall.accent);
    if (flair) view.ArcadeFX?.callout(...flair);
    stall.addTimer(320, newWave);
  }

  function wrongTile(button: HTMLElement): void {
    loseLife(game);
    nudge(button);
    sfx('wrong');
    view.ArcadeFX?.shake(stall.page);
    view.ArcadeFX?.flash(alarm(0.28));
    // With lives left, the same wave falls on.
    if (game.lives > 0) return;
    falling = false;
    stall.addTimer(460, gameOver);
  }

  function miss(): void {
    falling = false;
    loseLife(game);
    draw();
    sfx('wrong');
    view.ArcadeFX?.flash(alarm(0.22));
    // The life is already taken here, so losing the last one leads to the end.
    stall.addTimer(380, game.lives > 0 ? newWave : gameOver);
  }

  function gameOver(): void {
    stall.finish({
      title: 'GAME OVER',
      line: html`Score <b>${game.score}</b>`,
      standing: setBest(bestKey, game.score),
    });
  }

  // The field has to stand before a wave can be spread over its width.
  draw();
  const field = stall.part('.arc-field');
  newWave();
  stall.eachFrame(loop);
  // With one column, right and down both go one tile on, left and up one back.
  walkButtons(stall, '.arc-answer', 1);
  typeAnswers(stall, '.arc-answer');
});
