/*
 * Deals decks of facts, turns the cards over and scores them. The deck, the place in it, the mode,
 * the table and the side in view are kept in `run`, while levels go to `tableMastery` and coins to
 * `state`. Opening the screen, changing the mode and choosing a table all lead to startDeck, which
 * deals anew and redraws. A card must be flipped before fcGotIt scores it: a known one gains a
 * level, pays and gives way to the next, and an unknown one goes back further down the same deck.
 */
import { html, render } from 'lit-html';
import { econGold } from '../../empire/catalogue/economy-tuning';
import { checkAchievements } from '../../rewards/achievements/achievements';
import { countWeeklyAnswer } from '../../rewards/weekly';
import { countAnswer } from '../../shared/copies/coins-and-answers';
import { $ } from '../../shared/element';
import { readStored, writeStored } from '../../shared/stored';
import { coinHtml, coinText } from '../../shell/ground/hud/coin-text';
import { showCompliment } from '../../shell/ground/hud/compliments';
import { updateHUD } from '../../shell/ground/hud/hud';
import { showDispatch } from '../../shell/ground/hud/toasts';
import { showScreen } from '../../shell/ground/screens/show-screen';
import { state, tableMastery } from '../../shell/ground/state/player-state';
import { run } from '../../shell/ground/state/run-variables';
import { saveState } from '../../shell/ground/state/save';
import { getMastery, MASTERED } from '../skill/fact-mastery';
import {
  buildDeck,
  type Card,
  cardAnswer,
  cardKey,
  cardsOf,
  type DeckMode,
  putBack,
} from './flashcard-deck';
import { FC_TIPS } from './flashcard-tips';
import { write } from './open-game';

/** Play takes a fact to 5; only these cards take it further. */
const HIGHEST_LEVEL = 10;
/**
 * Takes the place of a table number in `run._fcTable` and makes a deck of 121 facts instead of 12.
 */
const ALL_TABLES = 0;
/**
 * The most dots a picture may have: 6 × 8 is drawn with 48, but 7 × 8 would need 56 and is left
 * out.
 */
const LARGEST_PICTURE = 50;

const KNOWN_REWARD = 15;
/** What reaching a level pays on top. */
const LEVEL_BONUS: Readonly<Record<number, number>> = { [MASTERED]: 50, [HIGHEST_LEVEL]: 200 };

const SIGNS: Readonly<Record<DeckMode, string>> = { multiply: ' × ', divide: ' ÷ ' };

/**
 * Key, answer and sign follow the mode at the time of the call, so a deck is only good for the
 * mode it was dealt in.
 */
export const _fcKey = (card: Card): string => cardKey(run._fcMode, card);
export const _fcAnswer = (card: Card): number => cardAnswer(run._fcMode, card);
export const _fcSymbol = (): string => SIGNS[run._fcMode];

export function showFlashcards(): void {
  // Read before the mark is written, or the first visit would pass for a later one.
  const isFirstTime = readStored('zq_fc_started') === null;
  writeStored('zq_fc_started', '1');
  run._fcMode = 'multiply';
  run._fcTable = isFirstTime ? 2 : ALL_TABLES;
  // A finished deck sets this to zero as well; a change of mode or table does not.
  run._fcSessionRight = 0;
  startDeck();
  drawPurse();
  showScreen('flashcards');
}

export function _fcSetMode(wanted: string): void {
  // An unknown mode leaves the deck on screen as it is.
  if (wanted !== 'multiply' && wanted !== 'divide') return;
  run._fcMode = wanted;
  run._fcTable = ALL_TABLES;
  startDeck();
}

export function _fcSelectTable(wanted: number): void {
  run._fcTable = wanted;
  startDeck();
}

export const _buildFcDeck = (ofTable: number): Card[] =>
  buildDeck(run._fcMode, ofTable, getMastery, Math.random);

