/*
 * Builds the lesson pictures whose numbers are written into the code, so their functions take no
 * arguments and can be handed to a step directly as its visual. They return markup strings put
 * together from the shared builders and a few small helpers, and the delays passed to at() decide
 * in which order the parts appear. Some end in an empty host element, which workOut finds by its
 * id to play an animated equation there. The percent ring alone comes with a function that has to
 * run after its markup is on the page.
 */
import { _arrDots, _conceptEx, _dots, _gridSqs, _rw, at } from './picture-parts';

const AMBER = '#F59E0B';
const YELLOW = '#FCD34D';
const RED = '#EF4444';
const FAINT_RED = 'rgb(239 68 68 / .2)';
const GREEN = '#10B981';
const BLUE = '#3B82F6';
const VIOLET = '#8B5CF6';
const TEAL = '#14B8A6';
const ROSE = '#F43F5E';
const GOLD = '#EAB308';

/** Room for a worked problem that comes to life below the picture. */
const EQUATION_HOST = '<div id="tut-eqe-host"></div>';

const sign = (text: string, color = 'var(--soft)') =>
  `<b class="tut-sign" style="color:${color}">${text}</b>`;

/**
 * The delay of 900 ms lets the dots come first: in the addition the last dot is due at 300 + 3 ×
 * 70 = 510 ms. More dots or a later group need a later result.
 */
const delayedResult = (text: string) => `<b class="tut-result tut-pop" ${at(900)}>${text}</b>`;

/** A line that ends in the answer, in amber. */
const label = (before: string, answer: string, after = '') =>
  `<p class="tut-label tut-pop" ${at(0)}>${before}<b>${answer}</b>${after}</p>`;

export const additionDots = () => `<div class="tut-sum">
    ${_dots(AMBER, 3, 0)} ${sign('+')} ${_dots(YELLOW, 4, 300)} ${sign('=')} ${delayedResult('7')}
  </div>${EQUATION_HOST}`;

/**
 * Four solid and three faint dots make up the 7, and the three crossed ones are what is taken
 * away, leaving 4. The faint group starts at 280 ms, which is 4 × 70, so it carries on the rhythm
 * of the solid one without a gap.
 */
export const subtractionDots = () => `<div class="tut-sum">
    <span class="tut-together">${_dots(RED, 4, 0)}${_dots(FAINT_RED, 3, 280)}</span>
    ${sign('−', RED)} ${_dots(RED, 3, 100, 'tut-dot-x')} ${sign('=')} ${delayedResult('4')}
  </div>${EQUATION_HOST}`;

export const multiplicationArray = () =>
  _arrDots(GREEN, 3, 4) + label('3 rows × 4 columns = ', '12') + EQUATION_HOST;

export const divisionGroups = () => {
  // The group is built once and repeated, delays included, so all three groups fill at the same
  // time: 3 × 4 dots for 12 ÷ 3 = 4.
  const group = `<span class="tut-group">${_dots(GREEN, 4, 0)}</span>`;
  return `<div class="tut-groups">${group.repeat(3)}</div>
    ${label('12 ÷ 3 = ', '4', ' in each group')}${EQUATION_HOST}`;
};

export const signBoxes = () => `<div class="tut-cards">
    <p style="--c:${GREEN}"><b>×</b>groups of</p>
    <p style="--c:${BLUE}"><b>÷</b>reverse multiply</p>
  </div>`;

/**
 * The filled parts must not outnumber the parts, because repeat throws on a negative count. bar(4,
 * 3, '¾') gives three filled parts and one empty one.
 */
const bar = (parts: number, filled: number, name: string) => `<p>
    <span class="tut-bar-parts">${'<i class="on"></i>'.repeat(filled)}${'<i></i>'.repeat(parts - filled)}</span>
    <b>${name}</b>
  </p>`;

export const fractionBars = () => `<div class="tut-bars" style="--c:${VIOLET}">
    ${bar(2, 1, '½')}${bar(4, 3, '¾')}
  </div>
  <div class="tut-fraction" style="--c:${VIOLET}">
    <span class="tut-stack"><b>3</b><b>4</b></span>
    <span>← numerator: the parts you have</span>
    <span>← denominator: the total parts</span>
  </div>`;

export const fractionCooking = () =>
  _rw(
    '🍳',
    'Real Life: Cooking',
    'A recipe needs ¾ cup of milk. Your measuring cup is filled to ½. How much is missing?',
  ) +
  _conceptEx(
    [
      ['Half a cup', '1/2 = 2/4'],
      ['Still missing', '3/4 − 2/4 = 1/4'],
    ],
    '¼ cup of milk ✓',
    VIOLET,
  );

/**
 * The degrees are the share of a full turn and are not derived from the text inside, so both have
 * to be kept in step: 0.25 × 360 = 90.
 */
const pie = (degrees: number, inside: string, below: string) => `<p>
    <span class="tut-pie" style="--turn:${degrees}deg"><b>${inside}</b></span>${below}
  </p>`;

export const decimalPies = () => `<div class="tut-pies" style="--c:${VIOLET}">
    ${pie(180, '0.5', '= ½')}${pie(90, '0.25', '= ¼')}${pie(270, '0.75', '= ¾')}
  </div>`;

