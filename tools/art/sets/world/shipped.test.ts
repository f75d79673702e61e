/*
 * Measures the finished files on disk, not the code that makes them. Small helpers open a model,
 * flatten it to triangle corners or find a bone's place, and the tests compare the results with
 * the numbers the world works with. `during` plays a clip by moving the bones of the opened model
 * and leaves them in the last frame, so a test must read anything about the resting pose before
 * calling it.
 */
import { readdirSync, readFileSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { type Document, type Node, NodeIO } from '@gltf-transform/core';
import { ALL_EXTENSIONS } from '@gltf-transform/extensions';
import { MeshoptDecoder } from 'meshoptimizer';
import { Box3, Matrix4, Ray, Vector3 } from 'three';
import { describe, expect, test } from 'vitest';
import { KIT } from '../../fingerprint';

/** Reads the files that the 3D world loads, whichever set made them, and checks what it relies on. */

const WORLD = join(KIT, '../../public/prototype_3d_empire');
/**
 * Read while the tests are being collected, since `test.each` needs the list by then. Paths are
 * relative to `WORLD` and include the subfolder.
 */
const FILES = readdirSync(WORLD, { recursive: true, encoding: 'utf8' }).sort();
const MODELS = FILES.filter(file => file.endsWith('.glb'));

// The decoder gets ready asynchronously, and the reader needs it to unpack compressed meshes.
await MeshoptDecoder.ready;
const reader = new NodeIO()
  .registerExtensions(ALL_EXTENSIONS)
  .registerDependencies({ 'meshopt.decoder': MeshoptDecoder });
/**
 * Reads the file anew on each call, so bones moved in one test do not disturb another.
 */
const open = (file: string) => reader.read(join(WORLD, file));
const character = (name: string) => open(`characters/${name}.glb`);
const building = (name: string) => open(`buildings/${name}.glb`);

/**
 * Gives the raw shapes without the placement of their nodes, so everything measured from corners
 * is in the mesh's own space.
 */
const shapesOf = (model: Document) =>
  model
    .getRoot()
    .listMeshes()
    .flatMap(mesh => mesh.listPrimitives());

/** Three for each triangle, as modelled. */
const cornersOf = (model: Document) =>
  shapesOf(model).flatMap(shape =>
    Array.from(shape.getIndices()!.getArray() as ArrayLike<number>, vertex =>
      new Vector3().fromArray(shape.getAttribute('POSITION')!.getElement(vertex, [])),
    ),
  );

const boxOf = (model: Document) => new Box3().setFromPoints(cornersOf(model));
const sizeOf = (model: Document) => boxOf(model).getSize(new Vector3());
const nodeOf = (model: Document, name: string) =>
  model
    .getRoot()
    .listNodes()
    .find(node => node.getName() === name)!;
/**
 * `offset` is a point in the node's own space. It is overwritten with the result, so pass a fresh
 * vector each time.
 */
const placeOf = (node: Node, offset = new Vector3()) =>
  offset.applyMatrix4(new Matrix4().fromArray(node.getWorldMatrix()));
const clipNamesOf = (model: Document) =>
  model
    .getRoot()
    .listAnimations()
    .map(clip => clip.getName());

/** Where a line from far ahead first meets the model. */
function frontAt(model: Document, x: number, y: number): number {
  const corners = cornersOf(model);
  const ray = new Ray(new Vector3(x, y, 50), new Vector3(0, 0, -1));
  // Stays at -Infinity when the line misses, which fails the comparisons that use it.
  let front = -Infinity;
  for (let i = 0; i < corners.length; i += 3) {
    // `true` ignores triangles seen from behind.
    const hit = ray.intersectTriangle(
      corners[i],
      corners[i + 1],
      corners[i + 2],
      true,
      new Vector3(),
    );
    // The line comes from z 50 toward -z, so the largest z is the first thing it meets.
    if (hit) front = Math.max(front, hit.z);
  }
  return front;
}

/** Puts the model's bones into each frame of a clip in turn, and answers what `look` saw there. */
function during<Seen>(
  model: Document,
  name: string,
  look: (seconds: number) => Seen,
  from = model,
): Seen[] {
  // `from` may be another file than `model`: its channels are matched to the model's bones by
  // name.
  const channels = from
    .getRoot()
    .listAnimations()
    .find(clip => clip.getName() === name)!
    .listChannels();
  // The times come from the first channel, and the frame's number then picks the value in every
  // channel. All channels of a clip must therefore have the same key times.
  return Array.from(
    channels[0].getSampler()!.getInput()!.getArray() as ArrayLike<number>,
    (seconds, frame) => {
      for (const channel of channels) {
        const bone = nodeOf(model, channel.getTargetNode()!.getName());
        // Only rotations have a fourth number, so `w` is undefined for the other two and is not
        // used there.
        const [x, y, z, w] = channel.getSampler()!.getOutput()!.getElement<number[]>(frame, []);
        if (channel.getTargetPath() === 'rotation') bone.setRotation([x, y, z, w]);
        else if (channel.getTargetPath() === 'scale') bone.setScale([x, y, z]);
        else bone.setTranslation([x, y, z]);
      }
      return look(seconds);
    },
  );
}

/** The first row that matches holds. */
const BUDGETS: [file: RegExp, triangles: number][] = [
  [/tree_(spruce|birch)/, 900],
  [/characters\//, 5500],
  [/./, 6000],
];

test.each(MODELS)('%s is one light file that stands on its origin', async file => {
  const model = await open(file);
  const root = model.getRoot();
  expect(root.listExtensionsUsed().map(used => used.extensionName)).toContain(
    'EXT_meshopt_compression',
  );
  expect(root.listCameras()).toEqual([]);
  // Files that hold only a clip stop here and skip the checks on texture, triangles and footing.
  if (/anim_|hero_gather/.test(file)) return expect(root.listAnimations()).toHaveLength(1);

  // Toon materials keep a colour map and drop the colours of vertices.
  expect(root.listTextures()).toHaveLength(1);
  for (const shape of shapesOf(model)) {
    expect(shape.getMaterial()?.getBaseColorTexture()).toBe(root.listTextures()[0]);
    expect(shape.listSemantics()).not.toContain('COLOR_0');
  }
  // The last pattern matches any name, so a row is always found. A character matches the second
  // row first and gets 5500, not 6000.
  const budget = BUDGETS.find(([files]) => files.test(file))![1];
  expect(cornersOf(model).length / 3).toBeLessThanOrEqual(budget);

  const box = boxOf(model);
  const size = sizeOf(model);
  const middle = box.getCenter(new Vector3());
  // A model 4 wide may have its middle up to 1.2 from the origin, which leaves room for houses
  // slid to fit their doorway.
  expect(Math.hypot(middle.x, middle.z)).toBeLessThan(Math.max(size.x, size.z) * 0.3);
  // The world lifts a model by its lowest point, so a buried part would leave it floating.
  if (!file.includes('sails')) expect(Math.abs(box.min.y)).toBeLessThan(size.y * 0.03);
});

test.each([
  ['models', /\.glb$/, 6],
  ['textures', /^(textures|assets|ui)\/.*\.(webp|jpg|png)$/, 1.5],
])('all %s together stay light', (_name, kind, megabytes) => {
  const sizes = FILES.filter(file => kind.test(file)).map(file => statSync(join(WORLD, file)).size);
  // Keeps a pattern or folder that finds almost nothing from passing as light.
  expect(sizes.length).toBeGreaterThan(10);
  expect(sizes.reduce((sum, size) => sum + size) / 1e6).toBeLessThan(megabytes);
});

test('all that the manifest offers for download is there', () => {
  const { assets } = JSON.parse(readFileSync(join(WORLD, 'assets_manifest.json'), 'utf8'));
  // The count is exact, so a new entry in the manifest needs a change here. Models that the
  // manifest does not list are allowed.
  expect(Object.keys(assets)).toHaveLength(13);
  expect(MODELS).toEqual(expect.arrayContaining(Object.keys(assets)));
});

describe('people', () => {
  const HERO_CLIPS = [/^walk/i, /idle/i, /jog|run/i, /jump/i, /land/i, /chop/i, /swim/i];
  const POSE_FIX_BONES = [
    'clavicle_l',
    'clavicle_r',
    'upperarm_l',
    'upperarm_r',
    'spine_01',
    'spine_02',
    'spine_03',
  ];

  test.each([
    ['hero_v2', HERO_CLIPS],
    ['hero_architect_opt', HERO_CLIPS],
    ['villager_warm', [/walk/i]],
    ['ancestor_guide', [/idle/i]],
    ['village_girl_opt', []],
    ['deer', [/^idle$/i, /^walk$/i]],
  ])(
    '%s has one clip for each name that the world asks for, and its root bone first',
    async (name, asked) => {
      const model = await (name === 'deer' ? building('deer_rigged') : character(name));
      const clips = clipNamesOf(model);
      // Each pattern must match exactly one clip: `Walk` beside `Walk2` would count 2 and fail.
      // The check on length below then rules out clips that nobody asked for.
      expect(asked.map(pattern => clips.filter(clip => pattern.test(clip)).length)).toEqual(
        asked.map(() => 1),
      );
      expect(clips).toHaveLength(asked.length);
      const bones = model
        .getRoot()
        .listSkins()[0]
        .listJoints()
        .map(bone => bone.getName());
      expect(bones[0]).toBe('root');
      if (name !== 'deer') expect(bones).toEqual(expect.arrayContaining(POSE_FIX_BONES));
    },
  );

  test.each([
    'hero_v2',
    'villager_warm',
    'ancestor_guide',
    'village_girl_opt',
    'merchant_lady2_opt',
  ])('the toes of %s point forward', async name => {
    // Takes only the corners lowest on the feet, in the pose the mesh was modelled in.
    const soles = new Box3().setFromPoints(
      cornersOf(await character(name)).filter(({ y }) => y < 0.04),
    );
    // With heels reaching back to -0.08, the toes must reach beyond 0.12.
    expect(soles.max.z).toBeGreaterThan(-soles.min.z * 1.5);
  });

  test('a worker is 1.5 tall as he comes', async () => {
    expect(sizeOf(await character('villager_warm')).y).toBeCloseTo(1.5, 1);
  });

  // The world's speed in units a second, and how fast it plays the clip then.
  test.each([
    ['hero_v2', 'Walk', 3.2, 1.5],
    ['hero_v2', 'Walk', 3.6, 1.5],
    ['hero_v2', 'Jog', 3.6 * 1.7, 1.25],
    ['villager_warm', 'Walk', 1.15, 1.25],
  ])('the standing foot of %s does not slide in %s at %f', async (name, clip, speed, timeScale) => {
    const model = await character(name);
    const ankle = nodeOf(model, 'foot_l');
    // Must be read before `during` moves the bones.
    const resting = placeOf(ankle).y;
    // Among the first 12 frames, the foot counts as standing while its ankle is within 0.012 of
    // its resting height.
    const down = during(model, clip, seconds => ({ seconds, at: placeOf(ankle) }))
      .slice(0, 12)
      .filter(({ at }) => Math.abs(at.y - resting) < 0.012);
    expect(down.length).toBeGreaterThan(2);
    const [first, last] = [down[0], down[down.length - 1]];
    // The clip walks on the spot, so a standing foot moves backward as fast as the body should
    // move forward. At 3.2 units a second and a time scale of 1.5, the clip must carry the foot
    // back at about 2.13. The result may be off by 15 %, which lets one clip serve both 3.2 and
    // 3.6.
    const backward = ((first.at.z - last.at.z) / (last.seconds - first.seconds)) * timeScale;
    expect(Math.abs(backward / speed - 1)).toBeLessThan(0.15);
  });

  test.each([
    ['hero_v2', 'hero_v2', 'Chop', 'axe'],
    ['villager_warm', 'anim_chop', 'Chop', 'axe'],
    ['villager_warm', 'anim_mine', 'Mine', 'pick'],
    ['villager_warm', 'anim_build', 'Build', 'hammer'],
  ])('%s draws the tool of %s and keeps it clear of his head', async (name, clips, clip, tool) => {
    const model = await character(name);
    const bone = nodeOf(model, `tool_${tool}`);
    // At rest the tool is shrunk to almost nothing, and the clip itself has to scale it up. After
    // `during`, the bone still has the scale of the last frame, which is why the check for 1 comes
    // later.
    expect(bone.getScale()[0]).toBeLessThan(0.01);
    const length = tool === 'hammer' ? 0.25 : 0.42;
    const gaps = during(
      model,
      clip,
      () => {
        const head = placeOf(nodeOf(model, 'head'), new Vector3(0, 0.2, 0));
        // Tests the middle and the far end of the tool along the bone's own z, so 0.21 and 0.42
        // for an axe.
        return [0.5, 1].map(share =>
          placeOf(bone, new Vector3(0, 0, length * share)).distanceTo(head),
        );
      },
      await character(clips),
    );
    expect(bone.getScale()[0]).toBeCloseTo(1);
    expect(Math.min(...gaps.flat())).toBeGreaterThan(0.3);
  });

  test.each(['anim_swim', 'hero_gather'])('%s moves the bones of the hero', async name => {
    const [hero, clips] = [await character('hero_v2'), await character(name)];
    const heights = during(
      hero,
      clipNamesOf(clips)[0],
      () => placeOf(nodeOf(hero, 'head')).y,
      clips,
    );
    // The head must come below 1 in at least one frame, so a clip that leaves the hero upright
    // fails.
    expect(Math.min(...heights)).toBeLessThan(1);
  });
});

describe('buildings', () => {
  // The number of the plot: the model is fitted to 1.8 times that, and its doorway stands at half.
  test.each([
    ['town_center', 5],
    ['izba_opt', 3],
    ['farm_warm', 5],
    ['farm_warm', 4],
    ['temple_ancestors_opt', 4],
    ['cottage_warm', 3.9],
    ['bakery_opt', 4],
    ['mine_warm', 3.4],
    ['quarry', 3.4],
    ['gostiny_market', 4.4],
    ['civic_terem', 4.6],
    ['veles_library', 4.6],
    ['market_stand_opt', 2.6],
    ['school_warm', 5.5],
    ['terem_opt', 4.2],
    ['windmill_body', 4.2],
  ])(
    'the door of %s faces forward and meets the lit doorway of a plot of %f',
    async (name, foot) => {
      const model = await building(name);
      const { x, y, z } = sizeOf(model);
      // The mill is scaled to a height of 6 and the others to their plot: a plot of 3 makes the
      // longer side 5.4.
      const fit = name === 'windmill_body' ? 6 / y : (foot * 1.8) / Math.max(x, z);
      // Probes the same spot, x 0.05 and y 1.1, as `withDoorInPlace`. That function puts the door
      // 0.18 ahead in the model's own units, so a house scaled by 1 lands at 0.18 and one scaled
      // by 0.5 just at the lower limit of 0.09.
      const ahead = frontAt(model, 0.05, 1.1) * fit - foot / 2;
      expect(ahead).toBeGreaterThan(0.09);
      expect(ahead).toBeLessThan(0.25);
    },
  );

  test('the sails turn about their middle and pass the mill without touching it', async () => {
    const [mill, sails] = [await building('windmill_body'), await building('windmill_sails')];
    // The sails are modelled round the origin, so turning them does not make them wobble.
    expect(boxOf(sails).getCenter(new Vector3()).length()).toBeLessThan(0.01);
    expect(sizeOf(mill).y).toBeCloseTo(6, 1);
    expect(frontAt(mill, 0.01, 3.5)).toBeCloseTo(1.35, 1);
    // Looks for corners of the mill within 0.05 of the plane where the sails turn, z 1.35, in the
    // ring that they sweep round the hub at height 3.5. The innermost 0.2 is left out, since the
    // mill's front reaches that plane there.
    const touched = cornersOf(mill).filter(({ x, y, z }) => {
      const fromHub = Math.hypot(x, y - 3.5);
      return fromHub > 0.2 && fromHub < 1.89 && Math.abs(z - 1.35) < 0.05;
    });
    expect(touched).toEqual([]);
  });

  test('the bridge lies along x, and the swan looks toward -x', async () => {
    const bridge = sizeOf(await building('footbridge_opt'));
    expect(bridge.x).toBeGreaterThan(bridge.z);
    const swan = cornersOf(await building('swan_opt'));
    // Takes the highest corner as the head.
    expect(swan.reduce((top, corner) => (corner.y > top.y ? corner : top)).x).toBeLessThan(0);
  });
});
