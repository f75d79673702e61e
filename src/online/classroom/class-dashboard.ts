/*
 * Fetches the figures of a teacher's class and draws them into the dashboard card. The card is
 * marked as waiting first, and the answer is then written through the pen that awaitContent gave,
 * so a slower, older answer cannot replace a newer one. Every outcome ends in that same pen: the
 * figures, a note that there is no data, or a note about being offline.
 */
import { html, nothing } from 'lit-html';
import type { ClassDashboard } from '../../../contract/classroom-messages';
import { WORLDS } from '../../practice/curriculum/worlds';
import { nounFor } from '../../shared/counted';
import { $ } from '../../shared/element';
import { state } from '../../shell/ground/state/player-state';
import { awaitContent } from '../boards/await-content';
import { _classroomFetch } from './classroom-requests';

const MOST_IMPROVED_SHOWN = 3;
const MOST_IN_NEED_SHOWN = 4;

/** What the dashboard's card says while, or because, it has no numbers. */
export const dashboardNote = (text: string) => html`<h2>📊 CLASS DASHBOARD</h2><p>${text}</p>`;

/** Fills the dashboard's card. Only a class that the server has made has one. */
export async function loadClassDashboard(): Promise<void> {
  const card = $('class-dashboard');
  if (!card || !state.classUid) return;
  // No loading text is passed, so a card that already has figures keeps them on view during a
  // reload.
  const fill = awaitContent(card);
  try {
    const request = { class_uid: state.classUid };
    const answer = await _classroomFetch('class_dashboard', request, 'GET');
    // An answer that is not ok, or that carries no dashboard, leads to the note about inviting
    // students, not to the offline one.
    const dashboard = answer?.ok && answer.dashboard;
    fill(
      dashboard
        ? numbers(dashboard)
        : dashboardNote('No data yet — invite students to start tracking.'),
    );
  } catch {
    fill(dashboardNote('⚡ Offline — try again later.'));
  }
}

function numbers(dashboard: ClassDashboard) {
  const { hardestTopic } = dashboard;
  // Both lists may be absent and then count as empty. The four figures have no such fallback and
  // must be in the answer.
  const improved = dashboard.mostImproved ?? [];
  const inNeed = dashboard.needsHelp ?? [];
  return html`
    <h2>📊 CLASS DASHBOARD</h2>
    <div class="figures">
      <div><b>${dashboard.totalStudents}</b> ${nounFor(dashboard.totalStudents, 'STUDENT', 'STUDENTS')}</div>
      <div><b>${dashboard.activeThisWeek}</b> ACTIVE THIS WEEK</div>
      <div><b>${dashboard.problemsSolved.toLocaleString()}</b> TOTAL SOLVED</div>
      <div><b>${dashboard.averageAccuracy}%</b> AVG ACCURACY</div>
    </div>
    ${hardestTopic ? html`<p>📚 · Hardest: <b>${topicName(hardestTopic)}</b></p>` : nothing}
    <div class="notes">
      ${list(
        '🌟 MOST IMPROVED',
        improved.slice(0, MOST_IMPROVED_SHOWN).map(({ name, score }) => `• ${name} +${score} pts`),
      )}
      ${list(
        '🆘 NEEDS A NUDGE',
        inNeed
          .slice(0, MOST_IN_NEED_SHOWN)
          .map(
            ({ name, reason }) =>
              `• ${name} ${reason === 'inactive' ? 'inactive 7+ days' : 'accuracy below 60%'}`,
          ),
      )}
    </div>`;
}

/**
 * An empty list leaves out its title too, so no heading stands over nothing.
 */
const list = (title: string, lines: string[]) =>
  lines.length === 0
    ? nothing
    : html`<div><h3>${title}</h3><ul>${lines.map(line => html`<li>${line}</li>`)}</ul></div>`;

/** The server knows a topic by its id; teachers know the words on the game's tabs. */
const topicName = (id: string): string =>
  WORLDS.flatMap(world => world.modes).find(mode => mode.id === id)?.label ?? id;
