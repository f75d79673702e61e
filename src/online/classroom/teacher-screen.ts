/*
 * Draws the screen where a teacher sees the class code, the weekly goal, the statistics and the
 * students. `drawTeacherHQ` comes first and lays out the cards from `state` with loading notes in
 * them; `loadClass` then makes sure there is a class and has the cards filled. An empty
 * `state.classUid` means that the server has not confirmed the class, so each load tries to create
 * it again.
 */
import { html, render } from 'lit-html';
import { live } from 'lit-html/directives/live.js';
import { counted } from '../../shared/counted';
import { $ } from '../../shared/element';
import { showDispatch } from '../../shell/ground/hud/toasts';
import { showScreen } from '../../shell/ground/screens/show-screen';
import { state } from '../../shell/ground/state/player-state';
import { saveState } from '../../shell/ground/state/save';
import { view } from '../../shell/ground/view';
import { boardNote } from '../boards/board-row';
import { updateClassButtons } from './class-buttons';
import { _genClassCode, copyClassCode, shareClassCode } from './class-code';
import { dashboardNote, loadClassDashboard } from './class-dashboard';
import { loadClassRoster } from './class-list';
import { _classroomFetch } from './classroom-requests';

const LARGEST_GOAL = 500;

/** Makes the player a teacher with a class of their own. */
export async function becomeTeacher(): Promise<void> {
  // Stored before any request, so that being a teacher does not depend on the server's answer.
  state.isTeacher = true;
  saveState();
  updateClassButtons();
  showScreen('teacher');
  drawTeacherHQ();
  await loadClass();
}

export function renderTeacherHQ(): void {
  drawTeacherHQ();
  void loadClass();
}

/** A class that was made without a connection becomes the server's as soon as it answers. */
async function loadClass(): Promise<void> {
  // This must finish first: it settles the uid and code that both loads use, and its redraw puts
  // the loading notes back.
  if (!state.classUid) await makeClass();
  loadClassRoster(state.teacherCode, 'teacher');
  if (state.classUid) loadClassDashboard();
  else fillCard('class-dashboard', dashboardNote('⚡ Offline — try again later.'));
}

/** Without the server, the class gets a code of the device's making. */
async function makeClass(): Promise<void> {
  if (state.teacherCode) {
    // Students may have this code already. The server keeps it if it knows it from the save.
    saveState();
    // The save has to arrive before `create_class`, or the server could not know the code from it.
    // Whether it did is not checked; offline, the request below fails too and the code stays.
    await view.DB?.flush();
  }
  const request = _classroomFetch('create_class', {
    name: state.name ? `${state.name}'s Class` : 'My Math Class',
    grade_level: state.grade,
  });
  const answer = await request.catch(() => undefined);
  if (answer?.ok && answer.class) {
    state.classUid = answer.class.classUid;
    state.teacherCode = answer.class.joinCode;
  } else if (state.teacherCode) {
    // The code that students may already have is kept, and nothing has changed that needs saving
    // or drawing.
    return;
  } else {
    state.teacherCode = _genClassCode();
  }
  saveState();
  drawTeacherHQ();
}

function drawTeacherHQ(): void {
  const content = $('teacher-content');
  if (!content) return;
  render(
    html`${codeCard()}${goalCard()}
      <section id="class-dashboard" class="panel"></section>
      <section id="class-roster" class="panel"></section>
      <footer><button type="button" class="tile" @click=${loadClass}>🔄 REFRESH</button></footer>`,
    content,
  );
  // The sections exist only after the render above. It does not touch what was rendered into them
  // before, so a redraw has to replace their old contents here.
  fillCard('class-dashboard', dashboardNote('⏳ Loading class stats...'));
  fillCard('class-roster', boardNote('⏳ Loading roster...'));
}

function fillCard(id: string, text: unknown): void {
  const card = $(id);
  if (card) render(text, card);
}

const codeCard = () => html`
  <section class="class-code" data-keep-clear>
    <h2>🎓 YOUR CLASS CODE</h2>
    <b class="code">${state.teacherCode || '—'}</b>
    <p>Share this with your students to join your class.</p>
    <div class="pair">
      <button type="button" class="tile gold" @click=${shareClassCode}>📣 SHARE CODE</button>
      <button type="button" class="tile" @click=${copyClassCode}>📋 COPY</button>
    </div>
  </section>`;

/**
 * `live` compares the goal with what stands in the field, not with the last value drawn. If 500 is
 * the goal and 900 is typed, the goal stays 500, and without `live` the field would go on showing
 * 900.
 */
function goalCard() {
  const goal = state.classWeeklyGoal ?? 0;
  return html`
    <form class="panel class-goal" novalidate @submit=${saveTypedGoal}>
      <h2>🎯 WEEKLY GOAL</h2>
      <small>Set a class-wide weekly target.</small>
      <label>Each student solves
        <input id="class-goal-input" class="field" type="number" min="0" max=${LARGEST_GOAL}
          inputmode="numeric" .value=${live(String(goal))}>
        <span>problems /&nbsp;week.</span></label>
      <button class="tile">💾 SET WEEKLY GOAL</button>
      <p>Current goal: <b>${
        goal > 0
          ? `${counted(goal, 'problem')} / week / student`
          : 'No goal set — students play freely.'
      }</b></p>
    </form>`;
}

function saveTypedGoal(event: Event): void {
  event.preventDefault();
  saveClassWeeklyGoal();
}

export function saveClassWeeklyGoal(): void {
  // An empty field gives 0, which clears the goal. The form has `novalidate`, so the limits are
  // kept here: -5 becomes 0 and 900 becomes 500.
  const typed = Number.parseInt($<HTMLInputElement>('class-goal-input')?.value ?? '', 10) || 0;
  const goal = Math.min(LARGEST_GOAL, Math.max(0, typed));
  state.classWeeklyGoal = goal;
  saveState();
  const request = { class_uid: state.classUid, weekly_goal: goal };
  _classroomFetch('update_class', request).catch(() => {
    // The goal stands on this device, where the teacher sees it.
  });
  showDispatch(
    goal > 0
      ? `🎯 WEEKLY GOAL SET: ${counted(goal, 'problem')} per student`
      : '🎯 WEEKLY GOAL CLEARED',
    '🎯',
  );
  renderTeacherHQ();
}
