import { $ } from '../../../shared/element';
import { pickOne } from '../../../shared/random';
import { getActiveScreen } from '../screens/show-screen';

export const PARTICLE_COLORS = ['#10B981', '#FCD34D', '#A855F7', '#F97316', '#34D399'] as const;

const between = (low: number, high: number) => low + Math.random() * (high - low);

/** A burst of dots at a point of the view, in px. */
export function spawnParticles(x: number, y: number, color: string, count: number): void {
  const layer = $('particles');
  if (!layer) return;
  const dots = Array.from({ length: count }, () => {
    const direction = between(0, 2 * Math.PI);
    const distance = between(60, 170);
    return makePiece('burst-dot', {
      left: `${x}px`,
      top: `${y}px`,
      // Sparks rise a little before they fall.
      '--x': `${Math.cos(direction) * distance}px`,
      '--y': `${Math.sin(direction) * distance - 60}px`,
      '--s': `${between(5, 12)}px`,
      '--c': color,
    });
  });
  layer.append(...dots);
  setTimeout(() => {
    for (const dot of dots) dot.remove();
  }, 950);
}

export function centerParticles(
  color: string = pickOne(PARTICLE_COLORS, Math.random),
  count = 18,
): void {
  spawnParticles(innerWidth / 2, innerHeight * 0.45, color, count);
}

/** Fills the welcome screen's air with slowly rising dots. */
export function spawnWelcomeParticles(): void {
  const dots = Array.from({ length: 14 }, () =>
    makePiece('welcome-particle', {
      left: `${between(0, 100)}%`,
      top: `${between(10, 90)}%`,
      '--s': `${4 + Math.floor(between(0, 7))}px`,
      '--c': pickOne(PARTICLE_COLORS, Math.random),
      '--glow': pickOne(PARTICLE_COLORS, Math.random),
      'animation-delay': `${between(0, 5)}s`,
      'animation-duration': `${between(4, 10)}s`,
    }),
  );
  $('welcome-particles')?.replaceChildren(...dots);
}

export function screenShake(): void {
  flashClass($('app'), 'shake', 450);
}

export function flashScreen(): void {
  flashClass($('screen-flash'), 'flash', 600);
}

/** Coins fly from the problem to the game screen's purse. */
export function spawnGoldFly(gain: number): void {
  const purse = $('game-gold');
  if (!purse || getActiveScreen() !== 'game') return;
  const count = gain >= 50 ? 5 : gain >= 20 ? 4 : 3;
  // With the next frame, when the layout is known: asking for it here would delay the verdict.
  requestAnimationFrame(() => {
    const box = purse.getBoundingClientRect();
    const target = { x: box.left + box.width / 2, y: box.top + box.height / 2 };
    for (let i = 0; i < count; i++) setTimeout(flyCoin, i * 75, target);
  });

  // Taking the class off and reading the layout restarts a pop that is under way.
  if (purse.classList.contains('gold-pop')) {
    purse.classList.remove('gold-pop');
    void purse.offsetWidth;
  }
  flashClass(purse, 'gold-pop', 400);
}

function flyCoin(target: { x: number; y: number }): void {
  const x = innerWidth * 0.5 + between(-35, 35);
  const y = innerHeight * 0.52 + between(-25, 25);
  const coin = makePiece('gold-fly-coin', {
    left: `${x}px`,
    top: `${y}px`,
    '--x': `${target.x - x}px`,
    '--y': `${target.y - y}px`,
  });
  coin.textContent = '🪙';
  document.body.append(coin);
  setTimeout(() => coin.remove(), 680);
}

function makePiece(className: string, style: Record<string, string>): HTMLElement {
  const piece = document.createElement('i');
  piece.className = className;
  for (const [name, value] of Object.entries(style)) piece.style.setProperty(name, value);
  return piece;
}

/** The class makes the style sheet play an animation once. */
function flashClass(element: HTMLElement | null, className: string, durationMs: number): void {
  if (!element) return;
  element.classList.add(className);
  setTimeout(() => element.classList.remove(className), durationMs);
}
