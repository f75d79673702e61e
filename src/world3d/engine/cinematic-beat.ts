import { $ } from '../../shared/element';
import { lookAtPoint } from './cameras/map-camera';
import { replay } from './messages';
import { chime, type SoundName, sfx } from './sound/effects';
import { bgm } from './sound/music';
import { cam, target } from './view-state';

export interface CinematicBeat {
  /** Title and subtitle. */
  t1?: string;
  t2?: string;
  /** Where the map camera glides to, and its `viewSize` there. */
  tx?: number;
  tz?: number;
  vs?: number;
  /** The length of the glide and of the whole beat, in ms. */
  dur?: number;
  hold?: number;
  sfx?: SoundName;
  chime?: boolean;
  stinger?: string;
  duck?: boolean;
}

const pending = { glide: 0, title: 0, end: 0, hide: 0 };

/** What an earlier beat still meant to do must not reach into the next one. */
function cancelPending(): void {
  cancelAnimationFrame(pending.glide);
  for (const timer of [pending.title, pending.end, pending.hide]) clearTimeout(timer);
}

const easeInOut = (k: number) => (k < 0.5 ? 2 * k * k : 1 - (2 - 2 * k) ** 2 / 2);

export function glideCamera({
  tx = target.x,
  tz = target.z,
  vs = cam.viewSize,
  dur,
}: CinematicBeat): void {
  const { x, z } = target;
  const { viewSize } = cam;
  const startMs = performance.now();
  const step = () => {
    const done = Math.min(1, (performance.now() - startMs) / (dur || 3000));
    const e = easeInOut(done);
    lookAtPoint(x + (tx - x) * e, z + (tz - z) * e, viewSize + (vs - viewSize) * e);
    if (done < 1) pending.glide = requestAnimationFrame(step);
  };
  step();
}

/** Marks a milestone: bars, a title, a glide of the camera and a fanfare. */
export function cineMoment(beat: CinematicBeat = {}): void {
  const overlay = $('cine');
  if (!overlay) return;
  cancelPending();
  cam.cineActive = true;
  overlay.hidden = false;
  overlay.classList.remove('show-title');
  if (!overlay.classList.contains('on')) replay(overlay, 'on');
  if (beat.t1) {
    $('cine-t1')?.replaceChildren(beat.t1);
    $('cine-t2')?.replaceChildren(beat.t2 ?? '');
    pending.title = window.setTimeout(() => overlay.classList.add('show-title'), 300);
  }
  if (beat.duck !== false) bgm.duck();
  if (beat.sfx) sfx(beat.sfx);
  if (beat.chime !== false) chime(true);
  if (beat.stinger) bgm.stinger(beat.stinger);
  glideCamera(beat);
  pending.end = window.setTimeout(cineEnd, beat.hold || 3600);
}

export function cineEnd(): void {
  cancelPending();
  cam.cineActive = false;
  bgm.unduck();
  const overlay = $('cine');
  if (!overlay) return;
  overlay.classList.remove('on', 'show-title');
  pending.hide = window.setTimeout(() => {
    overlay.hidden = true;
  }, 520);
}