function startDeck(): void {
  // Deck and index are set before anything is drawn, since drawing the card reads both. The
  // selector is redrawn here but not by fcGotIt, so a table mastered in the middle of a deck gets
  // its tick at the next deal.
  run._fcDeck = _buildFcDeck(run._fcTable);
  run._fcIndex = 0;
  _renderFcCard();
  _renderFcTableSelector();
}

export function flipFlashcard(): void {
  run._fcFlipped = !run._fcFlipped;
  showSide();
}

/** Scores the card, once the player has seen its answer. */
export function fcGotIt(isKnown = false): void {
  const card = run._fcDeck[run._fcIndex];
  if (!card) return;
  if (!run._fcFlipped) {
    showDispatch('TAP THE CARD TO SEE THE ANSWER FIRST', '🔄');
    return;
  }
  const key = _fcKey(card);
  if (isKnown) {
    rewardKnown(key);
    nextCard();
  } else {
    // Not knowing a card takes no level away: what getMastery reports is written back.
    tableMastery[key] = getMastery(key);
    // The index stays, because the following card moves up into the gap. At the end of the deck
    // the same card comes round again.
    putBack(run._fcDeck, run._fcIndex, Math.random);
    _renderFcCard();
  }
  slideIn();
}

/** Shows that another card has come, even where the next fact looks much the same. */
function slideIn(): void {
  if (matchMedia('(prefers-reduced-motion: reduce)').matches) return;
  $('fc-card')?.animate?.({ translate: ['32px', '0'], opacity: [0.4, 1] }, 180);
}

function rewardKnown(key: string): void {
  countWeeklyAnswer();
  run._fcSessionRight += 1;
  const before = getMastery(key);
  const level = Math.min(HIGHEST_LEVEL, before + 1);
  tableMastery[key] = level;
  // The bonus is tied to a real rise. From 9 to 10 it is paid, but at 10 the level stays where it
  // is and the bonus does not come again.
  const bonus = level > before ? econGold(LEVEL_BONUS[level]) : 0;
  state.money += econGold(KNOWN_REWARD) + bonus;
  countAnswer(state);
  checkAchievements(0);
  // Level, coins and answer count have all changed by now, so one save holds them together.
  saveState();
  updateHUD();
  drawPurse();
}

/** After the last card the deck begins again, sorted anew. */
function nextCard(): void {
  run._fcIndex += 1;
  if (run._fcIndex < run._fcDeck.length) {
    _renderFcCard();
    return;
  }
  // Sums up the pay for the known cards without the level bonuses: twelve cards at 9 coins make
  // 108. It has to come before the count is set to zero.
  showCompliment(`🎉 DECK DONE! +${coinText(run._fcSessionRight * econGold(KNOWN_REWARD))}!`);
  run._fcSessionRight = 0;
  startDeck();
}

function drawPurse(): void {
  const purse = $('fc-gold');
  if (purse) purse.innerHTML = coinHtml(state.money, 18);
}

export function _renderFcCard(): void {
  const card = run._fcDeck[run._fcIndex];
  if (!card) return;
  // Each card starts on its question side, and showSide reads this flag.
  run._fcFlipped = false;
  showSide();
  const { a, b } = card;
  const question = `${a}${_fcSymbol()}${b}`;
  write('fc-question', question);
  write('fc-answer-question', question);
  write('fc-answer', _fcAnswer(card));
  write('fc-tip', tipFor(card));
  drawMastery(getMastery(_fcKey(card)));
  // In division `a` is the number shared out: 48 ÷ 8 becomes 8 rows of 6.
  const [rows, columns] = run._fcMode === 'multiply' ? [a, b] : [b, a / b];
  drawPicture('fc-visual-math', rows, columns, 'fc-dot-outline');
  drawPicture('fc-visual-math-back', rows, columns, '');

  write('fc-progress', `Card ${run._fcIndex + 1} / ${run._fcDeck.length}`);
  write('fc-score', `✓ ${run._fcSessionRight} Mastered`);
  // The bar counts finished cards, so card 1 stands at 0% and card 4 of 12 at 25%.
  const bar = $('fc-progress-bar')?.querySelector('i');
  if (bar) bar.style.width = `${(run._fcIndex / run._fcDeck.length) * 100}%`;
}

