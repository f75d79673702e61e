import { $ } from '../../../shared/element';
import { isWithin } from '../../../shared/within';
import { state } from '../../ground/state/player-state';
import { run } from '../../ground/state/run-variables';
import { saveState } from '../../ground/state/save';
import { view } from '../../ground/view';
import { countVisit } from '../start/open-world-map';
import { loadCloudSave } from './cloud-merge';

const LONG_PAUSE_MS = 60_000;
const TOUCHES = ['pointerdown', 'keydown'];

/**
 * While nobody touched this device, another one may have been played. What is done here
 * now must go on from that, or one of the two games would have to give way.
 */
export function followOtherDevices(): void {
  let lastSeen = Date.now();
  const look = async ({ type }: Event) => {
    const now = Date.now();
    const wasAway = !isWithin(LONG_PAUSE_MS, lastSeen, now);
    lastSeen = now;
    if (document.hidden) void handOver();
    if (document.hidden || !state.name) return;
    if (!wasAway && type !== 'visibilitychange') return;
    await loadCloudSave();
    // A new day may have begun, also for a page that was never put aside.
    countVisit();
  };
  const watch = (page: Document | null, signs: string[]) => {
    for (const sign of signs) page?.addEventListener(sign, look, { capture: true });
  };
  watch(document, ['visibilitychange', ...TOUCHES]);
  // What is touched in the 3D world's frame, only the frame hears.
  const frame = $<HTMLIFrameElement>('empire3d-frame');
  frame?.addEventListener('worldstart', () => watch(frame.contentDocument, TOUCHES));
}

/** Perhaps the player goes to another device now, and the page never wakes again. */
export async function handOver(): Promise<void> {
  if (run._e3dActive) {
    // The 3D world in its frame hears a moment later that it is hidden, and settles its coins then.
    await new Promise(resolve => setTimeout(resolve));
    saveState();
  }
  await view.DB?.flush?.();
}
