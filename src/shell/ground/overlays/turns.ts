import { $ } from '../../../shared/element';
import { shownToast } from '../hud/toasts';
import { getActiveScreen } from '../screens/show-screen';
import { isTimedModeRunning, run } from '../state/run-variables';
import { hasOpenLayer } from './focus';

const isOn = (...screens: string[]) => screens.includes(getActiveScreen());

/** 3D world and arcade lie over the page, and over most of what would open there. */
const isInOtherGame = () => run._e3dActive || isOn('arcade', 'arcade-game');

/** What may have the player's attention already. */
const BUSY = {
  // The result of a marathon is a toast, and still belongs to its run.
  run: () => isTimedModeRunning() || shownToast() === 'result',
  otherGame: isInOtherGame,
  // The mentor picker of an installed app can be older than this script, and known to none of its lists.
  layer: () => hasOpenLayer() || $('mentor-intro-modal') !== null || isInOtherGame(),
  lesson: () =>
    isOn('grade', 'quiz', 'tutorial') || $('help-panel')?.classList.contains('open') === true,
  elsewhere: () => !isOn('game'),
  /** Every other screen is full of what the player has come for. */
  errand: () => !isOn('worldmap', 'game', 'tutorial'),
  mentor: () => $('mentor-popup') !== null,
  achievement: () => $('achievement-toast')?.classList.contains('show') === true,
  toast: () => shownToast() !== undefined,
  splash: () => $('boot')?.hidden === false,
};

interface Manners {
  yieldsTo: readonly (keyof typeof BUSY)[];
  /** After waiting so long it would be stale, and stays away. */
  patienceMs: number;
}

const ENDLESS = Number.POSITIVE_INFINITY;

/** Everything that shows itself unasked, and what it gives way to. */
const GUESTS = {
  result: { yieldsTo: ['otherGame'], patienceMs: ENDLESS },
  dailyBonus: { yieldsTo: ['run', 'layer', 'lesson'], patienceMs: ENDLESS },
  streakRecovery: { yieldsTo: ['run', 'layer', 'lesson'], patienceMs: ENDLESS },
  notice: { yieldsTo: ['layer'], patienceMs: ENDLESS },
  chest: { yieldsTo: ['run', 'layer', 'lesson', 'achievement'], patienceMs: ENDLESS },
  rating: { yieldsTo: ['run', 'layer', 'lesson', 'achievement', 'mentor'], patienceMs: ENDLESS },
  achievement: { yieldsTo: ['layer', 'lesson', 'achievement', 'mentor'], patienceMs: ENDLESS },
  greeting: {
    yieldsTo: ['run', 'layer', 'lesson', 'errand', 'achievement', 'toast'],
    patienceMs: 20_000,
  },
  // These speak of the answer just given.
  streakOffer: { yieldsTo: ['run', 'layer', 'lesson', 'elsewhere'], patienceMs: 0 },
  // On low screens the sage takes the place in which the mentor speaks.
  sageVisit: { yieldsTo: ['run', 'layer', 'lesson', 'elsewhere', 'mentor'], patienceMs: 0 },
  advice: { yieldsTo: ['run', 'layer', 'lesson', 'elsewhere'], patienceMs: 0 },
  mentor: { yieldsTo: ['layer', 'errand', 'achievement'], patienceMs: 0 },
  // The server can ask for this at any time, even before the first screen.
  signIn: { yieldsTo: ['splash', 'run', 'layer', 'lesson', 'achievement'], patienceMs: ENDLESS },
} satisfies Record<string, Manners>;

type Guest = keyof typeof GUESTS;

const LOOK_AGAIN_MS = 300;

/** In the order in which they came. */
const waiting = new Set<{ guest: Guest; show: () => void; since: number }>();
let nextLook: ReturnType<typeof setTimeout> | undefined;

export const mayShow = (guest: Guest): boolean =>
  !GUESTS[guest].yieldsTo.some(other => BUSY[other]());

/** Calls `show` once the guest disturbs nothing, at the earliest after `delayMs`; never, if it is stale by then. */
export function takeTurn(guest: Guest, show: () => void, delayMs = 0): void {
  if (GUESTS[guest].patienceMs === 0 && !mayShow(guest)) return;
  if (delayMs > 0) {
    setTimeout(takeTurn, delayMs, guest, show);
    return;
  }
  waiting.add({ guest, show, since: performance.now() });
  admit();
}

/** Runs and layers end in many ways, some without a word, so the waiting look for themselves. */
function admit(): void {
  clearTimeout(nextLook);
  for (const entry of waiting) {
    const { guest, show, since } = entry;
    const isFree = mayShow(guest);
    if (isFree || performance.now() - since >= GUESTS[guest].patienceMs) waiting.delete(entry);
    if (isFree) show();
  }
  if (waiting.size > 0) nextLook = setTimeout(admit, LOOK_AGAIN_MS);
}
