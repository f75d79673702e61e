/*
 * Gives the player feedback around the strike pad: a banner after an answer, a rest with sparks
 * around the hero, and a count of quick solves. The rest itself is kept by the breather, which
 * this code starts and passes on. The streak lives here and is changed only when a solve is
 * recorded.
 */
import { player } from '../../engine/view-state';
import { showNotice } from '../notice';
import { makeSparks, playSparks } from '../sparks';
import { BREATHER_MS, breatherActive, restFor, showBreather } from './breather';
import { strikePrizes } from './strike-prizes';

const FAST_SECONDS = 1.5;
const FAST_SOLVES_TO_SKIP = 3;
const PULSE_SPARKS = 40;

const FEEDBACK = {
  success: {
    heading: '✦ INTUITIVE LEAP ACHIEVED ✦',
    line: 'Your mind aligns with the structure of the cosmos.',
    look: 'success',
    forMs: 2600,
  },
  focus: {
    heading: '✦ FOCUS ALIGNMENT ✦',
    line: 'Take a deep breath. Let the pattern rest in your thoughts for a moment. Let’s look at it again left-to-right.',
    look: 'focus-note',
    forMs: 3600,
  },
} as const;

let streak = 0;

/** Sparks circle the hero in a widening ring. */
function pulseHero(): void {
  const { hero } = player;
  if (!hero?.parent) return;
  const orbits = Array.from({ length: PULSE_SPARKS }, () => ({
    start: Math.random() * 2 * Math.PI,
    speed: 1 + Math.random() * 2,
    height: 0.2 + Math.random() * 1.8,
  }));
  const sparks = makeSparks(PULSE_SPARKS, 0x66e6ff, 0.08);
  // Beside the hero, not inside him: his model is scaled, and may be swapped meanwhile.
  hero.parent.add(sparks);
  playSparks(sparks, BREATHER_MS / 1000, (i, t) => {
    // Read anew for every spark, so the ring follows a walking or swapped hero. The first hero
    // serves if there is none now.
    const { x, y, z } = (player.hero ?? hero).position;
    const { start, speed, height } = orbits[i];
    // The radius grows with time: 0.3 at the start, 1.7 at t = 10.
    const [angle, radius] = [start + speed * t, 0.3 + 0.14 * t];
    return [
      x + Math.cos(angle) * radius,
      y + height + 0.2 * Math.sin(2 * t + i),
      z + Math.sin(angle) * radius,
    ];
  });
}

/** What surrounds the strike pad's math: praise, a calm word, the rest afterwards, and the skip for the quick. */
export const Cognitive = {
  // Any type other than `intuitive` brings the calm word.
  nlp: (type: string) =>
    showNotice('nlp-banner', type === 'intuitive' ? FEEDBACK.success : FEEDBACK.focus),
  breatherActive,
  startBreather(ms = BREATHER_MS): void {
    restFor(ms);
    pulseHero();
  },
  showBreather,
  // Solves of 1.2, 1.4 and 0.9 seconds in a row give a skip on the third, and the count starts
  // again. One that takes 1.5 seconds or longer breaks the streak.
  recordSolve(seconds: number): { skip: boolean } {
    streak = seconds < FAST_SECONDS ? streak + 1 : 0;
    if (streak < FAST_SOLVES_TO_SKIP) return { skip: false };
    streak = 0;
    strikePrizes.skipRegion?.('⚡ Adaptive velocity — skipping ahead');
    return { skip: true };
  },
  get streak() {
    return streak;
  },
  // A rest of 0 ms is over at once, so the banner is hidden and the timer stopped in the same
  // call.
  _resetBreather: () => restFor(0),
};
