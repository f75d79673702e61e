/*
 * Lists the audio files with their targets and a way to make each one. Building the list renders
 * no sound; that waits until `make` is called with a folder. Tunes are arranged, played and folded
 * into a loop, while effects are played and faded out.
 */
import { OVER_THE_HILLS, THE_ROAD_HOME } from './adventure-tunes';
import { arrange, type Tune } from './arrange';
import { playCue } from './cue';
import { EFFECTS, type Effect } from './effects';
import { playMeadow } from './meadow';
import { closeLoop, dieAway, type Sound } from './sound';
import { BY_CANDLELIGHT, RING_DANCE, VILLAGE_MORNING } from './village-tunes';

export interface Recording {
  file: string;
  lufs: number;
  kilobitsASecond: number;
  /**
   * At 80 kilobits a second, 700 kilobytes hold 70 seconds and 40 hold four.
   */
  mostKilobytes: number;
  loops: boolean;
  /**
   * Left out for effects and the meadow, so the test of scale and length skips them.
   */
  tune?: Tune;
  make(folder: string): Promise<Sound>;
}

const MAIN = 'public/audio/music/';
const WORLD = 'public/prototype_3d_empire/audio/';

const tuneRecording = (file: string, tune: Tune, lufs: number, room: number): Recording => ({
  file,
  lufs,
  kilobitsASecond: 80,
  mostKilobytes: 700,
  loops: true,
  tune,
  async make(folder) {
    const { notes, seconds } = arrange(tune);
    // The fold is at the arranged length, not where the ringing ends, so the beat carries on when
    // the loop comes round.
    return closeLoop(await playCue(notes, room, folder), seconds);
  },
});

/**
 * The key in `EFFECTS` becomes the file name, so renaming a key renames the file.
 */
const effectRecording = ([name, { notes, room, seconds, lufs }]: [string, Effect]): Recording => ({
  file: `${WORLD}${name}.mp3`,
  lufs,
  kilobitsASecond: 80,
  mostKilobytes: 40,
  loops: false,
  make: async folder => dieAway(await playCue(notes, room, folder), seconds),
});

/** Voices are at -18 LUFS. At the game's volumes, all music together stays 12 dB or more below. */
export const RECORDINGS: readonly Recording[] = [
  tuneRecording(`${MAIN}gusli_village_1.mp3`, VILLAGE_MORNING, -21, 50),
  tuneRecording(`${MAIN}gusli_village_2.mp3`, RING_DANCE, -21, 50),
  tuneRecording(`${MAIN}gusli_focus.mp3`, BY_CANDLELIGHT, -22, 60),
  tuneRecording(`${WORLD}theme_adventure.mp3`, THE_ROAD_HOME, -21, 50),
  tuneRecording(`${WORLD}score_adventure.mp3`, OVER_THE_HILLS, -27, 75),
  {
    file: `${WORLD}ambient_meadow.mp3`,
    lufs: -23,
    kilobitsASecond: 64,
    mostKilobytes: 400,
    loops: true,
    make: playMeadow,
  },
  ...Object.entries(EFFECTS).map(effectRecording),
];
