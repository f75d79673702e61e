import {
  AnimationClip,
  type Bone,
  type KeyframeTrack,
  type Object3D,
  Quaternion,
  type SkinnedMesh,
} from 'three';

/** What a foreign rig puts before the name of every bone. */
const SOURCE_PREFIX = /^Rig:?/;
const HERO_NAMES: Record<string, string | undefined> = {
  Spine1: 'Spine01',
  Spine2: 'Spine02',
  Neck: 'neck',
};

export type RestPose = Map<string, Quaternion>;

export function bonesOf(root: Object3D): Bone[] {
  return root.getObjectsByProperty('isBone', true) as Bone[];
}

/** Take it before a clip has moved the bones. Of two bones with one name the first counts. */
export function restPoseOf(root: Object3D): RestPose {
  return new Map(
    bonesOf(root)
      .reverse()
      .map(bone => [bone.name.replace(SOURCE_PREFIX, ''), bone.quaternion.clone()]),
  );
}

/** A copy of a clip that leaves the figure where it stands, so that code alone moves it. */
export function inPlace(clip: AnimationClip, figure: Object3D): AnimationClip {
  const skins = figure.getObjectsByProperty('isSkinnedMesh', true) as SkinnedMesh[];
  const root = skins.map(skin => skin.skeleton.bones[0]).find(Boolean);
  const tracks = clip.tracks.filter(track => track.name !== `${root?.name}.position`);
  return new AnimationClip(clip.name, clip.duration, tracks);
}

function rebased(track: KeyframeTrack, source: RestPose, hero: RestPose): KeyframeTrack[] {
  const bone = track.name.split('.')[0].replace(SOURCE_PREFIX, '');
  const heroBone = HERO_NAMES[bone] ?? bone;
  const [from, to] = [source.get(bone), hero.get(heroBone)];
  // Positions and scales carry the other rig's bone lengths.
  if (!track.name.endsWith('.quaternion') || !from || !to) return [];
  const change = to.clone().multiply(from.clone().invert());
  const copy = track.clone();
  const key = new Quaternion();
  for (let i = 0; i < copy.values.length; i += 4) {
    key.fromArray(copy.values, i).premultiply(change).toArray(copy.values, i);
  }
  copy.name = `${heroBone}.quaternion`;
  return [copy];
}

/** The first clip of a file made for another rig, turned to fit the hero's. */
export function retargetClip(
  file: { scene: Object3D; animations: AnimationClip[] },
  hero: RestPose,
): AnimationClip | undefined {
  const clip = file.animations.at(0);
  if (!clip || hero.size === 0) return undefined;
  const source = restPoseOf(file.scene);
  return new AnimationClip(
    clip.name,
    clip.duration,
    clip.tracks.flatMap(track => rebased(track, source, hero)),
  );
}
