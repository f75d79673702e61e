/*
 * Checks how clips turn into poses on small made-up figures, by reading bone angles after a run of
 * frames. Three tests go through the shared heroMotion: dress puts a fresh rig into it, animate
 * steps it, and the bones that dress returned show the blended result. The other two call
 * retargetClip and makeAnimController directly. Since a clip holds one angle throughout, the angle
 * read tells which clip leads.
 */
import {
  AnimationClip,
  Bone,
  Group,
  Quaternion,
  QuaternionKeyframeTrack,
  Skeleton,
  SkinnedMesh,
  Vector3,
  VectorKeyframeTrack,
} from 'three';
import { expect, test } from 'vitest';
import { ANIM_CONTROLLERS, makeAnimController } from '../animation-controller';
import { restPoseOf, retargetClip } from './clip-rebase';
import { animateHero, endHeroGather, heroMotion, playHeroGather, setHeroRun } from './hero-actions';
import { makeHeroRig } from './hero-rig';

/**
 * Turns about the X axis alone, so a bone's rotation.x reads the same angle back.
 */
const turn = (rad: number) => new Quaternion().setFromAxisAngle(new Vector3(1, 0, 0), rad);

/** A figure whose bones all rest at one turn. */
function figureOf(names: string[], restRad = 0) {
  const bones = names.map(name => Object.assign(new Bone(), { name }));
  for (const bone of bones) bone.quaternion.copy(turn(restRad));
  const figure = new Group().add(
    ...bones,
    Object.assign(new SkinnedMesh(), { skeleton: new Skeleton(bones) }),
  );
  return { figure, bones };
}

/** A second in which one bone is held at a turn, five units from its place. */
const clip = (name: string, rad: number, bone = 'hips') =>
  new AnimationClip(name, 1, [
    new QuaternionKeyframeTrack(`${bone}.quaternion`, [0], turn(rad).toArray()),
    new VectorKeyframeTrack(`${bone}.position`, [0], [0, 0, 5]),
  ]);

function dress(clips: AnimationClip[], names = ['hips']): Bone[] {
  const { figure, bones } = figureOf(names);
  // heroMotion outlives a test, so pace, running and gesture are put back along with the new rig.
  Object.assign(heroMotion, {
    rig: makeHeroRig(figure, clips),
    walkPace: 0,
    running: false,
    gesture: null,
  });
  return bones;
}

function animate(frames: number): void {
  for (let i = 0; i < frames; i++) animateHero(1 / 60);
}

test('however fast the player changes his mind, the figure never sinks towards its bind pose', () => {
  const [hips] = dress([clip('Idle', 1), clip('Walk_Loop', 1.1), clip('Jog', 1.2)]);
  for (let i = 0; i < 60; i++) {
    // Pace runs 0, 1.5, 1.5 and the run is on at every third step, so idle, walk and run are asked
    // for in turn. With 1 to 4 frames each, at most 0.067 s, no fade is finished before the next
    // begins.
    heroMotion.walkPace = i % 3 && 1.5;
    setHeroRun(i % 3 === 2);
    animate(1 + (i % 4));
    // The lowest clip angle is 1 and the bind pose is 0. Weights adding up to 0.9 would let the
    // mixer fill in a tenth of the bind pose and pull the angle below 1.
    expect(hips.rotation.x).toBeGreaterThan(0.999);
  }
  setHeroRun(false);
  heroMotion.walkPace = 1.5;
  // 20 frames are a third of a second, longer than the fades of walk (0.15) and idle (0.2).
  animate(20);
  expect(hips.rotation.x).toBeCloseTo(1.1);
  expect(hips.position.z).toBe(0);
  heroMotion.walkPace = 0;
  animate(20);
  expect(hips.rotation.x).toBeCloseTo(1);
});

test('berries are chopped until the pick-up has arrived, and without clips nothing plays', () => {
  const [hips] = dress([clip('Idle', 0.2), clip('Chop', 1)]);
  expect(playHeroGather('food')).toBeCloseTo(1 / 1.35);
  // The name Stoop does not match the words for gather, so the clip has to be offered for that
  // pose by hand.
  heroMotion.rig?.offer('gather', clip('Stoop', 0.6));
  expect(playHeroGather('food')).toBeCloseTo(1 / 1.15);
  // 1.5 s outlast the clip's 0.87 s; its last pose is held until the gathering is ended.
  animate(90);
  expect(hips.rotation.x).toBeCloseTo(0.6);
  endHeroGather();
  animate(20);
  expect(hips.rotation.x).toBeCloseTo(0.2);

  dress([]);
  animate(1);
  expect(playHeroGather('wood')).toBe(0);
});

test('shoulders are lowered once, not further with every frame of a held pose', () => {
  const [left] = dress([clip('Idle', 1, 'clavicle_l')], ['clavicle_l', 'clavicle_r']);
  animate(30);
  // Rest is 0 and the pull is -0.14, so 1 is carried to 1.14. Repeating it on the result would add
  // more with each of the 30 frames.
  expect(left.rotation.x).toBeCloseTo(1.14);
});

test('a clip of another rig keeps its movement from rest, and loses its bone lengths', () => {
  const foreign = {
    scene: figureOf(['RigNeck'], 0.3).figure,
    animations: [clip('Chop', 0.8, 'RigNeck')],
  };
  const tracks = retargetClip(foreign, restPoseOf(figureOf(['neck'], -0.2).figure))?.tracks ?? [];
  expect(tracks.map(track => track.name)).toEqual(['neck.quaternion']);
  // 0.8 is 0.5 away from the foreign rest of 0.3; the same 0.5 from a rest of -0.2 gives 0.3.
  expect(new Quaternion().fromArray(tracks[0].values).angleTo(turn(0.3))).toBeLessThan(0.001);
});

test('a villager cheers once and goes back to work; what he has no clip for changes nothing', () => {
  const { figure, bones } = figureOf(['hips']);
  const villager = makeAnimController(figure, [clip('Hammer', 0.4), clip('Victory', 1)]);
  const after = (seconds: number) => {
    for (let i = 0; i < seconds * 10; i++) villager.update(0.1);
    return bones[0].rotation.x;
  };
  villager.playOnce('CELEBRATE', 'BUILD');
  // The cheer lasts 1 s: after 0.8 s it still shows, and after 1.8 s the hammering has taken over.
  expect(after(0.8)).toBeCloseTo(1);
  expect(after(1)).toBeCloseTo(0.4);
  villager.playOnce('IDLE');
  expect(after(3)).toBeCloseTo(0.4);
  villager.dispose();
  expect(ANIM_CONTROLLERS).not.toContain(villager);
});
