/*
 * Turns a scheme of colours and numbers into the flying squares of a celebration and moves them on
 * frame by frame. Every start value comes from the random source handed in, so a fixed source
 * gives a repeatable burst. Afterwards each particle is changed in place, with speeds counted per
 * frame and not per second.
 */
import { pickOne, type Random } from '../../shared/random';
import type { Size } from '../card/card-position';

export interface BurstScheme {
  colors: readonly string[];
  count: number;
  spread: number;
  /** Thrown up from below, as coins are, instead of flying apart. */
  rise: boolean;
}

export const BURSTS = {
  coin: {
    colors: ['#FBBF24', '#D97706', '#FCD34D', '#F59E0B'],
    count: 30,
    spread: 0.6,
    rise: true,
  },
  victory: {
    colors: ['#10B981', '#FBBF24', '#8B5CF6', '#F43F5E'],
    count: 60,
    spread: 1,
    rise: false,
  },
  streak: {
    colors: ['#F97316', '#FBBF24', '#EF4444', '#D97706'],
    count: 50,
    spread: 0.8,
    rise: false,
  },
  levelup: {
    colors: ['#8B5CF6', '#A78BFA', '#FBBF24', '#EC4899'],
    count: 80,
    spread: 1,
    rise: false,
  },
  purchase: { colors: ['#A78BFA', '#8B5CF6', '#FBBF24'], count: 25, spread: 0.5, rise: false },
} satisfies Record<string, BurstScheme>;

export interface Particle {
  x: number;
  y: number;
  velocityX: number;
  velocityY: number;
  /**
   * Half the side, so that the square can be drawn around its own centre: 3 to 8 here means
   * squares 6 to 16 wide.
   */
  halfSize: number;
  color: string;
  turn: number;
  turnSpeed: number;
}

export function makeParticles(scheme: BurstScheme, screen: Size, random: Random): Particle[] {
  return Array.from({ length: scheme.count }, () => {
    // Measured from straight down, since x takes the sine and y the cosine. Spread 1 covers −π to
    // π, the whole circle; 0.5 covers only −π/2 to π/2.
    const angle = random() * 2 * Math.PI * scheme.spread - Math.PI * scheme.spread;
    const speed = 4 + 8 * random();
    return {
      x: screen.width / 2 + (random() - 0.5) * 0.3 * screen.width,
      y: screen.height * (scheme.rise ? 0.7 : 0.45),
      velocityX: Math.sin(angle) * speed,
      velocityY: scheme.rise ? -(2 + 6 * random()) : Math.cos(angle) * speed - 4,
      halfSize: 3 + 5 * random(),
      color: pickOne(scheme.colors, random),
      turn: 2 * Math.PI * random(),
      turnSpeed: (random() - 0.5) * 0.3,
    };
  });
}

/** Moves a particle on by one frame of the screen. */
export function moveParticle(particle: Particle): void {
  particle.x += particle.velocityX;
  particle.y += particle.velocityY;
  // Gravity: a coin thrown up at −6 stands still after 20 frames and then falls.
  particle.velocityY += 0.3;
  particle.velocityX *= 0.97;
  particle.turn += particle.turnSpeed;
}
