/*
 * Handles the welcome screen: name and gender, and the ways in as a ruler, as a teacher, with
 * Google or as a guest. Each start writes what was entered into the shared `state`, makes sure
 * there is a player code, and saves. A ruler without a grade is sent to choose one, while a
 * teacher gets a grade here and goes straight on. Where Google sign-in can't start, a dialog says
 * why and leads a guest back through the ordinary start button.
 */
import { html } from 'lit-html';
import { becomeTeacher } from '../../../online/classroom/teacher-screen';
import { findGoogleSignIn } from '../../../platform/google-sign-in';
import { isPhoneApp } from '../../../platform/phone-plugin';
import { initTableMastery } from '../../../practice/skill/fact-mastery';
import { $ } from '../../../shared/element';
import { readStored, removeStored } from '../../../shared/stored';
import { renderAvatar } from '../../ground/hud/avatar';
import { showDispatch } from '../../ground/hud/toasts';
import { closeDialog, openDialog } from '../../ground/overlays/dialog';
import { showScreen } from '../../ground/screens/show-screen';
import { state } from '../../ground/state/player-state';
import { saveState } from '../../ground/state/save';
import { view } from '../../ground/view';
import { _showPlayerCodeIntro, ensurePlayerCode } from '../account/player-code';
import { countVisit, openWorldMap } from '../start/open-world-map';
import { renderWorldMap } from '../world-map/world-map';
import { showGradeScreen } from './grade-screen';

const nameField = () => $<HTMLInputElement>('name-input');

/** Shows what is known of the player, so that BEGIN never renames a known one. */
export function fillWelcomeScreen(): void {
  const field = nameField();
  if (field) field.value = state.name;
  markGender();
}

function markGender(): void {
  // Until a gender is chosen, the `m` button is shown as active. The class and `aria-pressed` are
  // set together, so what is seen and what is read aloud agree.
  for (const button of document.querySelectorAll<HTMLElement>('#gender-row .gender-btn')) {
    const chosen = button.dataset.gender === (state.gender || 'm');
    button.classList.toggle('active', chosen);
    button.setAttribute('aria-pressed', String(chosen));
  }
}

export function pickGender(event: MouseEvent): void {
  // The click may land on something inside a button, so the nearest button around it is looked up.
  // A click between the buttons finds none and changes nothing.
  const button = (event.target as Element).closest<HTMLElement>('.gender-btn');
  if (!button) return;
  state.gender = button.dataset.gender || 'm';
  markGender();
  renderAvatar();
}

/** BEGIN CONQUEST: a new player gets a code and chooses a grade, a known one goes on. */
export function startAsRuler(): void {
  // Browsers hold audio back until the user does something, and this press is such a moment.
  view.SoundEngine?.resume();
  state.name = nameField()?.value.trim() || 'Ruler';
  ensurePlayerCode();
  takeReferralCode();
  saveState();
  // A new player leaves here, with the grade screen handed over as the step after the code. The
  // map, the visit count, the ads and the greeting below are only for those who already have a
  // grade.
  if (!state.gradeSelected) {
    _showPlayerCodeIntro(showGradeScreen);
    return;
  }
  openWorldMap();
  countVisit();
  view.API?.initAdMob();
  showDispatch(`WELCOME TO THE EMPIRE, ${state.name.toUpperCase()}!`, '👑');
}

/**
 * Moves a waiting referral code from its own stored entry into the player's state. The entry is
 * removed so that a later start does not take it again. The caller saves afterwards, which is what
 * makes the moved code last.
 */
function takeReferralCode(): void {
  const code = readStored('zq_pending_ref');
  if (!code) return;
  state.pendingRef = code;
  removeStored('zq_pending_ref');
}

export function startAsTeacher(): void {
  view.SoundEngine?.resume();
  state.name = nameField()?.value.trim() || 'Teacher';
  // Teachers are not sent to the grade screen, so they get `Adult` here. A grade that was chosen
  // earlier is kept.
  if (!state.gradeSelected) {
    state.grade = 'Adult';
    state.gradeSelected = true;
  }
  // Without a code a teacher who logs out could never come back.
  ensurePlayerCode();
  becomeTeacher();
  initTableMastery();
  renderWorldMap();
  showScreen('teacher');
  countVisit();
  // Saving comes last, so that it takes in the name, the grade and whatever the steps above put
  // into the state.
  saveState();
}

/** True in an installed app that was built with a Google client. */
export const _isNativeGoogleAvailable = (): boolean => findGoogleSignIn() !== undefined;

export function signInWithGoogle(): void {
  view.SoundEngine?.resume();
  if (!_isNativeGoogleAvailable()) {
    explainSignIn();
    return;
  }
  showDispatch('SIGNING IN WITH GOOGLE...', '🔄');
  const started = view.API?.promptGoogleSignIn(() => showDispatch('SIGN-IN FAILED', '❌'));
  // Covers two cases: the call reports that it could not start, or there is no `view.API` and the
  // result is undefined. A sign-in that fails after starting gets the toast instead.
  if (!started) explainSignIn();
}

const WHY_NOT = {
  browser: {
    title: 'SIGN-IN IS APP-ONLY',
    reason: 'Google Sign-In runs inside the installed Calcarion app.',
    guest: 'In this browser preview you can play as a guest — your progress saves to this browser.',
  },
  app: {
    title: 'NO GOOGLE SIGN-IN HERE',
    reason: 'This copy of the app was made without Google Sign-In.',
    guest: 'You can play as a guest — your Player Code brings your progress to any device.',
  },
};

/**
 * `close` names `layer` before it is declared. That works because it runs only on a press, after
 * `openDialog` has returned.
 */
function explainSignIn(): void {
  const { title, reason, guest } = WHY_NOT[isPhoneApp() ? 'app' : 'browser'];
  const close = () => closeDialog(layer);
  const playAsGuest = () => {
    close();
    const field = nameField();
    // Only a blank field is filled, so a name already typed is kept.
    if (field && !field.value.trim()) field.value = 'Guest Ruler';
    // Presses the page's own button, so a guest takes the same path as anyone who starts by hand.
    $('start-btn')?.click();
  };
  const layer = openDialog(
    html`<div class="dialog" role="dialog" aria-labelledby="sign-in-title">
      <span class="emblem">🔐</span>
      <h1 id="sign-in-title">${title}</h1>
      <p>${reason}</p>
      <p>${guest}</p>
      <button class="tile gold" @click=${playAsGuest}>▶  CONTINUE AS GUEST</button>
      <button class="link" @click=${close}>DISMISS</button>
    </div>`,
    { dismiss: close },
  );
}
