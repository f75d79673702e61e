/*
 * Fills the list of a class's students, either on the teacher's screen or in the leaderboard's
 * class tab. `loadClassRoster` chooses the place and the source; a reader then asks the server and
 * gives back either finished rows or a text that says why there are none, and the caller tells the
 * two apart by type. Both sources end in `boardRow`, but a roster row shows accuracy and a flag
 * where a classmate's shows grade and rank.
 */
import { html, nothing } from 'lit-html';
import type { RosterRow } from '../../../contract/classroom-messages';
import type { ClassListAnswer, ClassListRow, Refused } from '../../../contract/sync-messages';
import { APP_SECRET_VAL } from '../../platform/build-settings';
import { counted } from '../../shared/counted';
import { $ } from '../../shared/element';
import { tooManyText } from '../../shared/too-many';
import { getRankFor } from '../../shell/ground/standing/ranks';
import { state } from '../../shell/ground/state/player-state';
import { awaitContent } from '../boards/await-content';
import { boardNote, boardRow, medalOrNumber } from '../boards/board-row';
import { readSync } from '../boards/read-sync';
import { _classroomFetch } from './classroom-requests';

const NO_STUDENTS = 'No students yet — share your code!';

/**
 * A flag without an entry here reads as 'active' in `rosterRow`.
 */
const FLAGS: Record<string, string> = { needs_help: 'needs help', inactive: 'inactive' };

/**
 * Fills the teacher's roster, or the leaderboard's class tab (`lb`), which shows what
 * classmates may know of each other. So does the roster of a class that only its
 * teacher's device knows.
 */
export async function loadClassRoster(code: string, place: 'teacher' | 'lb'): Promise<void> {
  const target = $(place === 'teacher' ? 'class-roster' : 'lb-board');
  if (!target) return;
  const fill = awaitContent(target, place === 'lb' && boardNote('⏳ Loading roster...'));
  try {
    const rows =
      place === 'teacher' && state.classUid ? await readRoster() : await readClassmates(code);
    if (typeof rows === 'string') fill(boardNote(rows));
    else fill(rows.length > 0 ? studentList(rows, place) : boardNote(NO_STUDENTS));
  } catch {
    // An unreachable server makes `_classroomFetch` reject and ends here; a refusal is an answer
    // and goes through `noteFor`.
    fill(boardNote('⚡ Offline'));
  }
}

/** What stands in place of the students when the server names none. */
function noteFor(refused?: Refused): string {
  if (refused?.error === 'too_many') return tooManyText(refused.retry_after);
  // No answer at all, or an error not named here, reads the same as an empty class.
  return refused?.error === 'sign_in_required' ? 'Sign in again to see your class.' : NO_STUDENTS;
}

async function readRoster() {
  const answer = await _classroomFetch('class_roster', { class_uid: state.classUid }, 'GET');
  return answer?.ok ? (answer.roster ?? []).map(rosterRow) : noteFor(answer);
}

async function readClassmates(code: string) {
  const query = { action: 'class', code, secret: APP_SECRET_VAL };
  const answer = await readSync<ClassListAnswer>(query);
  if (!answer?.ok) return noteFor(answer);
  // Teachers go out before the rows are made, because `classmateRow` gives medals by index: with a
  // teacher at the top of the answer, the first student still gets index 0. The order itself is
  // the server's.
  return (answer.class ?? []).filter(row => !row.isTeacher).map(classmateRow);
}

const studentList = (rows: unknown[], place: 'teacher' | 'lb') => html`
  <h2>${counted(rows.length, 'STUDENT', 'STUDENTS')} IN CLASS</h2>
  <ol class="board ${place === 'lb' ? 'podium' : ''}">${rows}</ol>`;

/**
 * The number is the position in the answer, so students with equal points still get different
 * ones.
 */
const rosterRow = (student: RosterRow, index: number) =>
  boardRow({
    place: `#${index + 1}`,
    name: html`${student.safeDisplayName || 'Young Ruler'}
      ${student.status === 'pending' ? html`<em class="badge">PENDING</em>` : nothing}`,
    line: [
      `${student.totalCorrect} solved`,
      `${Math.round(student.accuracy)}% acc`,
      `${student.streak}🔥`,
      html`<em class=${student.flag}>${FLAGS[student.flag] ?? 'active'}</em>`,
    ],
    score: student.weeklyPoints,
    unit: 'this week',
  });

function classmateRow(student: ClassListRow, index: number) {
  const rank = getRankFor(student.totalCorrect);
  return boardRow({
    place: medalOrNumber(index),
    name: student.name,
    line: [
      `Grade ${student.grade}`,
      `${rank.icon} ${rank.name}`,
      `${student.dailyStreak}🔥 streak`,
    ],
    score: student.weeklyXP,
    unit: 'this week',
  });
}
