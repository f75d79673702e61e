/*
 * Runs a strike from the opening of the card to the reward. One strike at a time is current, and
 * taps, the keyboard and direct calls all work on it. A right answer is marked done, then paid and
 * recorded, and after a short delay the card closes and the rest begins. A wrong one is recorded
 * and leaves the problem open for another try. Timers hold on to the strike they were started for,
 * so a late one cannot draw over its successor.
 */
import { wholeBetween } from '../../../shared/random';
import { Engine3D } from '../../engine/engine-switch';
import { guarded } from '../../engine/guarded';
import { showNotice } from '../notice';
import { regionState } from '../regions/regions';
import { grantAvatarPoints } from './avatar';
import { Cognitive } from './cognitive';
import { SRS } from './learning-model';
import {
  FLAT_POINTS,
  isRight,
  makeFractionProblem,
  makeSumProblem,
  rewardFor,
  type Side,
  teachingSteps,
  typeKey,
} from './pad-problem';
import {
  drawRegionProblem,
  type Fraction,
  type RegionProblem,
  type SumMode,
} from './region-problems';
import { cardIsOpen, drawCard, type Strike, shakeCard, showCard } from './strike-card';
import { strikePrizes } from './strike-prizes';

const CLOSE_AFTER_MS = 1200;
const MARKS_SHOWN_MS = 1000;
const INSIGHT_GOLD = 25;
const INSIGHT_KNOWLEDGE = 10;
const HALF_AND_TWO_THIRDS: [Fraction, Fraction] = [
  [1, 2],
  [2, 3],
];
/**
 * Translates keyboard names into the pad's signs. The comma serves layouts whose decimal key types
 * one.
 */
const KEYBOARD: Record<string, string> = { Backspace: '⌫', Enter: '✓', ',': '.' };

interface OpenStrike extends Strike {
  openedAt: number;
  onSolve?: () => void;
}

interface ShowOptions {
  mode?: SumMode | 'fraction';
  compensation?: boolean;
  f?: [Fraction, Fraction];
}

/**
 * The current strike. It stays here after it is solved, until the card is closed or another is
 * shown, and timers compare against it to see whether theirs is still current.
 */
let strike: OpenStrike | undefined;
let fractionTurn = false;

const secondsOf = ({ openedAt }: OpenStrike) => (performance.now() - openedAt) / 1000;

/** Changes a strike and shows it, unless another has taken the card meanwhile. */
function update(changing: OpenStrike, change: Partial<Strike>): void {
  // The change is kept even when the strike has left the card. Only the drawing is skipped.
  Object.assign(changing, change);
  if (changing === strike) drawCard(changing, { key, choose: fractionAnswer, close });
}

function show(
  a: number,
  b: number,
  onSolve?: () => void,
  options: ShowOptions = {},
): 'breather' | undefined {
  // During the rest no card opens. The banner is shown again, and the return value tells the
  // caller why nothing came.
  if (Cognitive.breatherActive()) {
    Cognitive.showBreather();
    return 'breather';
  }
  const { mode = 'add', compensation, f = HALF_AND_TWO_THIRDS } = options;
  const problem =
    mode === 'fraction' ? makeFractionProblem(f) : makeSumProblem(mode, a, b, compensation);
  // Kept under its own name as well, because `strike` may point elsewhere by the time the teaching
  // timers fire.
  const opened = (strike = {
    problem,
    answer: '',
    done: false,
    taught: 0,
    openedAt: performance.now(),
    onSolve,
  });
  // An empty change simply draws the new strike, so the card has its content before it becomes
  // visible.
  update(opened, {});
  showCard(true);
  if (problem.mode === 'fraction') return undefined;
  for (const [index, { afterMs }] of teachingSteps(problem).entries()) {
    setTimeout(() => update(opened, { taught: index + 1 }), afterMs);
  }
  return undefined;
}

function close(): void {
  // Cleared first, so teaching steps still waiting for this strike draw nothing.
  strike = undefined;
  showCard(false);
  if (Engine3D.paused) Engine3D.resume();
}

function grantInsight(): void {
  // The notice names what was paid, not what was offered, and leaves the coins out if nothing was.
  const paid = strikePrizes.grantGold?.(INSIGHT_GOLD);
  grantAvatarPoints(INSIGHT_KNOWLEDGE);
  strikePrizes.grantKnowledge?.(INSIGHT_KNOWLEDGE);
  const coins = paid ? `+${paid} 🪙\u00a0` : '';
  showNotice('strategic-insight', {
    heading: '⚡ STRATEGIC INSIGHT ⚡',
    line: `Rounding shortcut mastered in record time — ${coins}+${INSIGHT_KNOWLEDGE} ✦ Knowledge`,
    forMs: 2800,
  });
}

/** What every right answer leads to, once it is paid. */
function succeed(solved: OpenStrike, pair: [number, number], seconds: number): { skip: boolean } {
  const streak = Cognitive.recordSolve(seconds);
  SRS.record(...pair, false, seconds);
  Cognitive.nlp('intuitive');
  guarded('[StrikePad] onSolve', () => solved.onSolve?.());
  setTimeout(() => {
    // The player may have opened another strike within the delay, and that card must stay. The
    // rest begins either way.
    if (strike === solved) showCard(false);
    Cognitive.startBreather();
  }, CLOSE_AFTER_MS);
  return streak;
}

