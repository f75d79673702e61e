/*
 * Plays a game of matching equations to their answers, with the fewest moves as the record. `flip`
 * passes a press to `turnUp`, draws the card and, after the second one, sets a timer that settles
 * the move. The table refuses further cards until then, so a `pair` or a `miss` must be followed
 * by `settle` or the game would stand still.
 */
import { html } from 'lit-html';
import { classMap } from 'lit-html/directives/class-map.js';
import { onPress } from '../../../shared/on-press';
import { view } from '../../../shell/ground/view';
import { walkButtons } from '../controls';
import { burstAt, sfx } from '../cues';
import { getBest, setBest } from '../scores';
import { defineGame } from '../stall';
import { type Card, deal, isCleared, settle, turnUp } from './memory';

/** A question that is too long for its card breaks before the sign. */
const breakBeforeSign = (face: string) => face.replace(/ (?=\d+$)/, '\u00a0');

export const memory = defineGame('memory', 'MEMORY', stall => {
  const bestKey = `zq_arc_memory_${stall.category}`;
  const best = getBest(bestKey);
  const pairs = stall.easy ? 3 : 4;
  const table = deal(pairs, stall.ask, Math.random);

  function cardButton(card: Card) {
    // One handler serves both events. If a press came through twice, `turnUp` would refuse the
    // second, as the card is already up.
    const press = onPress(button => flip(card, button));
    const { kind, up, done } = card;
    return html`
      <button type="button" class="arc-pair ${classMap({ [kind]: true, up, done })}"
        @pointerdown=${press} @click=${press}>
        <span class="arc-back" aria-hidden=${up}>?</span>
        <span class="arc-face" aria-hidden=${!up}>${breakBeforeSign(card.face)}</span>
      </button>`;
  }

  function draw(): void {
    // Without an earlier best the line tells the aim of the game instead.
    const aim = best ? html`BEST <b>${best}</b> moves` : 'Match all the pairs';
    const parts = html`
      <div class="arc-slate"><div class="arc-row"><span>${aim}</span></div></div>
      <div class="arc-play arc-pairs" style="--columns: ${pairs}">${table.cards.map(cardButton)}</div>`;
    stall.draw(`Moves ${table.moves}`, parts, 'Flip two cards: match each equation to its answer.');
  }

  function flip(card: Card, button: HTMLElement): void {
    if (!stall.alive()) return;
    const outcome = turnUp(table, card);
    // Drawn before the move is settled, so the second card can be read for 260 ms after a pair and
    // 760 ms after a miss.
    draw();
    if (outcome === 'pair') stall.addTimer(260, () => keepPair(button));
    if (outcome === 'miss') stall.addTimer(760, turnBack);
  }

  function keepPair(button: HTMLElement): void {
    // Has to come before `isCleared`, which looks at the `done` marks that settling sets.
    settle(table);
    draw();
    sfx('correct');
    burstAt(button, stall.accent, 12);
    if (isCleared(table)) win();
  }

  function turnBack(): void {
    settle(table);
    draw();
    sfx('wrong');
  }

  function win(): void {
    view.ArcadeFX?.confetti(50);
    sfx('win');
    stall.finish({
      title: '🧠 MATCHED!',
      line: html`Done in <b>${table.moves}</b> moves`,
      standing: setBest(bestKey, table.moves, 'fewer'),
      unit: ' moves',
    });
  }

  draw();
  walkButtons(stall, '.arc-pair', pairs);
});