/** Only the side in view is there for a screen reader, and no trick gives the answer away. */
function showSide(): void {
  // The division hint shows a question mark for the answer, so it need not wait for the flip.
  $('fc-tip')?.classList.toggle('waiting', run._fcMode === 'multiply' && !run._fcFlipped);
  const card = $('fc-card');
  card?.classList.toggle('flipped', run._fcFlipped);
  card?.querySelector('.fc-front')?.setAttribute('aria-hidden', String(run._fcFlipped));
  card?.querySelector('.fc-back')?.setAttribute('aria-hidden', String(!run._fcFlipped));
}

function tipFor({ a, b }: Card): string {
  if (run._fcMode === 'divide') return `Think: ${b} × ? = ${a}  — division undoes multiplication.`;
  // Tips are listed in one order of the factors: 8 × 7 finds its tip under 7x8. Without a tip, the
  // empty text clears the one from the card before.
  return FC_TIPS[`${a}x${b}`] ?? FC_TIPS[`${b}x${a}`] ?? '';
}

function drawMastery(level: number): void {
  const dots = $('fc-mastery-dots');
  if (!dots) return;
  // Levels can go beyond MASTERED, but the row of dots is full by then.
  const filled = Math.min(MASTERED, level);
  dots.setAttribute('aria-label', `Mastery ${filled} of ${MASTERED}`);
  const look = (dot: number) => (dot < filled ? 'fc-mastery-dot filled' : 'fc-mastery-dot');
  render(
    Array.from({ length: MASTERED }, (_, dot) => html`<i class=${look(dot)}></i>`),
    dots,
  );
}

/** The fact as rows of dots, while they can still be counted. */
function drawPicture(id: string, rows: number, columns: number, look: string): void {
  const picture = $(id);
  if (!picture) return;
  // With nothing to draw, zero rows are rendered, which also clears the previous picture.
  const isDrawn = rows * columns > 0 && rows * columns <= LARGEST_PICTURE;
  const dots = Array.from({ length: columns }, () => html`<i class="fc-visual-dot ${look}"></i>`);
  render(
    Array.from(
      { length: isDrawn ? rows : 0 },
      () => html`<span class="fc-visual-row">${dots}</span>`,
    ),
    picture,
  );
}

const isMastered = (t: number) =>
  cardsOf(run._fcMode, t).every(card => getMastery(_fcKey(card)) >= MASTERED);

export function _renderFcTableSelector(): void {
  const selector = $('fc-table-selector');
  if (!selector) return;
  const modeButton = (id: DeckMode, label: string) =>
    selectorButton(label, id === run._fcMode, 'fc-mode-btn', () => _fcSetMode(id));
  const tableButton = (t: number) => {
    const mastered = isMastered(t);
    const label = (run._fcMode === 'multiply' ? `${t}×` : `÷${t}`) + (mastered ? '✓' : '');
    // The chosen table keeps its active look; its tick still tells that it is mastered.
    const look = mastered && t !== run._fcTable ? 'mastered' : '';
    return selectorButton(label, t === run._fcTable, look, () => _fcSelectTable(t));
  };
  render(
    [
      modeButton('multiply', '× MULTIPLY'),
      modeButton('divide', '÷ DIVIDE'),
      selectorButton('All', run._fcTable === ALL_TABLES, '', () => _fcSelectTable(ALL_TABLES)),
      ...[2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12].map(tableButton),
    ],
    selector,
  );
}

const selectorButton = (label: string, active: boolean, look: string, choose: () => void) =>
  html`<button
    type="button"
    class="fc-table-btn ${look} ${active ? 'active' : ''}"
    aria-pressed=${active}
    @click=${choose}
  >${label}</button>`;
