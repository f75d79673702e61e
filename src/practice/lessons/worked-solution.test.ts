// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { view } from '../../shell/ground/view';
import { EquationEngine } from './worked-solution';
import { buildSteps } from './worked-steps';

test.each([
  [37, '+', 51, '30+50=80 80+7=87 87+1=88'],
  [5, '+', 37, '0+30=30 30+5=35 35+7=42'],
  [305, '+', 12, '300+0=300 300+10=310 310+5=315 315+2=317'],
  [53, '-', 26, '53-20=33 33-6=27'],
  [405, '-', 203, '405-200=205 205-3=202'],
  [50, '-', 0, '50-0=50'],
  [38, '*', 5, '30*5=150 8*5=40 150+40=190'],
  [7, '*', 8, '8*7=56'],
  [0, '*', 0, '0*0=0'],
  [96, '/', 6, '96/6=16 6*10=60 6*16=96 96/6=16'],
  [23, '/', 5, '5*4=20 23-20=3'],
  [7, '/', 0, '7/0=0'],
])('%i %s %i is solved as %s', (a, op, b, lines) => {
  const steps = buildSteps(a, op, b);
  expect(
    steps.map(({ left, op, right, result }) => `${left}${op}${right}=${result}`).join(' '),
  ).toBe(lines);
});

test('a fact that needs no breaking up has no caption, a remainder is told in the last one', () => {
  expect(buildSteps(40, '*', 3)).toMatchObject([{ caption: '', clip: null }]);
  expect(buildSteps(23, '/', 5).at(-1)?.caption).toBe('That leaves 3 left over — the remainder');
});

const spoken: unknown[][] = [];
let speechEnds = () => {};

beforeEach(() => {
  vi.useFakeTimers();
  spoken.length = 0;
  const MegaVoice = {
    speak: (tokens: unknown[], options: { onDone?: () => void }) => {
      spoken.push(tokens);
      speechEnds = options.onDone ?? (() => {});
    },
    stop: () => {},
  };
  Object.assign(view, { MegaVoice });
});
afterEach(() => vi.useRealTimers());

const board = () => document.createElement('div');
const lines = (container: HTMLElement) =>
  [...container.querySelectorAll('.eqe-step')].map(line => line.textContent);

test('a step waits for its narration, at most nine seconds, and the answer comes last', () => {
  const container = board();
  const answers: number[] = [];
  EquationEngine.animate(container, 53, '-', 26, { onComplete: answer => answers.push(answer) });
  vi.advanceTimersByTime(500);
  expect(lines(container)).toEqual(['53 − 20 = 33']);
  expect(spoken.at(-1)).toEqual(['cap_sub_backwards', 53, 'minus', 20, 'is', 33]);

  speechEnds();
  vi.advanceTimersByTime(400);
  expect(lines(container)).toHaveLength(2);

  // The second clip never ends.
  vi.advanceTimersByTime(8999);
  expect(container.querySelector('.eqe-head')?.textContent).toBe('53 − 26 = ?');
  vi.advanceTimersByTime(1);
  expect(container.querySelector('.eqe-head')?.textContent).toBe('53 − 26 = 27');
  expect(answers).toEqual([27]);
});

test('the player finishes the last step, and only the first tap counts', () => {
  const container = board();
  const results: [number, boolean][] = [];
  EquationEngine.practice(container, 7, '*', 8, {
    onComplete: (answer, gotIt) => results.push([answer, gotIt]),
  });
  vi.advanceTimersByTime(500);
  const chips = [...container.querySelectorAll<HTMLButtonElement>('.eqe-chip')];
  const chip = (text: string) => chips.find(({ textContent }) => textContent === text);
  expect(chips.map(({ textContent }) => textContent).sort()).toEqual(['55', '56', '57']);

  chip('57')?.click();
  chip('56')?.click();
  expect(chip('56')?.classList).toContain('eqe-chip-correct');
  // The closing praise must not cut off the result.
  vi.advanceTimersByTime(4000);
  expect(spoken.at(-1)).toEqual(['praise_soclose', 56]);
  speechEnds();
  vi.advanceTimersByTime(400);
  expect(results).toEqual([[56, false]]);
});

test('nothing of a stopped run happens later', () => {
  const container = board();
  const onComplete = vi.fn();
  EquationEngine.practice(container, 7, '*', 8, { onComplete });
  vi.advanceTimersByTime(500);
  const chip = container.querySelector<HTMLButtonElement>('.eqe-chip');
  EquationEngine.stop();
  const before = spoken.length;
  chip?.click();
  speechEnds();
  vi.advanceTimersByTime(20_000);
  expect(spoken).toHaveLength(before);
  expect(onComplete).not.toHaveBeenCalled();
});
