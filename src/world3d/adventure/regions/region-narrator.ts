import { $ } from '../../../shared/element';
import { makeClip, pauseClip } from '../../engine/sound/clips';
import { duckMusic } from '../adventure-score';
import { takeTheWord } from '../guide-voice';
import { NARRATIONS } from '../story-lines';
import { subtitleChunks } from './subtitle-chunks';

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
  chunkTimer = window.setTimeout(showSubtitles, CHUNK_MS, later);
}

function clipOf(id: number): HTMLAudioElement | undefined {
  const narration = NARRATIONS[id - 1];
  if (!narration || clips.has(id)) return clips.get(id);
  const clip = Object.assign(makeClip(narration.file), { preload: 'auto' });
  clip.addEventListener('playing', () => duckMusic(true));
  for (const silence of ['pause', 'error']) {
    clip.addEventListener(silence, () => clip === current && duckMusic(false));
  }
  clip.addEventListener('ended', () => showSubtitles([]));
  clips.set(id, clip);
  return clip;
}

/** Tells each region's lesson once a visit, with subtitles and the music lowered. */
export const SectorAudio = {
  base: 'audio/narration_tier',
  tracks: Object.fromEntries(NARRATIONS.map(({ file }, i) => [i + 1, file])),
  get played(): number[] {
    return [...played];
  },
  preload: clipOf,
  preloadAll(): void {
    for (let id = 1; id <= NARRATIONS.length; id++) clipOf(id);
  },
  /** Answers the recording's address, or null when it is not played. */
  enter(id: number, options: { force?: boolean } = {}): string | null {
    const narration = NARRATIONS[id - 1];
    if (!narration || (played.has(id) && !options.force)) return null;
    played.add(id);
    showSubtitles(subtitleChunks(narration.text));
    current = clipOf(id)!;
    current.currentTime = 0;
    takeTheWord(current, true);
    return narration.file;
  },
  stop(): void {
    if (current) pauseClip(current);
  },
  reset: (): void => played.clear(),
};
