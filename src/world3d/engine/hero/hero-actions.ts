import { player } from '../view-state';
import type { HeroRig, Pose } from './hero-rig';

const LANDING_SECONDS = 0.26;

/** What the hero is doing, as far as it shows in his pose. */
export const heroMotion = {
  rig: null as HeroRig | null,
  /** The pace of the walk's clip; 0 while he stands. */
  walkPace: 0,
  running: false,
  jumping: false,
  landingLeft: 0,
  gesture: null as 'chop' | 'gather' | null,
};

export function setHeroRun(on: boolean): void {
  heroMotion.running = on && !player.heroSwimming && !heroMotion.jumping;
}

export function playHeroJump(): void {
  if (!heroMotion.rig?.restart('jump')) return;
  heroMotion.jumping = true;
  heroMotion.running = false;
}

export function endHeroJump(): void {
  heroMotion.jumping = false;
  if (heroMotion.rig?.restart('land')) heroMotion.landingLeft = LANDING_SECONDS;
}

/** Chops wood, or picks anything else. Answers the seconds that it takes, 0 when nothing plays. */
export function playHeroGather(kind: string): number {
  const { rig } = heroMotion;
  const choices = kind === 'wood' ? (['chop', 'gather'] as const) : (['gather', 'chop'] as const);
  heroMotion.gesture = choices.find(pose => rig?.clips.has(pose)) ?? null;
  return (heroMotion.gesture && rig?.restart(heroMotion.gesture)) || 0;
}

export function endHeroGather(): void {
  heroMotion.gesture = null;
}

function currentPose(): Pose {
  if (heroMotion.gesture) return heroMotion.gesture;
  if (heroMotion.jumping) return 'jump';
  if (player.heroSwimming) return 'swim';
  if (heroMotion.running) return 'run';
  // Who lands on the move walks on: a crouch would slide over the grass.
  if (heroMotion.walkPace > 0) return 'walk';
  return heroMotion.landingLeft > 0 ? 'land' : 'idle';
}

export function animateHero(dt: number): void {
  const { rig, walkPace } = heroMotion;
  rig?.update(currentPose(), walkPace > 0 && !player.heroSwimming, walkPace, dt);
  heroMotion.landingLeft = Math.max(0, heroMotion.landingLeft - dt);
}
