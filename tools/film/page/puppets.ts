/*
 * Loads models as JSON and turns them into puppets that can be placed and posed again for each
 * picture. A shape is fetched once and shared by its puppets, while each has bones of its own, so
 * twins can hold different poses. A model without bones becomes a plain mesh. Placing sets the
 * whole state afresh, so nothing lingers from the picture before.
 */
import {
  Bone,
  BufferGeometry,
  CircleGeometry,
  Float32BufferAttribute,
  type Material,
  Mesh,
  MeshBasicMaterial,
  Skeleton,
  SkinnedMesh,
  Uint16BufferAttribute,
} from 'three';
import type { ModelFile } from '../models/model-files';
import type { Placed } from '../script';

/**
 * Filled when a model has finished loading, and keyed by its name.
 */
const loaded = new Map<string, { shape: BufferGeometry; bones: ModelFile['bones'] }>();

async function load(name: string) {
  const file: ModelFile = await (await fetch(`/${name}.json`)).json();
  const shape = new BufferGeometry()
    .setIndex(file.index)
    .setAttribute('position', new Float32BufferAttribute(file.position, 3))
    .setAttribute('normal', new Float32BufferAttribute(file.normal, 3))
    .setAttribute('uv', new Float32BufferAttribute(file.places, 2));
  if (file.bones.length) {
    shape.setAttribute('skinIndex', new Uint16BufferAttribute(file.joints, 4));
    shape.setAttribute('skinWeight', new Float32BufferAttribute(file.weights, 4));
  }
  const model = { shape, bones: file.bones };
  loaded.set(name, model);
  return model;
}

export interface Puppet {
  mesh: Mesh;
  place(placed: Placed): void;
}

const BLOT = new CircleGeometry(1, 24).rotateX(-Math.PI / 2).translate(0, 0.035, 0);
/**
 * Four discs lie over one another: at the middle their opacities add up to 1 - 0.9^4, about 0.34,
 * and fade in steps outwards. They write no depth, so none hides another.
 */
const SHADE = new MeshBasicMaterial({
  color: '#2f2338',
  opacity: 0.1,
  transparent: true,
  depthWrite: false,
});

/** A cheap shadow for whoever walks through scenery whose shadows are drawn only once. */
export const footShade = (): Mesh[] =>
  [0.2, 0.26, 0.32, 0.38].map(radius => {
    const ring = new Mesh(BLOT, SHADE);
    ring.scale.set(radius, 1, radius);
    return ring;
  });

export async function makePuppet(model: string, paint: Material): Promise<Puppet> {
  const { shape, bones: rows } = loaded.get(model) ?? (await load(model));
  const mesh = rows.length ? new SkinnedMesh(shape, paint) : new Mesh(shape, paint);
  const bones = rows.map(() => new Bone());
  // The bones all exist by now, so a parent may come later in the list. An index that matches no
  // bone hangs the bone on the mesh itself.
  rows.forEach(({ parent, offset }, i) => {
    bones[i].position.set(...offset);
    (bones[parent] ?? mesh).add(bones[i]);
  });
  if (mesh instanceof SkinnedMesh) {
    // The skeleton takes its rest pose from the bones' world matrices, so they must be current
    // before binding.
    mesh.updateMatrixWorld(true);
    mesh.bind(new Skeleton(bones));
    // Bounds may not follow the pose, so the figure is drawn even when they seem out of view.
    mesh.frustumCulled = false;
  }
  return {
    mesh,
    place({ at, leanRad = 0, turnRad = 0, rollRad = 0, size = 1, pose }) {
      mesh.position.set(...at);
      // In this order the turn is outermost, so a figure leans towards where it faces.
      mesh.rotation.set(leanRad, turnRad, rollRad, 'YXZ');
      mesh.scale.fromArray(typeof size === 'number' ? [size, size, size] : size);
      rows.forEach(({ name, offset }, i) => {
        // A joint the pose leaves out returns to rest; otherwise it would keep its last turn.
        bones[i].quaternion.fromArray(pose?.turns[name] ?? [0, 0, 0, 1]);
        // `hipsAt` is added to the resting offset: 0.9 moved by -0.2 gives 0.7. Other bones stay
        // at their offsets.
        const moved = name === 'hips' ? pose?.hipsAt : undefined;
        bones[i].position.fromArray(offset.map((x, axis) => x + (moved?.[axis] ?? 0)));
      });
    },
  };
}
