import { unbroken } from '../../shared/unbroken';

/** Builders of the lesson pictures. Everything they are given is the game's own text, placed as it is. */

/** The moment at which a part appears, counted from the showing of the picture. */
export const at = (delayMs: number) => `style="--at:${delayMs}ms"`;

export function _dots(color: string, count: number, baseMs: number, extraClass = ''): string {
  const dots = Array.from(
    { length: count },
    (_, i) => `<i class="tut-dot tut-pop ${extraClass}" ${at(baseMs + 70 * i)}></i>`,
  );
  return `<span class="tut-dots" style="--c:${color}">${dots.join('')}</span>`;
}

export function _arrDots(color: string, rows: number, columns: number): string {
  const dots = Array.from(
    { length: rows * columns },
    (_, k) => `<i class="tut-dot tut-pop" ${at(60 * k)}></i>`,
  );
  return `<div class="tut-array" style="--c:${color};--columns:${columns}">${dots.join('')}</div>`;
}

export function _gridSqs(color: string, width: number, height: number): string {
  const squares = Array.from(
    { length: width * height },
    (_, k) => `<i class="tut-square tut-pop" ${at(50 * k)}></i>`,
  );
  return `<div class="tut-array squares" style="--c:${color};--columns:${width}">${squares.join('')}</div>`;
}

const STEP_LINES_AT = [400, 850, 1300, 1750];

/** A problem, its steps one after another, and the answer. */
export function _workedEx(
  problem: string,
  steps: readonly string[],
  answer: string,
  color = '#FCD34D',
): string {
  const lines = steps.map(
    (step, i) => `<p class="tut-rise" ${at(STEP_LINES_AT[i] ?? 1750)}>${step}</p>`,
  );
  return `<div class="tut-worked" style="--c:${color}">
    <p class="q">${problem}</p>
    ${lines.join('')}
    <p class="a tut-rise" ${at(2200)}>${answer} ✓</p>
  </div>`;
}

type ConceptRow = readonly [label: string, value?: string];

export function _conceptEx(rows: readonly ConceptRow[], answer: string, color = '#FCD34D'): string {
  const lines = rows.map(([label, value = '']) => `<p><span>${label}</span><b>${value}</b></p>`);
  return `<div class="tut-concept" style="--c:${color}">
    ${lines.join('')}
    <p class="a tut-rise" ${at(300)}>${answer}</p>
  </div>`;
}

/** The case from daily life that a concept is worked on. */
export const _rw = (icon: string, heading: string, problem: string): string =>
  `<div class="tut-real-life">
    <span class="medal">${icon}</span>
    <b>${heading}</b>
    <p>${unbroken(problem)}</p>
  </div>`;
