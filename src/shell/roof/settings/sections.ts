/*
 * Builds the settings sheet as lit-html templates, one function for each section, from the current
 * state, the engines in `view` and browser storage. Nothing is kept here: a press calls a handler,
 * which changes the value, and the sheet shows it when these functions run again. The small
 * helpers at the top give switches, choices and volume rows one common form. Some parts are also
 * changed from outside the templates, which is why certain texts and values are set as properties.
 */
import { html, nothing, type TemplateResult } from 'lit-html';
import { live } from 'lit-html/directives/live.js';
import {
  openParentDashboard,
  openParentLink,
  unlinkParent,
} from '../../../online/parent-view/parent-view';
import { STORE_WEB_URL } from '../../../platform/build-settings';
import { openOutside } from '../../../platform/outside-link';
import { readStored } from '../../../shared/stored';
import { GRADE_IDS } from '../../ground/standing/grades';
import { state } from '../../ground/state/player-state';
import { view } from '../../ground/view';
import { confirmDeleteAccount } from '../account/deletion';
import { logoutPlayer } from '../account/logout';
import { toggle3DEmpire } from '../navigation/world3d-bridge';
import {
  copyPlayerCode,
  isNarrationOn,
  openPrivacyPolicy,
  saveSettingsGender,
  saveSettingsGrade,
  saveSettingsName,
  settingsMusicVolume,
  settingsSetVolume,
  settingsToggleHard,
  settingsToggleLessonVoice,
  settingsToggleMusic,
  settingsToggleSound,
  toggleMentorMute,
} from './changes';
import { openFeedback } from './feedback';

/** The whole sheet, in the order in which the player reads it. */
export const settingsSections = (): TemplateResult => html`
  ${nameSection()} ${genderSection()} ${empireSection()} ${soundSection()} ${musicSection()}
  ${difficultySection()} ${gradeSection()} ${mentorSection()} ${codeSection()} ${feedbackSection()}
  ${shareSection()} ${parentSection()} ${switchPlayerSection()} ${privacySection()}
  <footer>Calcarion v${view.APP_VERSION} · Build 2026-05-23</footer>`;

// The mentor's cards rewrite their title in place, so titles are set as a whole.
const section = (title: string, content: TemplateResult, explanation?: string) => html`
  <section>
    <h2 class="stat-section-title" .textContent=${title}></h2>
    ${explanation ? html`<small>${explanation}</small>` : nothing} ${content}
  </section>`;

/**
 * One flag sets both the class and `aria-pressed`, so the look and the announced state can't
 * differ. The text describes the present state, so the caller has to pick it by the same flag.
 */
const switchRow = (on: boolean, text: string, toggle: () => void) => html`
  <button class="switch ${on ? 'on' : ''}" aria-pressed=${on} @click=${toggle}>${text}</button>`;

/**
 * For groups in which one choice holds. The button does not mark itself; the mark moves when the
 * section is drawn again with the new value.
 */
const choiceButton = (chosen: boolean, text: string, choose: () => void) => html`
  <button class=${chosen ? 'active' : ''} aria-pressed=${chosen} @click=${choose}>${text}</button>`;

/**
 * Takes the volume as a share from 0 to 1 and shows it as a percentage: 0.3 becomes 30. The
 * handler gets the slider's text on the 0 to 100 scale and has to divide again. `live` compares
 * with the slider's real position, which the player may have moved since the last draw. The
 * readout's text is set as a property because `showVolume` overwrites it directly, which would
 * destroy the markers lit keeps around a normal text binding.
 */
const volumeRow = (id: string, name: string, share: number, set: (value: string) => void) => {
  const percent = Math.round(share * 100);
  return html`
    <label class="vol" style="--v:${percent}%">🔉 VOL
      <input type="range" min="0" max="100" aria-label=${name} .value=${live(String(percent))}
        @input=${(event: Event) => set((event.target as HTMLInputElement).value)}>
      <output id=${id} .textContent=${`${percent}%`}></output>
    </label>`;
};

/**
 * A form, so that Enter in the field saves just as the button does. `live` compares with what the
 * field really holds, so a name that was typed but not saved gives way to the stored one when the
 * section is drawn again.
 */
