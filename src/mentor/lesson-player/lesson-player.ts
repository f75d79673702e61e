/*
 * Leads the player through a lesson and tells the caller when it is over. Opening a lesson or
 * changing the step first sets the state of the module, then draws the page from it, and each
 * drawing starts the wait for that step's narration. Whatever leaves a step silences it first.
 * Finishing clears the state and calls back, while aborting clears it and calls nobody.
 */
import { html, nothing, render } from 'lit-html';
import { keyed } from 'lit-html/directives/keyed.js';
import { unsafeHTML } from 'lit-html/directives/unsafe-html.js';
import { $ } from '../../shared/element';
import { unbroken } from '../../shared/unbroken';
import { view } from '../../shell/ground/view';
import type { Lesson, LessonStep } from '../lessons/lesson';
import { TUTORIALS } from '../lessons/lesson-table';
import { _primeTTS, _speak } from '../speech/device-speech';
import { _narrateClip, _stopSpeech } from './lesson-narration';

/** Lets the sounds of the last step die away before the next voice starts. */
const NARRATE_AFTER_MS = 600;

/**
 * Keeps its value after the lesson; a null _tutorial is what says that none is open.
 */
let _mode = '';
let _step = 0;
let _tutorial: Lesson | null = null;
let _onDone: (() => void) | null = null;
/**
 * Set while a lesson is being finished, so that the callback cannot finish it a second time from
 * within.
 */
let _finishing = false;
let narrationStart: ReturnType<typeof setTimeout> | undefined;
/**
 * Only ever counts up, so two drawings do not share a key even when they show the same step.
 */
let drawings = 0;

const hasTutorial = (mode: string): boolean => Object.hasOwn(TUTORIALS, mode);

function show(mode: string, onDone?: () => void): void {
  _primeTTS();
  if (!hasTutorial(mode)) {
    onDone?.();
    return;
  }
  _mode = mode;
  _step = 0;
  _onDone = onDone ?? null;
  _tutorial = TUTORIALS[mode] as Lesson;
  // Has to come before the drawing, which starts the wait for the new narration; afterwards it
  // would cancel that very wait.
  silence();
  view.showScreen?.('tutorial');
  _renderScreen();
  view.Mentor?.show('teaching');
}

function silence(): void {
  clearTimeout(narrationStart);
  _stopSpeech();
}

function _go(step: number): void {
  // Steps before the first or beyond the last change nothing, nor does a call after the lesson has
  // ended.
  if (!_tutorial?.steps[step]) return;
  silence();
  _step = step;
  _renderScreen();
  // The pressed button is gone; whoever plays by keyboard goes on from the new one.
  focus('.tut-nav .gold');
}

/** What is taller than the view is read from its top. */
const focus = (selector: string): void =>
  $('screen-tutorial')?.querySelector<HTMLElement>(selector)?.focus({ preventScroll: true });

function _finish(): void {
  if (_finishing) return;
  _finishing = true;
  silence();
  removeMentor();
  hideHowTo();
  // Taken out and cleared before the call, so that a callback may open the next lesson with show
  // and not have its state wiped afterwards.
  const onDone = _onDone;
  _onDone = null;
  _tutorial = null;
  _step = 0;
  // An error that got out here would leave _finishing set, and the next attempt to finish would
  // return at once.
  try {
    onDone?.();
  } catch (error) {
    console.error('tutorial onDone:', error);
  }
  _finishing = false;
}

/** Leaves the lesson without a word to whoever opened it. */
function abort(): void {
  silence();
  removeMentor();
  _onDone = null;
  _tutorial = null;
  _step = 0;
  _finishing = false;
}

/** A card that only fades would still take the taps meant for the next screen. */
function removeMentor(): void {
  view.Mentor?.dismiss();
  $('mentor-popup')?.remove();
  $('mentor-intro-modal')?.remove();
}

