/** The speakers, each with the settings of its engine. */

interface VoiceSettings {
  engine: 'flite' | 'hts';
  /** A voice for `flite` that is derived from an installed one. */
  model?: string;
  options: readonly string[];
  /** Silence between two sentences; both engines are far too quick there. */
  pauseSeconds: number;
  /** Silence at the end. Number clips are chained and can afford none. */
  tailSeconds: number;
  /** A hint of a room around the speaker, in the words of `sox`. */
  room?: string;
}

export const VOICES = {
  number: {
    engine: 'flite',
    options: ['-voice', 'rms', '--setf', 'duration_stretch=0.88'],
    pauseSeconds: 0.3,
    tailSeconds: 0.01,
  },
  narrator: {
    engine: 'flite',
    options: ['-voice', 'rms', '--setf', 'duration_stretch=1.05'],
    pauseSeconds: 0.45,
    tailSeconds: 0.04,
  },
  archimedes: {
    engine: 'hts',
    options: ['-a', '0.51', '-fm', '-10', '-jf', '2', '-r', '0.88'],
    pauseSeconds: 0.35,
    tailSeconds: 0.04,
    room: 'reverb 8 60 12 100 0 -10',
  },
  sofia: {
    engine: 'hts',
    options: ['-a', '0.47', '-fm', '2.5', '-jf', '4', '-r', '1.0'],
    pauseSeconds: 0.2,
    tailSeconds: 0.04,
  },
  lessonMale: {
    engine: 'hts',
    options: ['-a', '0.51', '-fm', '-10', '-jf', '2', '-r', '0.85'],
    pauseSeconds: 0.45,
    tailSeconds: 0.04,
  },
  lessonFemale: {
    engine: 'hts',
    options: ['-a', '0.47', '-fm', '2', '-jf', '3.5', '-r', '0.9'],
    pauseSeconds: 0.45,
    tailSeconds: 0.04,
  },
  elder: {
    engine: 'flite',
    model: 'elder.flitevox',
    options: ['--setf', 'duration_stretch=1.12'],
    pauseSeconds: 0.5,
    tailSeconds: 0.04,
    room: 'reverb 10 60 15 100 0 -9',
  },
  vasilisa: {
    engine: 'hts',
    options: ['-a', '0.46', '-fm', '1', '-jf', '3.5', '-r', '0.88'],
    pauseSeconds: 0.45,
    tailSeconds: 0.04,
    room: 'reverb 10 60 15 100 0 -9',
  },
  babushka: {
    engine: 'hts',
    options: ['-a', '0.49', '-fm', '-2', '-jf', '4', '-r', '0.85'],
    pauseSeconds: 0.45,
    tailSeconds: 0.04,
  },
  bogatyr: {
    engine: 'hts',
    options: ['-a', '0.53', '-fm', '-13', '-jf', '2.5', '-r', '0.85'],
    pauseSeconds: 0.5,
    tailSeconds: 0.04,
    room: 'reverb 10 60 15 100 0 -9',
  },
  yarilo: {
    engine: 'hts',
    options: ['-a', '0.5', '-fm', '-7', '-jf', '4', '-r', '0.85'],
    pauseSeconds: 0.45,
    tailSeconds: 0.04,
  },
  marisha: {
    engine: 'hts',
    options: ['-a', '0.47', '-fm', '0.5', '-jf', '4', '-r', '0.98'],
    pauseSeconds: 0.3,
    tailSeconds: 0.04,
  },
  foma: {
    engine: 'flite',
    options: ['-voice', 'awb', '--setf', 'duration_stretch=1.1'],
    pauseSeconds: 0.35,
    tailSeconds: 0.04,
  },
  olya: {
    engine: 'hts',
    options: ['-a', '0.44', '-fm', '6', '-jf', '4', '-r', '0.95'],
    pauseSeconds: 0.3,
    tailSeconds: 0.04,
  },
  stoyan: {
    engine: 'hts',
    options: ['-a', '0.53', '-fm', '-12', '-jf', '3', '-r', '0.95'],
    pauseSeconds: 0.45,
    tailSeconds: 0.04,
  },
} as const satisfies Record<string, VoiceSettings>;

export type Role = keyof typeof VOICES;

export const voiceOf = (role: Role): VoiceSettings => VOICES[role];
