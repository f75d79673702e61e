// @vitest-environment happy-dom
import {
  BoxGeometry,
  Group,
  type InstancedMesh,
  Mesh,
  MeshBasicMaterial,
  MeshStandardMaterial,
  type PointLight,
  Texture,
  Vector3,
} from 'three';
import { beforeEach, expect, test } from 'vitest';
import { drawTogether, installBatches } from './batches';
import { lookAtPoint } from './cameras/map-camera';
import { camOcclusion, withGhosts } from './cameras/occlusion';
import { updateFPCamera } from './cameras/person-camera';
import { CameraManager } from './cameras/two-mode-camera';
import { flowPush, flowRate } from './effects/flow';
import { discard, keepShared } from './engine-switch';
import { ECS, installEntities } from './entities/world-entities';
import { onTap } from './input/tap-routing';
import { addLightPool, Glow, lendLights } from './light-pool';
import { vScreen } from './screen-points';
import { entitySources, occluderSources } from './slots';
import { cam, fpCamera, player, scene } from './view-state';

/**
 * Both the entity registry and the occlusion code read this one array through their callbacks, so
 * a test adds a house with a push. It has to be emptied in place.
 */
const buildings: Group[] = [];
entitySources.building = () => buildings;
occluderSources.push(() => buildings);

/** A box that stands in the scene. */
function stand(x: number, z: number, side = 1, height = side) {
  // The box is raised by half its height, so its base rests on y 0 and the group's position is the
  // foot of the house.
  const mesh = new Mesh(
    new BoxGeometry(side, height, side).translate(0, height / 2, 0),
    new MeshStandardMaterial(),
  );
  const group = new Group().add(mesh);
  group.position.set(x, 0, z);
  // No frame is rendered here, so world matrices are brought up to date by hand before anything
  // aims at the box.
  scene.add(group).updateMatrixWorld(true);
  return { group, mesh };
}

function repeat(times: number, step: () => void): void {
  for (let i = 0; i < times; i++) step();
}

/**
 * Projects a world point to the page with the active camera and sends it down the normal tap
 * route. A height of 0.5 aims at the middle of a box of side 1.
 */
function tapOn(x: number, z: number, height = 0): void {
  const point = vScreen({ position: new Vector3(x, 0, z) }, height);
  onTap(point.x, point.y);
}

// Scene, player and camera are shared by all the tests. The scene is cleared before the new hero
// is stood in it at (40, 40), and the registry is installed last.
beforeEach(() => {
  scene.clear();
  buildings.length = 0;
  Object.assign(player, { hero: stand(40, 40).group, moving: false, heroSel: true });
  Object.assign(cam, { viewMode: 'iso', overview: false });
  lookAtPoint(40, 40, 12);
  installEntities(CameraManager.update);
});

test('a house before the hero is drawn as glass, and the third-person camera comes in front of it', () => {
  const { group, mesh } = stand(43, 43, 2, 8);
  buildings.push(group);
  const drawnOpacity = () => {
    // The fade to glass takes several occlusion passes, so the opacity is read after four of them.
    repeat(4, camOcclusion);
    return withGhosts(() => mesh.material.opacity);
  };
  // The glass opacity holds only inside `withGhosts`; read outside it, the same material is back
  // at 1.
  expect([drawnOpacity(), mesh.material.opacity]).toEqual([0.22, 1]);
  player.hero?.position.set(43, 0, 46);
  expect(drawnOpacity()).toBe(1);

  Object.assign(cam, { viewMode: 'third', fpYaw: 0, fpPitch: 0.3 });
  updateFPCamera();
  camOcclusion();
  // The house covers z 42 to 44 and the hero stands at z 46, so the camera stops 0.3 before the
  // wall.
  expect(fpCamera.position.z).toBeCloseTo(44.3, 1);
});

test('the registry adopts at every fifteenth step, and shades a model that comes later', () => {
  ECS.step(0);
  const { group, mesh } = stand(46, 40);
  const shadow = new Mesh(mesh.geometry, new MeshBasicMaterial());
  // `clear` empties the group and returns it, so the registry first meets a house without a model.
  buildings.push(group.clear());
  // The house arrived after the first step: 14 more leave the hero alone in the registry, and the
  // fifteenth adopts it.
  repeat(14, () => ECS.step(0));
  expect(ECS.snapshot().byKind).toEqual({ hero: 1 });
  ECS.step(0);
  expect(ECS.serialize().entities[1]).toEqual({
    id: 2,
    kind: 'building',
    pos: { x: 46, y: 0, z: 40 },
    vel: null,
    health: null,
  });

  // The model joins a group that is already adopted. The count stays at 2, the standard material
  // turns into a toon one, and the basic material of the shadow is left as it is.
  group.add(mesh, shadow);
  repeat(15, () => ECS.step(0));
  expect([ECS.count, mesh.material.type, shadow.material.type]).toEqual([
    2,
    'MeshToonMaterial',
    'MeshBasicMaterial',
  ]);
});