function _renderScreen(): void {
  const screen = $('screen-tutorial');
  const step = _tutorial?.steps[_step];
  if (!screen || !_tutorial || !step) return;
  // A new key builds everything anew, so that the picture appears part by part again.
  render(keyed(++drawings, lessonPage(_tutorial, step)), screen);
  const picture = $('tut-visual-area');
  // Comes after the rendering, since a step's initFn is handed the picture area that the rendering
  // has just put in the page.
  if (picture) step.initFn?.(picture);

  clearTimeout(narrationStart);
  if (step.speech) {
    // Mode, step and text are handed over now and not read when the timer fires. Mode and step
    // name the clip: 'mixed' and 1 lead to mixed_1.mp3.
    narrationStart = setTimeout(_narrateClip, NARRATE_AFTER_MS, _mode, _step, step.speech);
  }
}

/** Emoji keep their colours, and the dark ones would be lost on the page: they get a light ground. */
const hasOwnColors = (icon: string): boolean => /\p{Emoji_Presentation}/u.test(icon);

/**
 * Steps count from 0 in the code and from 1 for the reader: _step 1 of three reads 'Step 2 of 3'
 * and lights the second mark. On the last step the gold button finishes instead of going on, so a
 * lesson of one step starts with START!.
 */
function lessonPage(lesson: Lesson, step: LessonStep) {
  const count = lesson.steps.length;
  const isLast = _step === count - 1;
  const title = lesson.title.toUpperCase();
  return html`
    <header class="tut-bar" data-keep-clear>
      <button class="round" aria-label="Close the lesson" @click=${_finish}>✕</button>
      <h1>${hasOwnColors(lesson.icon) ? html`<i>${lesson.icon}</i>` : lesson.icon} ${title}</h1>
    </header>
    <div class="tut-progress" role="img" aria-label="Step ${_step + 1} of ${count}">
      ${lesson.steps.map((_, i) => html`<i class=${i === _step ? 'on' : ''}></i>`)}
    </div>
    ${step.type === 'example' ? html`<b class="badge">${step.label?.toUpperCase()}</b>` : nothing}
    <div id="tut-visual-area" data-keep-clear>
      <div class="tut-picture">${unsafeHTML(step.visual())}</div>
    </div>
    <div class="tut-text" data-keep-clear>
      <p>${unbroken(step.text)}</p>
      ${step.tip ? html`<p class="tip">${unbroken(step.tip)}</p>` : nothing}
    </div>
    <footer class="tut-nav" data-keep-clear>
      ${_step > 0 ? html`<button class="tile" @click=${() => _go(_step - 1)}>← Back</button>` : html`<span></span>`}
      <button class="link" @click=${_finish}>Skip ⏭</button>
      <button class="tile gold" @click=${isLast ? _finish : () => _go(_step + 1)}>
        ${isLast ? 'START!' : 'Next →'}
      </button>
      <button class="tile how" @click=${showHowTo}>💡 How To</button>
    </footer>
    <div id="tut-howto-overlay" hidden @click=${hideOnBackdrop}>
      <section class="tut-howto" role="dialog" aria-labelledby="tut-howto-title">
        <h2 id="tut-howto-title">💡 HOW TO: ${title}</h2>
        <ol>${lesson.howTo.map(line => html`<li>${unbroken(line)}</li>`)}</ol>
        <button class="tile gold" @click=${closeHowTo}>Got it! ✓</button>
      </section>
    </div>`;
}

function showHowTo(): void {
  const panel = $('tut-howto-overlay');
  if (!panel) return;
  panel.hidden = false;
  focus('.tut-howto button');
}

function hideHowTo(): void {
  const panel = $('tut-howto-overlay');
  if (panel) panel.hidden = true;
}

/**
 * Closing by hand gives the focus back to the button that opened the panel. Finishing calls
 * hideHowTo alone, as the lesson is being left.
 */
function closeHowTo(): void {
  hideHowTo();
  focus('.how');
}

const hideOnBackdrop = (event: Event): void => {
  // The two are the same only for a tap on the backdrop itself; taps inside the panel arrive here
  // with another target.
  if (event.target === event.currentTarget) closeHowTo();
};

export const TutorialEngine = { show, hasTutorial, abort, speak: _speak };
