/*
 * Draws the strike pad's card from a strike and reports taps through the actions it is given. It
 * keeps no progress of its own: the caller changes the strike and draws again. Drawing and showing
 * are separate, since one renders into the layer and the other toggles its `open` class. The card
 * must have been drawn before it can be shaken.
 */
import { html, nothing, render } from 'lit-html';
import { $ } from '../../../shared/element';
import { onPress } from '../../../shared/on-press';
import { replay } from '../../engine/messages';
import {
  type FractionProblem,
  hintOf,
  PADS,
  placesOf,
  type Side,
  type SumProblem,
  teachingSteps,
  titleOf,
} from './pad-problem';

/** A problem on the card, and how far the player has come with it. */
export interface Strike {
  /**
   * Decides which half of the card is visible: the sum with its keys, or the two fractions.
   */
  problem: SumProblem | FractionProblem;
  answer: string;
  done: boolean;
  /** How many teaching steps have been shown. */
  taught: number;
  /** The fraction card last tapped, while the marks show. */
  tapped?: Side;
  /**
   * Takes the place of the hint once the problem is solved.
   */
  result?: string;
}

export interface CardActions {
  key(key: string): void;
  choose(side: Side): void;
  close(): void;
}

/**
 * Keys not listed here get the ivory look and no label, since their own sign already names them.
 */
const KEY_LOOKS: Record<string, { look: string; name: string }> = {
  '⌫': { look: '', name: 'Delete' },
  '✓': { look: 'leaf', name: 'Check' },
};

function equation(problem: SumProblem, taught: number) {
  const steps = teachingSteps(problem).slice(0, taught);
  const digits = (value: number) =>
    placesOf(value, problem.mode).map(([sign, place]) => {
      // A sign that belongs to no step shown so far gets -1, hence no class. In 47, the first step
      // lights the 4, the second gives the 7 `lit-second`, and the 4 stays lit.
      const step = steps.findIndex(({ places }) => places.includes(place));
      return html`<span class=${['lit', 'lit-second'][step] ?? nothing}>${sign}</span>`;
    });
  // In `subrev` the second addend is the answer, so a question mark stands in its place and the
  // sum is shown instead.
  return problem.mode === 'subrev'
    ? html`${digits(problem.a)} <i>+</i> <span class="missing">?</span> <i>=</i> ${digits(problem.sum)}`
    : html`${digits(problem.a)} <i>+</i> ${digits(problem.b)}`;
}

function fractionCard(
  { f, greater }: FractionProblem,
  side: Side,
  tapped: Side | undefined,
  on: CardActions,
) {
  const [top, bottom] = f[side === 'L' ? 0 : 1];
  // After any tap the greater side is marked right, so a wrong tap also reveals the answer. If R
  // is greater and L is tapped, L is wrong and R right.
  const mark = tapped && side === greater ? 'right' : side === tapped ? 'wrong' : '';
  return html`<button class="tile ivory ${mark}" data-side=${side} aria-label="${top} over ${bottom}"
    @click=${() => on.choose(side)}><b>${top}</b><b>${bottom}</b></button>`;
}

function keys(decimal: boolean, on: CardActions) {
  return (decimal ? PADS.dec : PADS.num).map(key => {
    // A button worked from the keyboard sends a click but no pointerdown, so the same handler
    // listens to both.
    const press = onPress(() => on.key(key));
    return html`<button class="tile ${KEY_LOOKS[key]?.look ?? 'ivory'} ${decimal && key === '✓' ? 'whole-row' : ''}"
      aria-label=${KEY_LOOKS[key]?.name ?? nothing} @pointerdown=${press} @click=${press}>${key}</button>`;
  });
}

/**
 * Both halves stay in the page and are merely hidden, so their ids can be found for either kind of
 * problem. With nothing taught yet the index is -1 and the teaching line stays blank.
 */
function board({ problem, answer, done, taught, tapped, result }: Strike, on: CardActions) {
  const sum = problem.mode === 'fraction' ? undefined : problem;
  const fractions =
    problem.mode === 'fraction'
      ? html`${fractionCard(problem, 'L', tapped, on)}vs${fractionCard(problem, 'R', tapped, on)}`
      : nothing;
  return html`<section class="board" role="dialog" aria-label="Strike pad">
    <button id="ltr-x" class="tile disc close" aria-label="Close" @click=${on.close}>✕</button>
    <h1>${titleOf(problem)}</h1>
    <div class="slate">
      <p id="ltr-prob" class="equation" ?hidden=${!sum}>${sum && equation(sum, taught)}</p>
      <div id="ltr-frac" ?hidden=${sum}>${fractions}</div>
      <p id="ltr-teach">${sum && teachingSteps(sum)[taught - 1]?.line}</p>
      <p id="ltr-ansrow" ?hidden=${!sum}>${problem.mode === 'subrev' ? '? =' : '='}
        <output id="ltr-ans" class="typed ${done ? 'ok' : ''}" ?data-typed=${answer}>${answer || '_'}</output></p>
      <p id="ltr-blitz" class=${result ? 'win' : ''}>${result ?? (sum && hintOf(sum))}</p>
    </div>
    <div id="ltr-pad" class="keys" ?hidden=${!sum}>${keys(problem.mode === 'decimal', on)}</div>
  </section>`;
}

const layer = () => $('ltrq')!;

export function drawCard(strike: Strike, actions: CardActions): void {
  // Rendering into the same layer updates the card in place, so its elements survive from one key
  // press to the next.
  render(board(strike, actions), layer());
}

export const showCard = (open: boolean): boolean => layer().classList.toggle('open', open);
/**
 * Answers false when the layer is not in the page, so it may be asked at any time.
 */
export const cardIsOpen = (): boolean => $('ltrq')?.classList.contains('open') === true;

export function shakeCard(): void {
  const card = layer().firstElementChild as HTMLElement;
  replay(card, 'shake');
  // Assigned, not added, so repeated misses do not pile up listeners.
  card.onanimationend = () => card.classList.remove('shake');
}
