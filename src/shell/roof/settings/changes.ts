/*
 * Carries out what the player changes in the settings. Most changes follow one pattern: write the
 * value to the player's state, an engine or browser storage, save if it belongs to the player,
 * then redraw whatever shows it. The redraw goes through `view.renderSettings`, which is optional,
 * so a change also works where no sheet can be drawn. The volume sliders are the exception and
 * update only their own readout.
 */
import { PRIVACY_URL } from '../../../platform/build-settings';
import { copyText } from '../../../platform/clipboard';
import { openOutside } from '../../../platform/outside-link';
import { worldRow } from '../../../practice/curriculum/worlds';
import { toggleHardMode } from '../../../rewards/stats/stats-screen';
import { $ } from '../../../shared/element';
import { readStored, writeStored } from '../../../shared/stored';
import { renderAvatar } from '../../ground/hud/avatar';
import { toggleSound, updateHUD } from '../../ground/hud/hud';
import { showDispatch } from '../../ground/hud/toasts';
import { state } from '../../ground/state/player-state';
import { saveState } from '../../ground/state/save';
import { view } from '../../ground/view';
import { setGrade, startInWorldOf } from '../onboarding/grade-screen';
import { isOpen, renderWorldMap } from '../world-map/world-map';

const NARRATION_KEY = 'zq_lesson_voice';

/**
 * A blank name, or a page without the field, gives `Ruler`.
 */
export function saveSettingsName(): void {
  state.name = $<HTMLInputElement>('settings-name')?.value.trim() || 'Ruler';
  saveState();
  updateHUD();
  showDispatch(`✅ NAME SAVED: ${state.name.toUpperCase()}`, '✅');
}

export function saveSettingsGender(gender: string): void {
  state.gender = gender;
  saveState();
  renderAvatar();
  view.renderSettings?.();
}

export function settingsToggleSound(): void {
  toggleSound();
  view.renderSettings?.();
}

export function settingsSetVolume(value: string | number): void {
  // Text that is no number becomes 0, and the rest is held between 0 and 100: `150` gives 100,
  // which reaches the engine as 1.
  const percent = Math.min(100, Math.max(0, Number.parseInt(String(value), 10) || 0));
  view.SoundEngine?.setVolume(percent / 100);
  showVolume('vol-display', percent);
}

export function settingsMusicVolume(value: string | number): void {
  // Without a music engine the readout is left alone too, so it never shows a volume that was not
  // set.
  if (!view.MusicEngine) return;
  view.MusicEngine.setVolume(Number(value) / 100);
  showVolume('music-vol-display', Math.round(Number(value)));
}

/**
 * Writes the number and the `--v` property of the row around it, so both follow the slider without
 * a redraw of the sheet.
 */
function showVolume(readoutId: string, percent: number): void {
  const readout = $(readoutId);
  if (!readout) return;
  readout.textContent = `${percent}%`;
  readout.closest<HTMLElement>('.vol')?.style.setProperty('--v', `${percent}%`);
}

/**
 * Only a stored `0` means off, so narration is on for a player who has never touched the switch.
 */
export const isNarrationOn = (): boolean => readStored(NARRATION_KEY) !== '0';

export function settingsToggleLessonVoice(): void {
  const on = !isNarrationOn();
  writeStored(NARRATION_KEY, on ? '1' : '0');
  // Stops a sentence that is being spoken now; the stored setting alone would not silence it.
  if (!on) window.speechSynthesis?.cancel();
  view.renderSettings?.();
}

export function settingsToggleMusic(): void {
  view.MusicEngine?.toggle();
  view.renderSettings?.();
}

export function settingsToggleHard(): void {
  toggleHardMode();
  view.renderSettings?.();
}

/** The player goes on where they are, unless the new grade shuts that world or nothing was answered there yet. */
export function saveSettingsGrade(grade: string): void {
  // The grade is set before anything asks whether the world is open, because the new grade is what
  // that question is about.
  setGrade(grade);
  const world = worldRow(state.currentWorld);
  // Progress of 0 counts like none at all. With grade 12 corrected to 1, a player without progress
  // in cosmos starts over in village.
  if (!isOpen(world) || !state.worldProgress[world.id]) startInWorldOf(grade);
  saveState();
  renderWorldMap();
  view.renderSettings?.();
  showDispatch(`✅ GRADE SET TO ${grade.toUpperCase()}`, '✅');
}

export function toggleMentorMute(): void {
  const { Mentor } = view;
  if (!Mentor) return;
  // Holds the new setting, not the old one: a mentor who was not muted is hidden now.
  const hidden = !Mentor.isMuted();
  Mentor.setMuted(hidden);
  if (hidden) showDispatch('🤫 MENTOR HIDDEN', '🤫');
  else showDispatch('🧙 MENTOR ON', '✨');
  view.renderSettings?.();
}

export async function copyPlayerCode(code: string): Promise<void> {
  // The toast appears only if the copy succeeded; otherwise the player is told nothing.
  if (await copyText(code)) showDispatch('📋 CODE COPIED!', '🔑');
}

export const openPrivacyPolicy = (): void => openOutside(PRIVACY_URL);
