/*
 * Draws the leaderboard screen: a row of tabs and, below it, the board of the chosen one. Choosing
 * a tab draws the whole screen again for its scope, which is kept in the shared run variables so
 * that the next opening without a scope returns to it. The boards load on their own and fill their
 * place when the server answers. Since lit keeps the same board element between drawings, a late
 * answer for an earlier tab is recognised and dropped.
 */
import { html, nothing, render } from 'lit-html';
import type { LeaderboardAnswer, LeaderboardRow } from '../../../contract/sync-messages';
import { APP_SECRET_VAL } from '../../platform/build-settings';
import { ACHIEVEMENTS } from '../../rewards/achievements/achievement-table';
import { $ } from '../../shared/element';
import { factionById } from '../../shell/ground/standing/factions';
import { getRankFor } from '../../shell/ground/standing/ranks';
import { state } from '../../shell/ground/state/player-state';
import { run } from '../../shell/ground/state/run-variables';
import { loadClassRoster } from '../classroom/class-list';
import { awaitContent } from './await-content';
import { boardNote, boardRow, medalOrNumber } from './board-row';
import { showFactionWar } from './faction-war';
import { readSync } from './read-sync';

type Scope = typeof run._lbScope;

interface Tab {
  scope: Scope;
  label: string;
  /** Loads the board into its place below the tabs. */
  show: (board: HTMLElement) => void;
}

/**
 * The show functions are called with the board element. The class tab makes no use of it and
 * passes 'lb' to the roster loader instead.
 */
const TABS: Tab[] = [
  { scope: 'alltime', label: '🏆 ALL TIME', show: board => showPlayers(board, false) },
  { scope: 'weekly', label: '⚡ THIS WEEK', show: board => showPlayers(board, true) },
  { scope: 'faction', label: '⚔️ FACTION WAR', show: showFactionWar },
  { scope: 'class', label: '🏫 MY CLASS', show: () => loadClassRoster(ownClassCode(), 'lb') },
];

const MOST_ICONS = 5;

/**
 * A teacher's own code goes first; a teacher without one falls back to the code of a joined class.
 * An empty result hides the class tab.
 */
const ownClassCode = () => (state.isTeacher && state.teacherCode) || state.classCode;

/** Draws the tabs and loads the board of one: of `scope`, or of the tab that was open last. */
export function renderLeaderboard(scope: Scope = run._lbScope || 'alltime'): void {
  const content = $('lb-content');
  if (!content) return;
  run._lbScope = scope;
  const tabs = TABS.filter(tab => tab.scope !== 'class' || ownClassCode());
  render(
    html`<div class="tabs">${tabs.map(tab => tabButton(tab, tab.scope === scope))}</div>
      <div id="lb-board"></div>`,
    content,
  );
  // This element exists only after the render above, so it cannot be looked up earlier.
  const board = $('lb-board');
  if (board) TABS.find(tab => tab.scope === scope)?.show(board);
  // The screen is often shown only after this.
  requestAnimationFrame(() =>
    content.querySelector('.active')?.scrollIntoView({ block: 'nearest', inline: 'center' }),
  );
}

const tabButton = ({ scope, label }: Tab, isCurrent: boolean) => html`
  <button type="button" class="mode-tab ${isCurrent ? 'active' : ''}" aria-current=${isCurrent}
    @click=${() => renderLeaderboard(scope)}>${label}</button>`;

async function showPlayers(board: HTMLElement, isWeekly: boolean): Promise<void> {
  const fill = awaitContent(board, boardNote('⏳ Loading...'));
  try {
    const answer = await readSync<LeaderboardAnswer>({
      action: 'leaderboard',
      secret: APP_SECRET_VAL,
      ...(isWeekly && { scope: 'weekly' }),
    });
    // An answer that is missing or not ok becomes an empty list and reads as "No players yet"; a
    // request that throws gets the offline note.
    const rows = (answer?.ok && answer.leaderboard) || [];
    fill(
      rows.length > 0
        ? html`<ol class="board podium">${rows.map((row, i) => playerRow(row, i, isWeekly))}</ol>`
        : boardNote('No players yet — be the first!'),
    );
  } catch {
    fill(boardNote('⚡ Offline — leaderboard unavailable'));
  }
}

function playerRow(row: LeaderboardRow, index: number, isWeekly: boolean) {
  const rank = getRankFor(row.totalCorrect);
  const faction = factionById(row.faction);
  // Case does not matter, so "Mira" matches "MIRA". The check for an empty name keeps a player
  // without a name from owning every nameless row.
  const isOwn = !!row.name && row.name.toLowerCase() === state.name.toLowerCase();
  return boardRow({
    place: medalOrNumber(index),
    name: html`${flag(row.country)} ${row.name}
      ${faction && html`<span style="color:${faction.color}">${faction.emoji}</span>`}
      ${isOwn ? html`<em class="badge">YOU</em>` : nothing}`,
    line: [`${rank.icon} ${rank.name}`, `${row.dailyStreak || 0}🔥`],
    more: achievementIcons(row.achievements),
    score: (isWeekly ? row.weeklyXP : row.totalCorrect) || 0,
    unit: isWeekly ? 'this week' : 'correct',
    isOwn,
  });
}

/** A flag is written as its country's two letters in signs of their own. */
function flag(country: string | undefined) {
  // Only two capital letters pass, since the sum below holds for A to Z alone; "de" and "DEU" get
  // no flag.
  if (!country || !/^[A-Z]{2}$/.test(country)) return nothing;
  // The letter's distance from A (65) is added to the first regional indicator sign, 0x1f1e6. For
  // "DE", D is 3 and E is 4, which gives 0x1f1e9 and 0x1f1ea.
  const signs = [...country].map(letter => letter.charCodeAt(0) - 65 + 0x1f1e6);
  return html`<span title=${country}>${String.fromCodePoint(...signs)}</span>`;
}

function achievementIcons(ids: string[] = []) {
  // The cut comes before the lookup, so an id that the table does not know still uses up one of
  // the five places, and fewer icons appear.
  const shown = ids
    .slice(0, MOST_ICONS)
    .flatMap(id => ACHIEVEMENTS.find(achievement => achievement.id === id) ?? []);
  if (shown.length === 0) return nothing;
  return html`<span class="icons">${shown.map(
    ({ icon, name }) => html`<span title=${name}>${icon}</span>`,
  )}</span>`;
}
