/*
 * Connects the fixed controls of the page to the functions that answer them. TAPS maps an element
 * id to its click handler, and bindControls walks through that table, then adds the listeners that
 * need more than a plain click. Handlers that open a screen mostly draw it first and show it
 * afterwards. The shop also remembers in the shared run state where its back button leads.
 */
import {
  leaveEmpire,
  renderEmpire,
  toggleEmpirePalette,
} from '../../../empire/screen/empire-screen';
import { cancelEmpirePlacement } from '../../../empire/screen/placement';
import { renderLeaderboard } from '../../../online/boards/leaderboard-screen';
import { openClassJoin } from '../../../online/classroom/join-class';
import { renderTeacherHQ } from '../../../online/classroom/teacher-screen';
import { showWisdom } from '../../../practice/lessons/wisdom-screen';
import { startRoyalDecree } from '../../../practice/modes/daily-decree';
import { submitGraphingAnswer } from '../../../practice/modes/graphing-answer';
import { letSageStand } from '../../../practice/play/customer';
import { watchGameScreen } from '../../../practice/play/free-room';
import { bindKeypad } from '../../../practice/play/keypad';
import { renderBattlePass } from '../../../rewards/battle-pass/battle-pass';
import { renderShop } from '../../../rewards/shop/shop-screen';
import { $ } from '../../../shared/element';
import { pressOnce } from '../../../shared/tap-shield';
import { getActiveScreen, showScreen } from '../../ground/screens/show-screen';
import { state } from '../../ground/state/player-state';
import { run } from '../../ground/state/run-variables';
import { view } from '../../ground/view';
import { performRestore, tidyTypedCode } from '../account/restore';
import { leaveGameScreen } from '../navigation/back-button';
import { confirmGrade, pickGrade } from '../onboarding/grade-screen';
import { bindQuizKeys, startPlacementQuiz } from '../onboarding/placement-quiz';
import {
  fillWelcomeScreen,
  pickGender,
  signInWithGoogle,
  startAsRuler,
  startAsTeacher,
} from '../onboarding/welcome-screen';
import { showSettings } from '../settings/settings';
import { forceUpdate } from '../update/live-update';

/**
 * Returns a handler instead of showing the screen at once, so a table entry can name its target
 * directly.
 */
const show = (screen: string) => () => showScreen(screen);

/** What a tap on each control of the page does. */
const TAPS: Record<string, (event: MouseEvent) => void> = {
  'start-btn': startAsRuler,
  'gender-row': pickGender,
  'google-btn': signInWithGoogle,
  'teacher-welcome-btn': startAsTeacher,
  'grade-grid': pickGrade,
  'grade-confirm-btn': confirmGrade,
  'quiz-btn': startPlacementQuiz,

  'bp-btn-wm': () => {
    renderBattlePass();
    showScreen('battlepass');
  },
  'teacher-btn-wm': () => {
    renderTeacherHQ();
    showScreen('teacher');
  },
  'class-btn-wm': () => {
    // The scope is stored as well as passed on, so the shared run state agrees with the board that
    // is drawn.
    run._lbScope = 'class';
    renderLeaderboard('class');
    showScreen('leaderboard');
  },
  'join-class-btn-wm': openClassJoin,
  'decree-btn': () => {
    // Browsers hold sound back until the player does something, and this tap counts as that.
    view.SoundEngine?.resume();
    startRoyalDecree();
  },
  'empire-btn-wm': () => {
    // An empty stage makes the city start with a fresh view of itself.
    $('empire-stage')?.replaceChildren();
    // The screen is shown before the city is drawn, because the check below depends on which
    // screen became active.
    showScreen('empire');
    // The 3D city can take its place, on a page of its own.
    if (getActiveScreen() === 'empire') renderEmpire();
  },

  'game-back': leaveGameScreen,
  'open-shop-btn': () => {
    // Read again by 'shop-back', which returns the player to this screen.
    run.shopCaller = 'game';
    renderShop();
    showScreen('shop');
  },
  'graphing-choices': event => {
    // One listener on the container serves all choices. A tap may land on an element inside a
    // button, so closest climbs up to it; a tap between the buttons finds none and submits
    // nothing. The button's text is itself the answer.
    const choice = (event.target as Element).closest('button')?.textContent;
    if (choice) submitGraphingAnswer(choice);
  },
  'advisor-box': () => {
    letSageStand(false);
    showWisdom(state.currentMode);
  },

  'empire-back': leaveEmpire,
  'empire-build-btn': toggleEmpirePalette,
  'empire-place-cancel': cancelEmpirePlacement,

  'shop-back': () => showScreen(run.shopCaller),
  'wisdom-back': show('game'),
  'bp-back': show('worldmap'),
  'teacher-back': show('worldmap'),
  'stats-back': show('worldmap'),
  'lb-back': show('worldmap'),
  'force-update-btn': forceUpdate,
};

/** Connects the page's controls, once. A screen that the page lacks is left out. */
export function bindControls(): void {
  // Comes before the loop, so that a control it may put into the page is there to be found.
  fillWelcomeScreen();
  // A second run would double the listeners made from new functions further down, such as those
  // for the Enter key.
  for (const [id, action] of Object.entries(TAPS)) $(id)?.addEventListener('click', action);
  document.querySelector('.ruv-topbar-icon')?.addEventListener('click', event => {
    event.preventDefault();
    showSettings();
  });
  // Clicks the button rather than calling startAsRuler, so Enter takes the same way as a tap.
  onEnter('name-input', () => $('start-btn')?.click());
  onEnter('restore-code-input', performRestore);
  $('restore-code-input')?.addEventListener('input', tidyTypedCode);
  bindKeypad();
  watchGameScreen();
  bindQuizKeys();
  pressOnce();
}

function onEnter(fieldId: string, action: () => void): void {
  $(fieldId)?.addEventListener('keydown', event => {
    if (event.key !== 'Enter') return;
    // The same key would also press the button that gets the focus next.
    event.preventDefault();
    action();
  });
}