export const balance = () => `<div class="tut-balance">
    <span>x + 3</span><span>7</span><i>▲</i>
  </div>
  <p class="tut-pop" ${at(700)}>Subtract 3 from both sides</p>
  <p class="tut-label tut-pop" ${at(1200)}>x = 7 − 3 = <b>4</b></p>`;

/**
 * _gridSqs takes the width first, while _arrDots takes the rows first. So 4, 3 here and 3, 4 in
 * multiplicationArray both draw four columns and three rows.
 */
export const squareGrid = () => _gridSqs(TEAL, 4, 3) + label('4 × 3 = ', '12', ' sq. units');

/**
 * The last row has a label only; _conceptEx fills its value with an empty string.
 */
export const wallPainting = () =>
  _rw(
    '🏠',
    'Real Life: Home Improvement',
    'You paint two walls of 8 by 15 ft. A gallon of paint covers 400 sq ft. Is one enough?',
  ) +
  _conceptEx(
    [['One wall', '8 × 15 = 120'], ['Two walls', '120 × 2 = 240'], ['240 sq ft is less than 400']],
    'One gallon is enough ✓',
    TEAL,
  );

export const rootGrid = () => `${_gridSqs(ROSE, 3, 3)}
  <p>3 × 3 = 9&ensp;→&ensp;√9 = ?</p>
  <b class="tut-root tut-pop" ${at(800)}>3</b>
  <small>(because 3 × 3 = 9)</small>`;

export const numberLine = () => `<div class="tut-line">
    <span>NEGATIVE ←<small>below zero</small></span><b>0</b><span>→ POSITIVE<small>above zero</small></span>
  </div>
  <p class="tut-case tut-pop" ${at(0)}>🥶 5 degrees below zero: <b>−5°</b></p>
  <p class="tut-case tut-pop" ${at(400)}>💸 You owe 10 dollars: <b>−$10</b></p>`;

const signRule = (problem: string, answer: string, color: string) =>
  `<p><span>${problem}</span><b style="color:${color}">${answer}</b></p>`;

/**
 * Built by hand instead of with _conceptEx, which takes one colour for the whole picture, whereas
 * here each answer has the colour of its sign.
 */
export const signRules = () => `<div class="tut-concept rules">
    ${signRule('−3 × −4 =', '+12 POSITIVE', GREEN)}
    ${signRule('−3 × +4 =', '−12 NEGATIVE', RED)}
    ${signRule('+3 × +4 =', '+12 POSITIVE', GREEN)}
  </div>`;

export const powerChain = () => {
  const two = (delayMs: number) => `<b class="tut-box tut-pop" ${at(delayMs)}>2</b>`;
  return `<div class="tut-chain">
    ${two(0)} × ${two(200)} × ${two(400)} = <b class="tut-box filled tut-pop" ${at(700)}>8</b>
  </div>
  <p>2³ = 2×2×2 = 8</p>`;
};

export const logarithmBox = () => `<div class="tut-twins">
    <b>2³ = 8</b><span>→</span><b>log₂(8) = 3</b>
  </div>
  <p class="tut-asks">The exponent asks for the result: <b>2³ = ?</b></p>
  <p class="tut-asks">The logarithm asks for the power: <b>2<sup>?</sup> = 8</b></p>`;

/**
 * The third row shows the trap of adding first: 2 × 8 × 8 = 128 instead of 10 + 24 = 34.
 */
export const movieTickets = () =>
  _rw(
    '🍿',
    'Real Life: Movie Tickets',
    'You buy 2 bags of popcorn at $5 each and 3 tickets at $8 each. What is 2 × 5 + 3 × 8?',
  ) +
  _conceptEx(
    [
      ['Multiply first', '10 and 24'],
      ['Then add', '10 + 24 = 34'],
      ['Not 2 × (5 + 3) × 8', '128 is wrong'],
    ],
    '$34 ✓',
    GOLD,
  );

/**
 * fillPercentRing looks up both ids, so they must be renamed in both places. Without it the figure
 * stays at 0%.
 */
export const percentRing = () =>
  '<div id="tutPctRing" class="tut-ring"><b id="tutPctNum">0%</b></div>';

const RING_TICK_MS = 30;

/** Fills the ring to one half, two percent at a time. */
export function fillPercentRing(picture: HTMLElement): void {
  const ring = picture.querySelector<HTMLElement>('#tutPctRing');
  const figure = picture.querySelector<HTMLElement>('#tutPctNum');
  let percent = 0;
  // Counting up comes before the check, so the ticks show 2 to 50 and the 26th, at 52, only stops
  // the timer. That takes about 780 ms. The timer ends by itself even if the ring or the figure
  // was not found.
  const timer = setInterval(() => {
    percent += 2;
    if (percent > 50) return clearInterval(timer);
    // One percent is 3.6 degrees of the full turn, rounded to whole degrees: 2% gives 7, 50% gives
    // 180.
    ring?.style.setProperty('--turn', `${Math.round(percent * 3.6)}deg`);
    if (figure) figure.textContent = `${percent}%`;
  }, RING_TICK_MS);
}