test('in the overview a tap selects; only the hero can be sent, and what is gone takes no tap', () => {
  const house = stand(46, 40).group;
  buildings.push(house);
  CameraManager.toggle();
  // 70 steps of 1/60 s are about 1.2 s, enough for the camera to reach its overview values.
  repeat(70, () => ECS.step(1 / 60));
  expect([cam.viewSize, cam.camElev, cam.advCamFollow]).toEqual([22, 1.5, false]);

  tapOn(46, 40, 0.5);
  // The same spot of ground is tapped twice: with the building selected nobody moves, with the
  // hero selected it becomes his target.
  tapOn(35.2, 44.4);
  expect([CameraManager.selected?.kind, player.moving]).toEqual(['building', false]);
  tapOn(40, 40, 0.5);
  tapOn(35.2, 44.4);
  expect(player.moveTarget.distanceTo(new Vector3(35.2, 0, 44.4))).toBeLessThan(0.01);

  // The house leaves the scene but stays in `buildings`. The tap passes through to the ground
  // behind it, so the hero stays selected and is sent there.
  house.removeFromParent();
  tapOn(46, 40, 0.5);
  expect(CameraManager.selected?.kind).toBe('hero');
  expect(player.moveTarget.x).toBeGreaterThan(44);
});

test('any number of glows share the same few lights, which go to the nearest that can be seen', () => {
  addLightPool();
  const lights = scene.getObjectsByProperty('isPointLight', true) as PointLight[];
  const glows = [1, 2, 3, 4, 5, 6, 7].map(x => new Glow(0xffffff, 2, 6).translateX(x));
  scene.add(...glows).updateMatrixWorld(true);
  const litFrom = (x: number) => {
    // Ten steps of 0.1 s let the lights finish fading, since only those at the full intensity of 2
    // are counted below.
    repeat(10, () => lendLights(new Vector3(x, 0, 0), 0.1));
    return lights
      .filter(light => light.intensity === 2)
      .map(light => light.position.x)
      .sort();
  };
  expect(litFrom(0)).toEqual([1, 2, 3, 4]);
  // Seen from x 9, the glows at 7 and 6 would be nearest, but one is removed and the other hidden,
  // so the four lights go to 5, 4, 3 and 2.
  glows[6].removeFromParent();
  glows[5].visible = false;
  expect(litFrom(9)).toEqual([2, 3, 4, 5]);
});

test('like meshes are drawn in one call, however many, but not the hidden, the removed or the repainted', () => {
  installBatches();
  const { mesh: first } = stand(0, 0);
  // Clones share geometry and material with the first mesh, which is what makes them alike.
  const posts = Array.from({ length: 100 }, (_, x) => drawTogether(first.clone().translateX(x)));
  scene
    .clear()
    .add(...posts)
    .updateMatrixWorld(true);
  posts[0].visible = false;
  posts[1].removeFromParent();
  posts[2].material = new MeshStandardMaterial();
  const drawn = () => scene.children.filter(child => child.visible);

  // The scene's render hooks are called by hand, as there is no renderer in this test.
  (scene.onBeforeRender as () => void)();
  const [alone, many] = drawn() as [Mesh, InstancedMesh];
  // Of 100 posts, 0 is hidden, 1 removed and 2 repainted. Post 2 is drawn alone and 3 to 99 make
  // the 97 instances.
  expect([drawn().length, alone.position.x, many.count]).toEqual([2, 2, 97]);
  // Each instance takes 16 numbers, with the x offset at index 12, so this reads the last
  // instance: post 99.
  expect(many.instanceMatrix.array[96 * 16 + 12]).toBe(99);
  (scene.onAfterRender as () => void)();
  expect(drawn().map(post => post.position.x)).toEqual(posts.slice(2).map(post => post.position.x));
});

test('a discarded thing frees what is its own, and leaves what others draw with', () => {
  const { group, mesh } = stand(0, 0);
  mesh.material.map = new Texture();
  const freed: string[] = [];
  keepShared(mesh.geometry).addEventListener('dispose', () => freed.push('geometry'));
  mesh.material.addEventListener('dispose', () => freed.push('material'));
  mesh.material.map.addEventListener('dispose', () => freed.push('texture'));
  discard(group);
  // The geometry is missing from the list because `keepShared` marked it.
  expect([freed, group.parent]).toEqual([['texture', 'material'], null]);
});

test('the flow counts from the fourth answer on, and only the last eight', () => {
  const rates = [0, 0, 0, 1, 1, 1, 1, 1, 1].map(answer => {
    flowPush(answer === 1);
    return flowRate();
  });
  // Three answers still give the starting 0.75. The fourth makes it 1 of 4, the eighth 5 of 8, and
  // the ninth pushes out the oldest miss: 6 of 8.
  expect([rates[2], rates[3], rates[7], rates[8]]).toEqual([0.75, 0.25, 0.625, 0.75]);
});
