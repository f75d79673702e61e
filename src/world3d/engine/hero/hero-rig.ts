import {
  type AnimationAction,
  type AnimationClip,
  AnimationMixer,
  LoopOnce,
  type Object3D,
} from 'three';
import { clipNamed } from '../animation-controller';
import { inPlace, restPoseOf } from './clip-rebase';
import { makePoseFix } from './shoulder-relax';

/** `fade`: the seconds in which a pose takes over from the one before. */
const POSES = {
  idle: { words: /idle/i, timeScale: 1, fade: 0.2, once: false },
  walk: { words: /^walk/i, timeScale: 1.35, fade: 0.15, once: false },
  run: { words: /jog|run/i, timeScale: 1.25, fade: 0.18, once: false },
  swim: { words: /swim/i, timeScale: 1, fade: 0.25, once: false },
  jump: { words: /jump/i, timeScale: 1.3, fade: 0.06, once: true },
  land: { words: /land/i, timeScale: 1.6, fade: 0.06, once: true },
  chop: { words: /chop/i, timeScale: 1.35, fade: 0.1, once: true },
  gather: { words: /gather/i, timeScale: 1.15, fade: 0.12, once: true },
} as const;

export type Pose = keyof typeof POSES;
export type HeroRig = ReturnType<typeof makeHeroRig>;

/**
 * The clips of one hero model. One pose at a time leads, and the weights always add up to one:
 * with less, the figure would snap towards its bind pose whenever the player changes his mind.
 */
export function makeHeroRig(figure: Object3D, ownClips: readonly AnimationClip[]) {
  const restPose = restPoseOf(figure);
  const heroPoseFix = makePoseFix(figure, restPose);
  const mixer = new AnimationMixer(figure);
  const clips = new Map<Pose, AnimationClip>();
  const actions = new Map<Pose, AnimationAction>();
  let leading: Pose | undefined;

  /** Gives a pose its clip, unless it has one. */
  function offer(pose: Pose, clip: AnimationClip | undefined): void {
    if (!clip || clips.has(pose)) return;
    clips.set(pose, pose === 'walk' || pose === 'gather' ? inPlace(clip, figure) : clip);
  }

  function actionOf(pose: Pose): AnimationAction | undefined {
    const clip = clips.get(pose);
    if (clip && !actions.has(pose)) {
      const action = mixer.clipAction(clip);
      if (POSES[pose].once) action.setLoop(LoopOnce, 1);
      actions.set(
        pose,
        Object.assign(action, {
          weight: 0,
          timeScale: POSES[pose].timeScale,
          clampWhenFinished: true,
        }),
      );
    }
    return actions.get(pose);
  }

  /** Starts a pose from its beginning. Answers the seconds that it lasts, 0 without a clip. */
  function restart(pose: Pose): number {
    const action = actionOf(pose)?.reset().play();
    return action ? action.getClip().duration / action.timeScale : 0;
  }

  function lead(pose: Pose, action: AnimationAction, dt: number): void {
    if (pose !== leading && !action.isScheduled()) restart(pose);
    const before = action.weight;
    action.weight = leading ? Math.min(1, before + dt / POSES[pose].fade) : 1;
    leading = pose;
    for (const other of actions.values()) {
      if (other === action || other.weight === 0) continue;
      other.weight *= before < 1 ? (1 - action.weight) / (1 - before) : 0;
      if (other.weight === 0) other.stop();
    }
  }

  for (const pose of Object.keys(POSES) as Pose[])
    offer(pose, clipNamed(ownClips, POSES[pose].words));
  offer('walk', clipNamed(ownClips, /walk/i) ?? ownClips.at(0));

  return {
    clips,
    actions,
    restPose,
    offer,
    restart,
    /** A pose without a clip is shown by the walk, which stands still unless he is `afoot`. */
    update(wanted: Pose, afoot: boolean, walkPace: number, dt: number): void {
      const pose = clips.has(wanted) ? wanted : 'walk';
      const action = actionOf(pose);
      if (!action) return;
      if (pose === 'walk') action.timeScale = afoot ? walkPace : 0;
      lead(pose, action, dt);
      mixer.update(dt);
      heroPoseFix();
    },
    dispose: (): void => mixer.stopAllAction().uncacheRoot(figure),
  };
}