/**
 * The strike is not marked done, so the same problem can be tried again while its clock runs on.
 */
function miss(pair: [number, number], seconds: number): { ok: false } {
  Cognitive.nlp('focus');
  SRS.record(...pair, true, seconds);
  shakeCard();
  return { ok: false };
}

function submit() {
  if (!strike || strike.done || strike.problem.mode === 'fraction') return { ok: false };
  const { problem, answer } = strike;
  const seconds = secondsOf(strike);
  // An empty answer counts as a miss too, and is recorded as one.
  if (!isRight(problem, answer)) return miss([problem.a, problem.b], seconds);

  const { blitzWin, score, points, insight } = rewardFor(problem, seconds);
  // Marked done before anything is paid, so a second press of the check key cannot earn the reward
  // twice.
  update(strike, {
    done: true,
    result: blitzWin ? '⚡ ESTIMATION BLITZ ×2!' : '✦ INTUITIVE LEAP ✦',
  });
  grantAvatarPoints(points);
  if (insight) grantInsight();
  // `succeed` adds `skip`, which tells the caller whether a run of quick solves earned a skip.
  return { ok: true, blitz: blitzWin, score, ...succeed(strike, [problem.a, problem.b], seconds) };
}

function key(pressed: string): void {
  if (!strike || strike.done || strike.problem.mode === 'fraction') return;
  if (pressed === '✓') submit();
  else update(strike, { answer: typeKey(strike.answer, String(pressed), strike.problem.mode) });
}

function fractionAnswer(side: Side): { ok: boolean } {
  const asked = strike;
  if (!asked || asked.done || asked.problem.mode !== 'fraction') return { ok: false };
  // Fractions are recorded by their denominators: 1/2 against 2/3 goes down as the pair 2 and 3.
  const [[, d1], [, d2]] = asked.problem.f;
  const seconds = secondsOf(asked);
  update(asked, { tapped: side });
  if (side !== asked.problem.greater) {
    // The marks go after a second so the player can choose again, unless the right side has been
    // tapped meanwhile.
    setTimeout(() => asked.done || update(asked, { tapped: undefined }), MARKS_SHOWN_MS);
    return miss([d1, d2], seconds);
  }
  update(asked, { done: true, result: '✦ SCALE MASTERED ✦' });
  grantAvatarPoints(FLAT_POINTS);
  succeed(asked, [d1, d2], seconds);
  return { ok: true };
}

function sectorParams(): RegionProblem {
  const sector = regionState.sectorUnlocked;
  // Flipped before the draw, so region 3 begins with a fraction. Each call uses up a turn, even if
  // the problem is never shown.
  if (sector === 3) fractionTurn = !fractionTurn;
  return drawRegionProblem(sector, fractionTurn, Math.random);
}

/** The card on which an anomaly is driven off: one problem, solved from left to right. */
export const StrikePad = {
  show,
  submit,
  key,
  fractionAnswer,
  // The upper bound is 107 by default. The pair is returned even when the rest kept the card shut.
  random(maxTens = 9) {
    const [a, b] = [0, 0].map(() => wholeBetween(10, 10 * maxTens + 17, Math.random));
    show(a, b);
    return { a, b };
  },
  sectorMode: (): SumMode => (regionState.sectorUnlocked === 2 ? 'subrev' : 'add'),
  sectorParams,
  sectorProblem(onSolve?: () => void): RegionProblem {
    const drawn = sectorParams();
    // A fraction has no operands, so zeros fill their places. `show` takes the fractions, the mode
    // and the compensation from `drawn` itself.
    const { a, b } = drawn.mode === 'fraction' ? { a: 0, b: 0 } : drawn;
    show(a, b, onSolve, drawn);
    return drawn;
  },
  // Null without a strike. A fraction reports a sum of 0 and no blitz, so these two fields are
  // there for either kind.
  get state() {
    if (!strike) return null;
    const { problem, answer, done } = strike;
    if (problem.mode === 'fraction') return { sum: 0, blitz: false, ...problem, answer, done };
    const { a, b, sum, target, mode, blitz } = problem;
    return { a, b, sum, target, mode, answer, blitz, done };
  },
};

/** While a sum is on the card, the keyboard types on it. */
export function installStrikeKeys(): void {
  addEventListener('keydown', event => {
    const pressed = KEYBOARD[event.key] ?? event.key;
    // A key held down counts once, so it cannot fill the answer or submit repeatedly.
    if (!cardIsOpen() || event.repeat) return;
    if (pressed === 'Escape') close();
    // Other keys, Escape among them, end here and keep their usual effect in the browser.
    if (strike?.problem.mode === 'fraction' || !/^[\d.⌫✓]$/.test(pressed)) return;
    // Enter would also press whichever key was clicked last.
    event.preventDefault();
    key(pressed);
  });
}