const nameSection = () =>
  section(
    'RULER NAME',
    html`<form class="join" @submit=${saveTypedName}>
      <input class="field" id="settings-name" maxlength="20" aria-label="Ruler name"
        autocomplete="off" .value=${live(state.name)}>
      <button class="tile gold">SAVE</button>
    </form>`,
  );

function saveTypedName(event: Event): void {
  // Without this the browser would submit the form and load the page anew.
  event.preventDefault();
  saveSettingsName();
}

/**
 * Everything but `f` counts as BOY, including a gender that was never set. This matches the
 * default on the welcome screen.
 */
const genderSection = () =>
  section(
    'AVATAR GENDER',
    html`<div class="choice">
      ${choiceButton(state.gender !== 'f', '👦 BOY', () => saveSettingsGender('m'))}
      ${choiceButton(state.gender === 'f', '👧 GIRL', () => saveSettingsGender('f'))}
    </div>`,
  );

function empireSection() {
  // Only a stored `1` means on, so the 3D empire is off until it is chosen. Lesson narration works
  // the other way round and starts switched on.
  const on = readStored('zq_empire3d') === '1';
  // The switch relabels itself, classes included.
  return section(
    '3D EMPIRE (BETA)',
    html`<button data-steps class="btn ${on ? 'btn-emerald' : 'btn-glass'} fullw"
      .textContent=${`🏰 3D EMPIRE: ${on ? 'ON' : 'OFF'}`}
      @click=${(event: Event) => toggle3DEmpire(event.currentTarget as HTMLElement)}></button>`,
    'Step into the new fully-3D empire — detailed buildings, villagers and a living landscape. Experimental; your math progress is safe.',
  );
}

function soundSection() {
  // Without a sound engine the section shows sound as on, at 100%. The comparison with `true`
  // turns the undefined of a missing engine into a plain false.
  const muted = view.SoundEngine?.isMuted() === true;
  const narrated = isNarrationOn();
  return section(
    'SOUND & VOICE',
    html`
      ${switchRow(!muted, muted ? '🔇 SOUND OFF — TAP TO ENABLE' : '🔊 SOUND ON — TAP TO MUTE', settingsToggleSound)}
      ${volumeRow('vol-display', 'Sound volume', view.SoundEngine?.getVolume() ?? 1, settingsSetVolume)}
      ${switchRow(narrated, narrated ? '🎙 LESSON NARRATION ON — TAP TO MUTE' : '🔕 LESSON NARRATION OFF — TAP TO ENABLE', settingsToggleLessonVoice)}`,
  );
}

function musicSection() {
  // A missing music engine shows as off, at 30%; its switch and slider then change nothing.
  const on = view.MusicEngine?.isEnabled() === true;
  return section(
    '🎵 BACKGROUND MUSIC',
    html`
      ${switchRow(on, on ? '🎵 MUSIC ON — TAP TO MUTE' : '🔕 MUSIC OFF — TAP TO ENABLE', settingsToggleMusic)}
      ${volumeRow('music-vol-display', 'Music volume', view.MusicEngine?.getVolume() ?? 0.3, settingsMusicVolume)}`,
    'Lo-fi focus music — helps concentration during math',
  );
}

/**
 * Unlike the other switches, this one names a mode in both positions: off means adaptive, not that
 * something is disabled.
 */
const difficultySection = () =>
  section(
    'DIFFICULTY',
    html`<button class="switch hard ${state.hardMode ? 'on' : ''}" aria-pressed=${state.hardMode}
      @click=${settingsToggleHard}>${state.hardMode ? '🔥 HARD MODE ON — TAP FOR ADAPTIVE' : '🌱 ADAPTIVE MODE — TAP FOR HARD'}</button>`,
  );

/**
 * The title carries the current grade, so it changes together with the marked button once a choice
 * has been saved and the sheet is drawn again.
 */
const gradeSection = () =>
  section(
    `CHANGE GRADE (Current: Grade ${state.grade})`,
    html`<div class="grades">
      ${GRADE_IDS.map(grade => choiceButton(grade === state.grade, grade, () => saveSettingsGrade(grade)))}
    </div>`,
  );

