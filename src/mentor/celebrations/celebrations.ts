/*
 * Plays a celebration over the page: from a designer's file when the page has a lottie player,
 * else as a burst of squares on a canvas. File animations share one slot, so a new one ends the
 * last, while bursts each own a canvas and may overlap. A file that cannot be loaded hands over to
 * a burst. Both kinds take their own element off the overlay again, by a timer or once faded.
 */
import { $ } from '../../shared/element';
import { BURSTS, type BurstScheme, makeParticles, moveParticle } from './burst';

interface AnimationItem {
  addEventListener(event: 'data_failed', handler: () => void): void;
  destroy(): void;
}

/** What a player of designers' animation files offers. The page loads one only when there are such files. */
interface AnimationPlayer {
  loadAnimation(options: {
    container: HTMLElement;
    renderer: 'svg';
    loop: boolean;
    autoplay: boolean;
    path: string;
  }): AnimationItem;
}

const BURST_MS = 1600;

let layer: HTMLElement | null = null;
let running: { animation: AnimationItem; container: HTMLElement } | null = null;

const overlay = (): HTMLElement | null => {
  // Kept once found; as long as the element is missing, each call looks for it again.
  layer ??= $('lottie-overlay');
  return layer;
};

const player = () => (globalThis as { lottie?: AnimationPlayer }).lottie;

function play(name: string, { loop = false, duration = 2200 } = {}): void {
  const lottie = player();
  if (lottie) playFile(lottie, name, loop, duration);
  else _fallback(name);
}

function playFile(lottie: AnimationPlayer, name: string, loop: boolean, duration: number): void {
  const parent = overlay();
  if (!parent) return;
  end(running);
  const container = document.createElement('div');
  container.className = 'celebration';
  parent.append(container);
  const animation = lottie.loadAnimation({
    container,
    renderer: 'svg',
    loop,
    autoplay: true,
    path: `lottie/${name}.json`,
  });
  const own = { animation, container };
  running = own;
  animation.addEventListener('data_failed', () => {
    // Once the container has left the page, a late failure must not set off a burst for a
    // celebration that is over.
    if (!container.isConnected) return;
    end(own);
    _fallback(name);
  });
  setTimeout(end, duration, own);
}

/** Ends one certain animation; a later one may be running by then. */
function end(play: typeof running): void {
  // Being off the page marks an animation as ended, so the timer that fires after a failed load
  // finds nothing to do.
  if (!play?.container.isConnected) return;
  play.animation.destroy();
  play.container.remove();
  if (running === play) running = null;
}

function _fallback(name: string): void {
  _canvasBurst(Object.hasOwn(BURSTS, name) ? BURSTS[name as keyof typeof BURSTS] : BURSTS.victory);
}

function _canvasBurst(scheme: BurstScheme): void {
  const parent = overlay();
  if (!parent || globalThis.matchMedia?.('(prefers-reduced-motion: reduce)').matches) return;
  const canvas = document.createElement('canvas');
  canvas.width = window.innerWidth;
  canvas.height = window.innerHeight;
  const pen = canvas.getContext('2d');
  if (!pen) return;
  parent.append(canvas);
  const particles = makeParticles(scheme, canvas, Math.random);
  const start = performance.now();

  const draw = () => {
    const progress = Math.min(1, (performance.now() - start) / BURST_MS);
    // Reaches zero at 1 / 1.4 of the time, so a burst of 1600 ms is gone after about 1143.
    const opacity = Math.max(0, 1 - 1.4 * progress);
    pen.clearRect(0, 0, canvas.width, canvas.height);
    if (opacity === 0) return canvas.remove();
    pen.globalAlpha = opacity;
    for (const particle of particles) {
      moveParticle(particle);
      const { x, y, turn, halfSize, color } = particle;
      // Turns the square and moves the origin to its centre. Each call replaces the last matrix
      // instead of adding to it.
      pen.setTransform(Math.cos(turn), Math.sin(turn), -Math.sin(turn), Math.cos(turn), x, y);
      pen.fillStyle = color;
      pen.fillRect(-halfSize, -halfSize, 2 * halfSize, 2 * halfSize);
    }
    // clearRect follows the matrix too, so without this the next frame would be wiped through the
    // last square's turn.
    pen.resetTransform();
    requestAnimationFrame(draw);
  };
  requestAnimationFrame(draw);
}

export const LottieEngine = {
  play,
  coin: () => play('coin', { duration: 1800 }),
  victory: () => play('victory', { duration: 2500 }),
  streak: () => play('streak', { duration: 3000 }),
  levelup: () => play('levelup', { duration: 3000 }),
  purchase: () => play('purchase', { duration: 1500 }),
};
