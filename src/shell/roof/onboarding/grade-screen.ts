import { initTableMastery } from '../../../practice/skill/fact-mastery';
import { $ } from '../../../shared/element';
import { readStored, writeStored } from '../../../shared/stored';
import { showDispatch } from '../../ground/hud/toasts';
import { takeTurn } from '../../ground/overlays/turns';
import { showScreen } from '../../ground/screens/show-screen';
import { gradeRow } from '../../ground/standing/grades';
import { keepMentor } from '../../ground/state/keep-mentor';
import { state } from '../../ground/state/player-state';
import { saveState } from '../../ground/state/save';
import { view } from '../../ground/view';
import { attempt } from '../start/attempt';
import { countVisit } from '../start/open-world-map';
import { renderWorldMap } from '../world-map/world-map';

const confirmButton = () => $<HTMLButtonElement>('grade-confirm-btn');

export function showGradeScreen(): void {
  markGrade(null);
  showScreen('grade');
}

export function pickGrade(event: MouseEvent): void {
  const grade = (event.target as Element).closest<HTMLElement>('.grade-btn')?.dataset.grade;
  if (grade) selectGrade(grade);
}

/** Marks a grade on the grade screen; the player still confirms it. */
export function selectGrade(grade: string): void {
  const grid = $('grade-grid');
  if (grid) grid.dataset.selected = grade;
  markGrade(grade);
}

function markGrade(grade: string | null): void {
  for (const button of document.querySelectorAll<HTMLElement>('#grade-grid .grade-btn')) {
    const chosen = button.dataset.grade === grade;
    button.classList.toggle('active', chosen);
    button.setAttribute('aria-pressed', String(chosen));
  }
  const confirm = confirmButton();
  if (confirm) confirm.disabled = grade === null;
}

/** Sets where the player stands in the curriculum. The count of right answers, and so the avatar, stays. */
export function applyGradeCurriculum(grade: string): void {
  state.currentPhase = 0;
  state.gradeSelected = true;
  startInWorldOf(grade);
  setGrade(grade);
}

export function startInWorldOf(grade: string): void {
  const { startWorld, startMode } = gradeRow(grade);
  state.currentWorld = startWorld;
  state.currentMode = startMode;
}

/** A grade opens the worlds that its pupils have outgrown; Adult opens everything. */
export function setGrade(grade: string): void {
  state.grade = grade;
  state.gradeChoices += 1;
  state.adultMode = gradeRow(grade).unlockAll ?? false;
  state.gradeWorldUnlock = gradeRow(grade).minCorrect;
}

/** ENTER THE EMPIRE. A step that fails never keeps the player on the grade screen. */
export function confirmGrade(): void {
  const grade = $('grade-grid')?.dataset.selected || '4';
  attempt(() => view.SoundEngine?.resume(), '[grade] sound:');
  writeStored('zq_onboarded', '1');
  writeStored('zq_last_grade', grade);
  attempt(() => applyGradeCurriculum(grade), '[grade] applyGradeCurriculum:');
  attempt(initTableMastery, '[grade] initTableMastery:');
  attempt(saveState, '[grade] saveState:');
  attempt(renderWorldMap, '[grade] renderWorldMap:');
  showScreen('worldmap');
  attempt(countVisit, '[grade] countVisit:');
  attempt(() => view.API?.initAdMob(), '[grade] ads:');
  attempt(() => view.Notify?.scheduleDailyReturn(state.dailyStreak || 0), '[grade] reminders:');
  attempt(chooseMentor, '[grade] mentor:');
}

function chooseMentor(): void {
  const { Mentor } = view;
  if (!Mentor || readStored('zq_mentor')) {
    keepMentor();
    greetNewRuler();
    return;
  }
  Mentor.showIntro(id => {
    if (id) view.Mentor?.select(id);
    saveState();
    greetNewRuler();
  });
}

function greetNewRuler(): void {
  const name = (state.name || 'Ruler').toUpperCase();
  const greeting = `YOUR EMPIRE AWAITS, ${name}! GRADE ${state.grade} UNLOCKED!`;
  // Today's bonus is on its way, and goes first.
  takeTurn('greeting', () => showDispatch(greeting, '👑'), 700);
  takeTurn('greeting', () => view.Mentor?.show('welcome'), 2500);
}
