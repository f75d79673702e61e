import { fetchFile } from '../../shared/file-line';
import { readStored, writeStored } from '../../shared/stored';
import { unitInterval } from './volume';

const TRACKS = [
  'audio/music/gusli_village_1.mp3',
  'audio/music/gusli_village_2.mp3',
  'audio/music/gusli_focus.mp3',
];

/** A gain that nobody hears. Fades start here, because a fade from nothing would jump. */
const FLOOR = 0.0001;

let ready = false;
let started = false;
let givesWay = false;
let ctx: AudioContext | null = null;
let gain: GainNode | null = null;
let source: AudioBufferSourceNode | null = null;
let tracks: (AudioBuffer | null)[] = [];
let lead = 0;
let loading: Promise<void> | null = null;

let on = readStored('zq_music') !== '0';
let volume = unitInterval(readStored('zq_music_vol'), 0.3);

const audibleVolume = () => Math.max(FLOOR, volume);

/** Never throws: the game starts with or without its music. */
function init(): void {
  if (ready) return;
  ready = true;
  chooseLead();
  // Browsers let no music start before the player has touched the page. Nothing is prepared until
  // then: the tracks weigh more than the whole first screen, and opening the output stalls the page.
  document.addEventListener('click', startWithFirstTap, { once: true, capture: true });
  document.addEventListener('visibilitychange', runOrRest);
  // A phone call may have interrupted the music, which only a tap can wake then.
  document.addEventListener('click', runOrRest, true);
}

/** Of its own, because it rests while the other sounds go on. */
function openMusicOutput(): void {
  try {
    const audio = new AudioContext();
    gain = audio.createGain();
    gain.gain.value = FLOOR;
    gain.connect(audio.destination);
    ctx = audio;
  } catch {
    ctx = null;
  }
}

/** Each start of the game leads with the next track. */
function chooseLead(): void {
  const counter = Number.parseInt(readStored('zq_music_rot') ?? '', 10) || 0;
  lead = Math.abs(counter) % TRACKS.length;
  writeStored('zq_music_rot', String((lead + 1) % TRACKS.length));
}

async function startWithFirstTap(): Promise<void> {
  started = true;
  openMusicOutput();
  runOrRest();
  if (on && ctx) await playOnceLoaded(1500);
}

/** The track waits where it is while the game is out of sight, or other music plays. */
function runOrRest(): void {
  if (!ctx || !started) return;
  const change = givesWay || document.hidden ? ctx.suspend() : ctx.resume();
  change.catch(() => {});
}

/** Loads all tracks once; whoever asks again waits for the same load. */
function _preload(): Promise<void> {
  loading ??= Promise.all(TRACKS.map(_loadBuffer)).then(loaded => {
    tracks = loaded;
  });
  return loading;
}

/** Decoded as a whole, because a streamed clip leaves a gap at each turn of the loop. */
async function _loadBuffer(path: string): Promise<AudioBuffer | null> {
  try {
    const file = await fetchFile(path);
    return file && ctx && (await ctx.decodeAudioData(await file.arrayBuffer()));
  } catch {
    // A missing track leaves its turn to the next one.
    return null;
  }
}

function _firstLoadedFrom(index: number): number | undefined {
  return TRACKS.map((_, i) => (index + i) % TRACKS.length).find(i => tracks[i]);
}

function _play(fadeMs = 1500): void {
  if (!ctx || !gain || !on) return;
  const index = _firstLoadedFrom(lead);
  if (index === undefined) return;
  lead = index;
  try {
    source?.stop();
    source?.disconnect();
    source = ctx.createBufferSource();
    source.buffer = tracks[index] as AudioBuffer;
    source.loop = true;
    source.connect(gain);
    const now = ctx.currentTime;
    gain.gain.cancelScheduledValues(now);
    gain.gain.setValueAtTime(FLOOR, now);
    gain.gain.linearRampToValueAtTime(audibleVolume(), now + fadeMs / 1000);
    source.start();
  } catch {
    // No music is better than no game.
  }
}

async function playOnceLoaded(fadeMs: number): Promise<void> {
  await _preload();
  // Somebody else may have waited for the same load and started the track.
  if (!source) _play(fadeMs);
}

/** Fades from whatever is heard now, so that a fade cut short does not jump. */
function fadeTo(level: number, seconds: number): void {
  if (!ctx || !gain) return;
  const now = ctx.currentTime;
  const present = gain.gain.value;
  gain.gain.cancelScheduledValues(now);
  gain.gain.setValueAtTime(present, now);
  gain.gain.linearRampToValueAtTime(level, now + seconds);
}

function toggle(): boolean {
  on = !on;
  writeStored('zq_music', on ? '1' : '0');
  if (!ctx || !started) return on;
  if (!on) {
    // The track runs on unheard, and is taken up where it has got to.
    fadeTo(0, 0.6);
    return on;
  }
  runOrRest();
  if (source) fadeTo(audibleVolume(), 0.8);
  else void playOnceLoaded(800);
  return on;
}

export const MusicEngine = {
  init,
  toggle,
  isEnabled: () => on,
  setVolume(level: number | string) {
    volume = unitInterval(level, 0);
    writeStored('zq_music_vol', String(volume));
    if (on && started) fadeTo(audibleVolume(), 0.15);
  },
  getVolume: () => volume,
  /** The 3D world has music of its own. */
  giveWay(toOtherMusic: boolean) {
    givesWay = toOtherMusic;
    runOrRest();
  },
};
