import { $ } from '../../../shared/element';
import { makeClip, pauseClip } from '../../engine/sound/clips';
import { duckMusic } from '../adventure-score';
import { takeTheWord } from '../guide-voice';
import { NARRATIONS } from '../story-lines';
import { subtitleChunks } from './subtitle-chunks';

const BASE = 'audio/narration_tier';
const CHUNK_MS = 3800;

const clips = new Map<number, HTMLAudioElement>();
const played = new Set<number>();
let current: HTMLAudioElement | undefined;
let chunkTimer: number | undefined;

function showSubtitles([chunk, ...later]: string[]): void {
  const subtitle = $('sector-subtitle');
  clearTimeout(chunkTimer);
  subtitle?.classList.toggle('show', chunk !== undefined);
  if (chunk === undefined) return;
  subtitle?.replaceChildren(chunk);
  chunkTimer = window.setTimeout(
    later.length > 0 ? showSubtitles : keepLastSubtitle,
    CHUNK_MS,
    later,
  );
}

/** For as long as the voice still has to say, which is nothing when it is not heard. */
function keepLastSubtitle(): void {
  const leftMs = current && !current.paused ? 1000 * (current.duration - current.currentTime) : 0;
  chunkTimer = window.setTimeout(showSubtitles, leftMs || 0, []);
}

const fileOf = (id: number) => NARRATIONS[id - 1]?.file ?? `${BASE}${id}.mp3`;

function clipOf(id: number): HTMLAudioElement {
  const made = clips.get(id);
  if (made) return made;
  const clip = Object.assign(makeClip(fileOf(id)), { preload: 'auto' });
  // A clip can be paused again by the time that its start is reported.
  clip.addEventListener('playing', () => clip.paused || duckMusic(true));
  for (const silence of ['pause', 'error']) {
    clip.addEventListener(silence, () => clip === current && duckMusic(false));
  }
  clip.addEventListener('ended', () => showSubtitles([]));
  clips.set(id, clip);
  return clip;
}

/** Tells each region's lesson once a visit, with subtitles and the music lowered. */
export const SectorAudio = {
  base: BASE,
  tracks: Object.fromEntries(NARRATIONS.map(({ file }, i) => [i + 1, file])),
  get played(): number[] {
    return [...played];
  },
  preload: (id: number) => (NARRATIONS[id - 1] ? clipOf(id) : null),
  preloadAll(): void {
    for (let id = 1; id <= NARRATIONS.length; id++) clipOf(id);
  },
  /** Answers the recording's address, or null when it is not played. */
  enter(id: number, options: { force?: boolean } = {}): string | null {
    if (played.has(id) && !options.force) return null;
    played.add(id);
    const text = NARRATIONS[id - 1]?.text;
    showSubtitles(text ? subtitleChunks(text) : []);
    current = clipOf(id);
    current.currentTime = 0;
    takeTheWord(current, true);
    return fileOf(id);
  },
  stop(): void {
    if (current) pauseClip(current);
  },
  reset: (): void => played.clear(),
};
