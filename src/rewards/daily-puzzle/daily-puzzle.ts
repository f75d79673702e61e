/*
 * Shows one riddle a day in an overlay, pays for solving it, and puts a math fact on the world
 * map. showDailyPuzzle picks the riddle and notes its day, draw renders it, and a tap leads to
 * answer, which draws again with the choices locked before it records and saves the result. The
 * shared riddleDay must be set before answer runs, because the result is filed under that day.
 */
import { html, nothing, render } from 'lit-html';
import { speakText } from '../../practice/lessons/speak-text';
import { payOnce } from '../../shared/copies/coins-and-answers';
import { dayMark, dayOfYear, dayText } from '../../shared/day-text';
import { $ } from '../../shared/element';
import { updateHUD } from '../../shell/ground/hud/hud';
import { showDispatch } from '../../shell/ground/hud/toasts';
import { hideFeast, showFeast } from '../../shell/ground/overlays/feast';
import { state } from '../../shell/ground/state/player-state';
import { run } from '../../shell/ground/state/run-variables';
import { saveState } from '../../shell/ground/state/save';
import { view } from '../../shell/ground/view';
import { checkAchievements } from '../achievements/achievements';
import { MATH_TIPS, type MathFact } from './math-facts';
import { DAILY_PUZZLES, type Puzzle } from './puzzles';

const PUZZLE_COINS = 300;

/**
 * The remainder keeps the index inside the list: for a dayOfYear of 47 and 20 rows it is 47 % 20 =
 * 7.
 */
const ofToday = <T>(rows: readonly T[]): T => rows[dayOfYear(new Date()) % rows.length] as T;

const solvedToday = (): boolean =>
  state.lastPuzzleAnswered && state.lastPuzzleDate === dayText(new Date());

/** The day whose riddle is on screen: midnight may pass before it is answered. */
let riddleDay = '';

/** Opens today's riddle. A wrong answer may be mended by opening it again. */
export function showDailyPuzzle(): void {
  const puzzle = ofToday(DAILY_PUZZLES);
  riddleDay = dayText(new Date());
  // Passing the right index as picked locks the buttons and marks the solution. Nothing is paid on
  // this path, since only answer pays.
  if (solvedToday()) {
    draw(puzzle, {
      header: '✅ SOLVED TODAY · Come back tomorrow!',
      picked: puzzle.ans,
      result: `💡 ${puzzle.explain}`,
    });
  } else {
    draw(puzzle, { header: OPEN_HEADER });
  }
}

const OPEN_HEADER = `🧩 DAILY PUZZLE · +$${PUZZLE_COINS} gold for solving!`;

interface PuzzleView {
  header: string;
  /** The choice that was tapped; then all are locked. */
  picked?: number;
  result?: string;
}

function draw(puzzle: Puzzle, { header, picked, result }: PuzzleView): void {
  // Compares with undefined because 0 is a valid choice and would count as unanswered in a plain
  // truth test.
  const answered = picked !== undefined;
  const choice = (text: string, index: number) => {
    const right = answered && index === puzzle.ans;
    // With ans 0 and picked 2, button 0 is right, 2 is wrong, 1 and 3 are dim.
    const look = right ? 'right' : index === picked ? 'wrong' : answered ? 'dim' : '';
    return html`<button class="tile ivory ${look}" ?disabled=${answered}
      @click=${() => answer(puzzle, index)}>${right ? '✅ ' : nothing}${text}</button>`;
  };
  showFeast(
    'puzzle-overlay',
    html`<div class="feast puzzle">
      <span class="trophy">🧩</span>
      <h1>DAILY PUZZLE</h1>
      <small>${header}</small>
      <p class="riddle">${puzzle.q}</p>
      <small>CHOOSE YOUR ANSWER:</small>
      <div class="choices">${puzzle.choices.map(choice)}</div>
      <p class="result" role="status">${result}</p>
      <button class="tile" data-first @click=${hidePuzzle}>CLOSE</button>
    </div>`,
    hidePuzzle,
  );
}

function answer(puzzle: Puzzle, picked: number): void {
  const right = picked === puzzle.ans;
  const verdict = right ? '✅ CORRECT!' : '❌ Not quite.';
  draw(puzzle, { header: OPEN_HEADER, picked, result: `${verdict} ${puzzle.explain}` });
  speakText(puzzle.explain);
  // Stored after a wrong answer too. solvedToday needs both fields, so a false in the next one
  // keeps the riddle open for another try.
  state.lastPuzzleDate = riddleDay;
  state.lastPuzzleAnswered = right;
  if (right) {
    // The key uses the riddle's day, not the clock, so an answer after midnight still counts for
    // the day before.
    payOnce(state, `${dayMark(new Date(riddleDay))} puzzle`, PUZZLE_COINS);
    updateHUD();
    view.SoundEngine?.correct();
    view.Haptic?.correct();
    showDispatch(`A+ ×${PUZZLE_COINS} PUZZLE SOLVED!`, '🧩');
    checkAchievements(run.gameStreak);
  } else {
    view.SoundEngine?.wrong();
    view.Haptic?.wrong();
  }
  saveState();
}

export const hidePuzzle = (): void => hideFeast('puzzle-overlay');

/** Draws the fact of the day on the world map. */
export function renderMathTip(): void {
  const card = $('math-tip');
  if (!card) return;
  const fact: MathFact = ofToday(MATH_TIPS);
  render(
    html`<span class="medal">${fact.icon}</span><small>MATH FACT OF THE DAY</small>
      <p>${fact.text}</p>`,
    card,
  );
}
