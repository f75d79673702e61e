/*
 * Shows the choice of games for one category, with the switch for easy mode. The screen is drawn
 * as a whole from the card list and the stored setting, and drawn again after the switch is
 * flipped. Starting a card hands the category and its label on to the game. The keyboard walk and
 * the focus are set up after the first draw, when the buttons and the heading exist.
 */
import { html, render } from 'lit-html';
import { view } from '../../shell/ground/view';
import type { Category } from '../cabinets';
import { g2048 } from './2048/2048-page';
import { blast } from './blast/blast-page';
import { walkButtons } from './controls';
import { grandprix } from './grand-prix/race-page';
import { judge } from './judge/judge-page';
import { memory } from './memory/memory-page';
import { backButton } from './pieces';
import { isEasy, setEasy } from './scores';
import { openScreen } from './session';
import { snakeGame } from './snake/snake-page';
import { freshPage } from './stall';

/**
 * The order here is the order on the page. An entry's `start` must accept the category and the
 * label, and its `id` ends up in the `data-game` attribute.
 */
const CARDS = [
  { id: 'blast', emoji: '🚀', name: 'NUMBER BLAST', line: 'Tap the falling answer', start: blast },
  {
    id: 'snake',
    emoji: '🐍',
    name: 'NUMBER SNAKE',
    line: 'Eat the right answer',
    start: snakeGame,
  },
  { id: 'gp', emoji: '🏎️', name: 'GRAND PRIX', line: 'Race & beat the rival', start: grandprix },
  { id: 'judge', emoji: '⚡', name: 'QUICK JUDGE', line: 'True or false, fast', start: judge },
  {
    id: 'memory',
    emoji: '🧠',
    name: 'MEMORY MATCH',
    line: 'Flip & match the pairs',
    start: memory,
  },
  { id: 't2048', emoji: '🔢', name: '2048', line: 'Swipe to merge & double', start: g2048 },
] as const;

const gameCard = (card: (typeof CARDS)[number], start: () => void) => html`
  <button type="button" class="arc-card tile" data-game=${card.id} @click=${start}>
    <span class="arc-window" aria-hidden="true"><span class="medal">${card.emoji}</span></span>
    <b>${card.name}</b><small>${card.line}</small>
  </button>`;

/**
 * Holds no state of its own: `on` decides the class, the pressed state and the words together, so
 * they cannot disagree.
 */
const easySwitch = (on: boolean, flip: () => void) => html`
  <button type="button" class="arc-easy switch ${on ? 'on' : ''}" aria-pressed=${on} @click=${flip}>
    <span>🐢 Easy mode: <b>${on ? 'ON' : 'OFF'}</b>
      <small>${on ? 'Smaller numbers, slower & calmer' : 'Tap for younger kids'}</small></span>
  </button>`;

export function openPicker(category: Category, label: string): void {
  const session = openScreen();
  // With no session there is no host to draw in, so the arcade is opened instead and the picker
  // gives up.
  if (!session) {
    view.Arcade?.open();
    return;
  }
  const page = freshPage(session.host, 'arc-picker', category);

  function flipEasy(): void {
    // The setting is read back from the store on each draw, so there is no second copy here to
    // keep in step.
    setEasy(!isEasy());
    draw();
  }

  function draw(): void {
    const cards = CARDS.map(card => gameCard(card, () => card.start(category, label)));
    const picker = html`
      <header class="arc-head">
        ${backButton}
        <hgroup><h1 tabindex="-1">${label}</h1><p>Choose your game</p></hgroup>
      </header>
      <div class="arc-cards">${cards}</div>
      ${easySwitch(isEasy(), flipEasy)}`;
    render(picker, page);
  }

  draw();
  walkButtons(session, '.arc-card, .arc-easy', 2);
  // The heading has `tabindex="-1"`, so a script can focus it although the Tab key passes it by.
  page.querySelector('h1')?.focus();
}