/**
 * Until a mentor is available, the title falls back to a fixed name and emoji. The selector
 * element has no bindings inside it, so lit leaves alone whatever other code puts there. The
 * button is pressed when the mentor is hidden, and its text gives the present state, not what a
 * press will do.
 */
function mentorSection() {
  const { name, emoji } = view.Mentor?.getSelected() ?? { name: 'Sofia', emoji: '🌟' };
  const hidden = view.Mentor?.isMuted() === true;
  return section(
    `🧙 YOUR MENTOR — ${name.toUpperCase()} ${emoji}`,
    html`
      <div id="mentor-selector"></div>
      <div class="row">
        <span>Hide mentor messages during play
          <small>Mentor stays in Settings but won't pop up.</small></span>
        <button class="tile ${hidden ? 'leaf' : ''}" id="mentor-mute-toggle" aria-pressed=${hidden}
          @click=${toggleMentorMute}>${hidden ? 'HIDDEN' : 'SHOW'}</button>
      </div>`,
  );
}

function codeSection() {
  const code = state.playerCode || 'None yet';
  return section(
    '🔑 YOUR PLAYER CODE',
    html`
      <b class="code">${code}</b>
      <small>Write this down — enter it on any device to restore your progress.</small>
      <button class="tile" @click=${() => copyPlayerCode(code)}>📋 COPY CODE</button>`,
  );
}

/**
 * The type passed here picks the sheet's wording, is the key for an unsent draft and is sent with
 * the message. Only `bug` opens the report form.
 */
const feedbackSection = () =>
  section(
    '💬 REPORT A BUG · SUGGEST A FEATURE',
    html`<div class="pair">
      <button class="tile brick" @click=${() => openFeedback('bug')}>🐛 BUG REPORT</button>
      <button class="tile" @click=${() => openFeedback('suggestion')}>💡 SUGGESTION</button>
    </div>`,
  );

/**
 * Without `view.Social` the share button does nothing, while the rating link does not depend on
 * it.
 */
const shareSection = () =>
  section(
    '📣 SHARE & SUPPORT',
    html`<div class="pair">
      <button class="tile" @click=${() => view.Social?.shareScore()}>📣 SHARE WITH A FRIEND</button>
      <button class="tile" @click=${() => openOutside(STORE_WEB_URL)}>⭐ RATE 5 STARS</button>
    </div>`,
    'Tell a friend, leave a rating — it really helps.',
  );

/**
 * The linked code alone decides between the two forms: with one, the parent can view the progress
 * or unlink, and without one there is only the button to link a child.
 */
const parentSection = () =>
  section(
    '🧑‍🍼 PARENT VIEW',
    state.parentLinkedCode
      ? html`
          <p>Linked to: <b>${state.parentLinkedCode}</b></p>
          <div class="pair">
            <button class="tile" @click=${openParentDashboard}>📊 VIEW PROGRESS</button>
            <button class="tile" @click=${unlinkParent}>UNLINK</button>
          </div>`
      : html`<button class="tile" @click=${openParentLink}>🔗 LINK A CHILD'S PLAYER CODE</button>`,
    "Track your child's progress without taking over their game. Enter their Player Code to mirror their stats in a read-only view.",
  );

const switchPlayerSection = () =>
  section(
    '👥 SWITCH PLAYER',
    html`<button class="tile" @click=${logoutPlayer}>🚪 LOG OUT / SWITCH PLAYER</button>`,
    'Log out so another family member can log in with their own player code.',
  );

/**
 * These handlers are passed as they are, so each receives the click event as its first argument.
 * One that gains a parameter of its own needs an arrow function around it here, as the copy button
 * has.
 */
const privacySection = () =>
  section(
    '🔒 PRIVACY & ACCOUNT',
    html`
      <button class="tile" @click=${openPrivacyPolicy}>📄 PRIVACY POLICY</button>
      <button class="tile brick" @click=${confirmDeleteAccount}>🗑 DELETE MY ACCOUNT & DATA</button>`,
    'See how your data is used, or permanently erase your account and all progress.',
  );
