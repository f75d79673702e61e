/*
 * Throws bursts of particles into the shared list `iso._particles`, moves them one step per update
 * and paints each as a disc with a small highlight. A particle's life starts at 1, sets its
 * opacity as it falls, and at 0 takes it off the list.
 */
import { iso } from '../city';

/** A particle of the burst that greets a new building; moves on the screen, not on the map. */
export interface Coin {
  x: number;
  y: number;
  vx: number;
  vy: number;
  life: number;
  color: string;
  size: number;
}

const COUNT = 14;
const GRAVITY = 0.12;

export function _spawnCoins(x: number, y: number, color = '#FCD34D'): void {
  for (let i = 0; i < COUNT; i++) {
    // Between -π and 0, which is the upper half of the screen because y grows downwards.
    const angle = -Math.PI / 2 + (Math.random() - 0.5) * Math.PI;
    const speed = 1.5 + 3.5 * Math.random();
    iso._particles.push({
      x,
      y,
      vx: speed * Math.cos(angle),
      vy: speed * Math.sin(angle) - 1,
      life: 1,
      color,
      size: 3 + 3 * Math.random(),
    });
  }
}

export function _updateParticles(): void {
  for (const coin of iso._particles) {
    coin.x += coin.vx;
    coin.y += coin.vy;
    coin.vy += GRAVITY;
    // Counted in calls, not in time: after 45 updates 0.01 is left, and the 46th ends the
    // particle.
    coin.life -= 0.022;
  }
  if (iso._particles.length > 0) iso._particles = iso._particles.filter(({ life }) => life > 0);
}

export function _drawParticles(ctx: CanvasRenderingContext2D): void {
  for (const { x, y, life, color, size } of iso._particles) {
    ctx.globalAlpha = 0.9 * life;
    disc(ctx, x, y, size, color);
    ctx.globalAlpha = 0.4 * life;
    disc(ctx, x - 0.3 * size, y - 0.3 * size, 0.4 * size, '#FFFBEB');
  }
}

function disc(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  radius: number,
  colour: string,
): void {
  ctx.beginPath();
  ctx.arc(x, y, radius, 0, 2 * Math.PI);
  ctx.fillStyle = colour;
  ctx.fill();
}
