/*
 * Builds what is seen of a worker: a group with a shadow, which receives the villager model once
 * that has loaded. Role clips load separately into the shared `roleClips` map, and each call of
 * `animate` looks there again, so a clip that arrives late still reaches workers made earlier.
 * `animate` first settles the role, fading from one action to the other, then pauses or releases
 * the walk, and at last advances the mixer.
 */
import {
  type AnimationAction,
  type AnimationClip,
  AnimationMixer,
  Group,
  type SkinnedMesh,
} from 'three';
import { copyOf, loadMaster, loadModel } from '../../engine/assets/model-loading';
import { addShadow } from '../../engine/land/decals';
import { castShadows } from '../../engine/scene-graph';

const FADE_SECONDS = 0.15;
const WORKER_ROLE_FILES = {
  chop: 'characters/anim_chop.glb',
  mine: 'characters/anim_mine.glb',
  build: 'characters/anim_build.glb',
};

export const roleClips = new Map<string, AnimationClip>();

/** Answers whether the file held a clip. A role without one is shown by a plain bob. */
export async function loadRoleClip(role: string, path: string): Promise<boolean> {
  // A model that did not load and a file without clips both end as undefined; an earlier clip of
  // that role then stays in the map.
  const clip = (await loadModel(path))?.animations[0];
  if (clip) roleClips.set(role, clip);
  return !!clip;
}

export function loadRoleClips(): void {
  // Nothing waits for these promises, so the clips are not there yet when this returns.
  for (const [role, path] of Object.entries(WORKER_ROLE_FILES)) loadRoleClip(role, path);
}

/** What is seen of a worker. Without its model it is invisible, and the worker works all the same. */
export function makeWorkerFigure() {
  const group = new Group();
  let mixer: AnimationMixer | undefined;
  let walk: AnimationAction | undefined;
  let working: { role: string; action: AnimationAction } | undefined;
  // Keyed by clip rather than by role name, so a clip loaded anew under the same role gets an
  // action of its own.
  const roleActions = new Map<AnimationClip, AnimationAction>();

  addShadow(group, 0.5);
  loadMaster('characters/villager_warm.glb').then(master => {
    if (!master) return;
    const model = castShadows(copyOf(master));
    const clip = master.animations.find(({ name }) => /walk/i.test(name)) ?? master.animations[0];
    group.add(model);
    // Without any clip there is no mixer, and `takeRole` then returns early for every role.
    if (!clip) return;
    mixer = new AnimationMixer(model);
    walk = mixer.clipAction(clip).setEffectiveTimeScale(1.25).play();
  });

  /** Without the root bone's travel the worker stays on his spot. */
  function inPlace(clip: AnimationClip, on: AnimationMixer): AnimationAction {
    const skin = group.getObjectByProperty('isSkinnedMesh', true) as SkinnedMesh | undefined;
    // The clip is shared by all workers, so the track is dropped from a copy.
    const copy = clip.clone();
    copy.tracks = copy.tracks.filter(
      ({ name }) => name !== `${skin?.skeleton.bones[0]?.name}.position`,
    );
    return on.clipAction(copy).setEffectiveTimeScale(1.1);
  }

  function takeRole(role: string | null): void {
    const clip = role === null ? undefined : roleClips.get(role);
    // A role whose clip is not loaded counts as no role: asking for 'mine' too early compares
    // undefined with undefined, and the walk goes on.
    if (!mixer || (clip ? role : undefined) === working?.role) return;
    (working?.action ?? walk)?.fadeOut(FADE_SECONDS);
    if (clip && !roleActions.has(clip)) roleActions.set(clip, inPlace(clip, mixer));
    const action = clip && roleActions.get(clip);
    working = role && action ? { role, action } : undefined;
    // `reset` clears the earlier fade-out; without it an action used before could stay faded away.
    (action ?? walk)?.reset().fadeIn(FADE_SECONDS).play();
  }

  return {
    group,
    role: () => working?.role,
    animate(dt: number, walking: boolean, role: string | null): void {
      takeRole(role);
      // Must follow `takeRole`, whose `reset` would lift the pause again.
      if (walk) walk.paused = !walking;
      mixer?.update(dt);
    },
  };
}
