/*
 * Holds the four sound switches in one shared object, reads them from storage at the start, and on
 * each flip tells the listeners and then saves.
 */
import { readRecord, writeStored } from '../../../shared/stored';
import { guarded } from '../guarded';

const KEY = 'zq_snd_v1';
const CHANNELS = ['music', 'amb', 'voice', 'sfx'] as const;

export type SoundChannel = (typeof CHANNELS)[number];

export const soundSettings = {
  music: true,
  amb: true,
  voice: true,
  sfx: true,
  save(): void {
    // The list of names keeps anything but the four channels out of the stored text.
    writeStored(KEY, JSON.stringify(soundSettings, [...CHANNELS]));
  },
};

const listeners: (() => void)[] = [];

/** Called after each flip of a switch. */
export const onSoundSettings = (listener: () => void): void => void listeners.push(listener);

export const anySoundOn = (): boolean => CHANNELS.some(channel => soundSettings[channel]);

export function loadSoundSettings(): void {
  const stored = readRecord(KEY);
  // Only a stored `false` switches a channel off; a missing record or key counts as on.
  for (const channel of CHANNELS) soundSettings[channel] = stored?.[channel] !== false;
  soundSettings.save();
}

export function flipSound(channel: SoundChannel): void {
  soundSettings[channel] = !soundSettings[channel];
  for (const listener of listeners) guarded('[Sound]', listener);
  soundSettings.save();
}
