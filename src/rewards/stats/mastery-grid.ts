/*
 * Turns the levels that a player has reached in single multiplication facts into a summary and a
 * 12 by 12 grid of buttons. Both read a level through the same lookup and hold a fact as mastered
 * from level 5, so the count in the heading agrees with the stars in the cells.
 */
import { html } from 'lit-html';
import { startTableDrill } from '../../practice/modes/table-drill';
import type { MasteryMap } from '../../shell/ground/state/player-state';

const FACTORS = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12] as const;
const FACTS = FACTORS.length ** 2;
const MASTERED_LEVEL = 5;

/**
 * 6x7 and 7x6 are entries of their own. A fact without an entry has level 0.
 */
const levelOf = (mastery: MasteryMap, a: number, b: number) => mastery[`${a}x${b}`] ?? 0;

/** Mastered facts of the times table, and the share of all 144 in per cent. */
export function tableProgress(mastery: MasteryMap): { count: number; percent: number } {
  // Walks the factors and not the keys of the map, so an entry such as 13x2 or 3+4 is never
  // counted.
  const count = FACTORS.flatMap(a => FACTORS.map(b => levelOf(mastery, a, b))).filter(
    level => level >= MASTERED_LEVEL,
  ).length;
  // 143 of 144 is 99.3 and shows as 99, so 100 appears only for the full table.
  return { count, percent: Math.round((count / FACTS) * 100) };
}

/** The times table, shaded by what the player knows. A tap on a fact starts its drill. */
export function masterySection(mastery: MasteryMap) {
  const { count, percent } = tableProgress(mastery);
  return html`<section class="mastery">
    <h2>⭐ MULTIPLICATION MASTERY — ${count}/${FACTS} PERFECTED (${percent}%)</h2>
    <span class="bar"><i style="width:${percent}%"></i></span>
    <small>Tap any cell to drill that fact · Green = mastered</small>
    <div class="grid13">
      <span class="h">×</span>${FACTORS.map(b => html`<span class="h">${b}</span>`)}
      ${FACTORS.map(
        a =>
          html`<span class="h">${a}</span>${FACTORS.map(b => cell(a, b, levelOf(mastery, a, b)))}`,
      )}
    </div>
  </section>`;
}

const cell = (a: number, b: number, level: number) => html`
  <button class="l${level}" title="${a}×${b}=${a * b}" aria-label="${a} × ${b} = ${a * b}${level >= MASTERED_LEVEL ? ' ★' : ''}"
    @click=${() => startTableDrill(a, b)}>${level >= MASTERED_LEVEL ? '★' : a * b}</button>`;
