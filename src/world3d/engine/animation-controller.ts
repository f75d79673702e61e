import {
  type AnimationAction,
  type AnimationClip,
  AnimationMixer,
  LoopOnce,
  LoopRepeat,
  type Object3D,
} from 'three';

export const ANIM_FADE = 0.3;

const STATE_WORDS = {
  IDLE: /idle|breath|stand/i,
  WALK: /walk|run|move|locomot/i,
  BUILD: /build|hammer|work|dig|chop|mine|craft/i,
  CELEBRATE: /celebrat|cheer|win|jump|dance|victory|clap/i,
} as const;

export type AnimState = keyof typeof STATE_WORDS;

export interface AnimController {
  mixer: AnimationMixer;
  states: Record<AnimState, AnimationClip | undefined>;
  has(state: AnimState): boolean;
  play(state: AnimState, fade?: number): AnimController;
  playOnce(state: AnimState, then?: AnimState, fade?: number): AnimController;
  update(dt: number): void;
  dispose(): void;
}

/** The frame loop moves every one of them. */
export const ANIM_CONTROLLERS: AnimController[] = [];

export const clipNamed = (
  clips: readonly AnimationClip[],
  words: RegExp,
): AnimationClip | undefined => clips.find(clip => words.test(clip.name));

/** Four states for any rigged figure; the clips are found by their names. */
export function makeAnimController(
  root: Object3D,
  clips?: readonly AnimationClip[],
): AnimController;
export function makeAnimController(
  root?: Object3D | null,
  clips?: readonly AnimationClip[],
): AnimController | null;
export function makeAnimController(
  root?: Object3D | null,
  clips: readonly AnimationClip[] = [],
): AnimController | null {
  if (!root) return null;
  const mixer = new AnimationMixer(root);
  const states = {
    IDLE: clipNamed(clips, STATE_WORDS.IDLE),
    WALK: clipNamed(clips, STATE_WORDS.WALK) ?? clips.at(0),
    BUILD: clipNamed(clips, STATE_WORDS.BUILD),
    CELEBRATE: clipNamed(clips, STATE_WORDS.CELEBRATE),
  };
  let current: AnimationAction | undefined;
  /** What follows when the current action, which plays once, has ended. */
  let afterwards: (() => void) | undefined;

  function start(state: AnimState, fade: number, then?: () => void): void {
    const clip = states[state];
    const next = clip && mixer.clipAction(clip);
    if (next === current && !then && !afterwards) return;
    current?.fadeOut(fade);
    current = next;
    afterwards = then;
    if (!next) return;
    next.clampWhenFinished = true;
    next.setLoop(then ? LoopOnce : LoopRepeat, Infinity);
    next.reset().setEffectiveTimeScale(1).setEffectiveWeight(1).fadeIn(fade).play();
  }

  mixer.addEventListener('finished', ({ action }) => {
    if (action === current) afterwards?.();
  });

  const controller: AnimController = {
    mixer,
    states,
    has: state => states[state] !== undefined,
    play(state, fade = ANIM_FADE) {
      start(state, fade);
      return controller;
    },
    playOnce(state, then, fade = ANIM_FADE) {
      if (states[state]) start(state, fade, () => start(then ?? 'IDLE', fade));
      else if (then) start(then, fade);
      return controller;
    },
    update: dt => void mixer.update(dt),
    dispose() {
      mixer.stopAllAction().uncacheRoot(root);
      const index = ANIM_CONTROLLERS.indexOf(controller);
      if (index >= 0) ANIM_CONTROLLERS.splice(index, 1);
    },
  };
  ANIM_CONTROLLERS.push(controller);
  return controller;
}
