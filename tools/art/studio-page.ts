/*
 * Renders a described shot to a PNG data URL. `photograph` loads the models onto a stage, sets
 * lamps around the `lit` ball, and in each pass moves lamps and camera and adds the render to a
 * running average; if a floor shadow is wanted, a second average collects that shadow alone. A
 * last full-screen pass grades and encodes the light and lays the shadow beneath it. Renderer,
 * canvas and model material are shared by successive shots, so one call must finish before the
 * next begins.
 */
import {
  AmbientLight,
  BackSide,
  Color,
  type ColorRepresentation,
  DirectionalLight,
  DoubleSide,
  FloatType,
  Fog,
  Group,
  HalfFloatType,
  LinearFilter,
  LinearSRGBColorSpace,
  Mesh,
  MeshBasicMaterial,
  MeshPhysicalMaterial,
  NearestFilter,
  NoBlending,
  NoColorSpace,
  NoToneMapping,
  OrthographicCamera,
  PCFShadowMap,
  PerspectiveCamera,
  PlaneGeometry,
  PMREMGenerator,
  RepeatWrapping,
  Scene,
  ShaderMaterial,
  ShadowMaterial,
  SphereGeometry,
  SRGBColorSpace,
  TextureLoader,
  Vector3,
  WebGLRenderer,
  WebGLRenderTarget,
} from 'three';
import { GLTFLoader } from 'three/examples/jsm/loaders/GLTFLoader.js';
import { FullScreenQuad } from 'three/examples/jsm/postprocessing/Pass.js';
import type { V3 } from './shapes/math';
import type { Shot } from './studio';

/**
 * The photographer's side of the studio; it runs in a browser. A picture is the average of many
 * quick ones, each with slightly moved lamps and camera, which gives soft shadows and edges.
 */

const renderer = new WebGLRenderer({ antialias: false, alpha: true, preserveDrawingBuffer: true });
// Empty pixels stay fully transparent, so alpha tells how much of a pixel the models cover;
// `DEVELOP` relies on that.
renderer.setClearColor(0, 0);
renderer.shadowMap.enabled = true;
renderer.shadowMap.type = PCFShadowMap;
// Light must stay linear while passes are averaged. The tone curve and the sRGB encoding are
// applied once, at the end, in `DEVELOP`.
renderer.toneMapping = NoToneMapping;
renderer.outputColorSpace = LinearSRGBColorSpace;

const point = (at: V3) => new Vector3(...at);

/** Evenly spread and the same at every build; random numbers would change the files. */
const spread = (i: number): [number, number] => [
  (0.5 + i * 0.7548776662466927) % 1,
  (0.5 + i * 0.5698402909980532) % 1,
];

async function texture(name: string, colours: boolean) {
  const loaded = await new TextureLoader().loadAsync(`/${name}.png`);
  // glTF counts texture rows from the top, so the image must not be turned over.
  loaded.flipY = false;
  // Colour images are decoded from sRGB to linear light; finishes are plain measures and must be
  // read unchanged.
  loaded.colorSpace = colours ? SRGBColorSpace : NoColorSpace;
  loaded.wrapS = RepeatWrapping;
  // Smaller mip levels would blend neighbouring palette cells, so none are made, and the filter
  // must be one that does not ask for them.
  loaded.minFilter = LinearFilter;
  loaded.generateMipmaps = false;
  return loaded;
}

async function makeMaterial() {
  // One image serves three maps, since three.js reads the coat from red, roughness from green and
  // metalness from blue. The factors of 1 below leave those values as painted.
  const finishes = await texture('finishes', false);
  const material = new MeshPhysicalMaterial({
    map: await texture('colours', true),
    roughness: 1,
    roughnessMap: finishes,
    metalness: 1,
    metalnessMap: finishes,
    clearcoat: 1,
    clearcoatMap: finishes,
    clearcoatRoughness: 0.12,
    sheen: 0.35,
    sheenColor: new Color(1, 0.93, 0.85),
    sheenColorMap: await texture('sheen', true),
    sheenRoughness: 0.55,
    emissive: '#fff',
    emissiveMap: await texture('lights', true),
  });
  material.onBeforeCompile = shader => {
    // Lamps that move from pass to pass would draw a row of dots on glossy things.
    shader.fragmentShader = shader.fragmentShader.replace(
      '#include <lights_fragment_end>',
      '#include <lights_fragment_end>\nclearcoatSpecularDirect = vec3(0.);',
    );
  };
  return material;
}

/**
 * A promise, made once when the page loads; every shot awaits the same material instead of loading
 * the textures again.
 */
const material = makeMaterial();

/** A warm room that only glossy surfaces see. */
function makeRoom(): Scene {
  const room = new Scene();
  const walls = new ShaderMaterial({
    side: BackSide,
    vertexShader:
      'varying vec3 p; void main() { p = normalize(position); gl_Position = projectionMatrix * modelViewMatrix * vec4(position, 1.); }',
    fragmentShader:
      'varying vec3 p; void main() { float t = smoothstep(-.7, .8, p.y + .25 * p.z); gl_FragColor = vec4(mix(vec3(.42, .24, .14), vec3(1.15, 1.05, .92), t), 1.); }',
  });
  room.add(new Mesh(new SphereGeometry(50, 32, 16), walls));
  const window = (width: number, height: number, at: V3, colour: string, bright: number) => {
    // Brightness may exceed 1: white at 7 becomes 7 in each channel. The environment map is baked
    // in floating point, so such values survive and give strong reflections.
    const light = new Color(colour).multiplyScalar(bright);
    const pane = new Mesh(
      new PlaneGeometry(width, height),
      new MeshBasicMaterial({ color: light, side: DoubleSide }),
    );
    pane.position.set(...at);
    pane.lookAt(0, 0, 0);
    room.add(pane);
  };
  window(18, 18, [-18, 18, 22], '#fff0d8', 7);
  window(10, 22, [26, 8, 8], '#e4e6f0', 2);
  window(30, 8, [0, 28, -6], '#ffffff', 3);
  window(60, 60, [0, -24, 0], '#c98d5a', 0.5);
  return room;
}

async function place(shot: Shot): Promise<Group> {
  const stage = new Group();
  for (const item of shot.items) {
    const { scene } = await new GLTFLoader().loadAsync(`/${item.model}.glb`);
    scene.position.set(...(item.at ?? [0, 0, 0]));
    scene.rotation.set(item.leanRad ?? 0, item.turnRad ?? 0, item.rollRad ?? 0);
    scene.scale.setScalar(item.size ?? 1);
    stage.add(scene);
  }
  const look = await material;
  // The material is shared, so this is set for every shot, also when it asks for no lamps;
  // otherwise the glow of the previous shot would stay.
  look.emissiveIntensity = shot.light?.lamps ?? 0;
  for (const mesh of meshesOf(stage)) {
    mesh.castShadow = mesh.receiveShadow = true;
    mesh.material = look;
  }
  return stage;
}

function meshesOf(stage: Group): Mesh[] {
  const meshes: Mesh[] = [];
  stage.traverse(part => {
    if (part instanceof Mesh) meshes.push(part);
  });
  return meshes;
}

function makeCamera({ camera, width, height }: Shot) {
  const aspect = width / height;
  const { from, to } = camera;
  // A `frame` means no perspective. It is the height, and the width follows the aspect: frame 2 at
  // 800 by 400 pixels shows 4 by 2 units.
  const made =
    'frame' in camera
      ? new OrthographicCamera(
          (-camera.frame * aspect) / 2,
          (camera.frame * aspect) / 2,
          camera.frame / 2,
          -camera.frame / 2,
          0.01,
          500,
        )
      : new PerspectiveCamera(camera.angle, aspect, 0.05, 500);
  made.position.set(...from);
  made.lookAt(...to);
  made.updateMatrixWorld();
  return made;
}

/** Catches only shadow, and less of it the further away. */
function makeFloor(middle: Vector3, reach: number) {
  const shadow = new ShadowMaterial({ color: 0, opacity: 1 });
  shadow.onBeforeCompile = shader => {
    // Shaders are shared between pictures, so what differs must not stand in their text.
    shader.uniforms['reach'] = { value: reach };
    // `position.xy` is taken before the plane is laid flat, so its length is the distance from the
    // floor's middle.
    shader.vertexShader = shader.vertexShader.replace(
      'void main() {',
      'varying vec2 onFloor; void main() { onFloor = position.xy;',
    );
    // With a reach of 2 the shadow is full up to 0.6 and gone at 2. The plane's nearest edge lies
    // at 3, so it never shows.
    shader.fragmentShader = shader.fragmentShader
      .replace('void main() {', 'uniform float reach; varying vec2 onFloor; void main() {')
      .replace(
        '#include <tonemapping_fragment>',
        'gl_FragColor.a *= 1. - smoothstep(reach * .3, reach, length(onFloor));',
      );
  };
  const floor = new Mesh(new PlaneGeometry(reach * 3, reach * 3), shadow);
  floor.rotation.x = -Math.PI / 2;
  // A hair below zero, so that it does not flicker against model surfaces lying at ground level.
  floor.position.set(middle.x, -0.002, middle.z);
  floor.receiveShadow = true;
  floor.visible = false;
  return floor;
}

const PASS_VERTEX =
  'varying vec2 v; void main() { v = uv; gl_Position = vec4(position.xy, 0., 1.); }';

/** Keeps the average of all pictures put in. */
function makeAverage(width: number, height: number) {
  const exact = {
    type: FloatType,
    minFilter: NearestFilter,
    magFilter: NearestFilter,
  } as const;
  // A shader cannot read the target it writes to, so the average so far and the new one are two
  // targets that change places after each picture.
  let sum = new WebGLRenderTarget(width, height, exact);
  let next = new WebGLRenderTarget(width, height, exact);
  const current = new WebGLRenderTarget(width, height, { ...exact, type: HalfFloatType });
  const mixer = new ShaderMaterial({
    uniforms: { before: { value: null }, now: { value: null }, share: { value: 1 } },
    vertexShader: PASS_VERTEX,
    // One very bright glint must not outshine all other passes.
    fragmentShader:
      'varying vec2 v; uniform sampler2D before, now; uniform float share; void main() { vec4 c = texture2D(now, v); c.rgb = min(c.rgb, vec3(12.)); gl_FragColor = mix(texture2D(before, v), c, share); }',
    blending: NoBlending,
  });
  const quad = new FullScreenQuad(mixer);
  let count = 0;
  return {
    take(draw: () => void) {
      renderer.setRenderTarget(current);
      renderer.clear();
      draw();
      count++;
      mixer.uniforms['before'].value = sum.texture;
      mixer.uniforms['now'].value = current.texture;
      // This share keeps a true mean without knowing the number of pictures: 4, 8 and 3 give 4,
      // then 6, then 5. The first share is 1, so whatever the empty target held drops out.
      mixer.uniforms['share'].value = 1 / count;
      renderer.setRenderTarget(next);
      quad.render(renderer);
      [sum, next] = [next, sum];
    },
    // A function, because the newest average changes target with each `take`; fetch it after the
    // last one.
    texture: () => sum.texture,
    dispose() {
      for (const target of [sum, next, current]) target.dispose();
      quad.dispose();
      mixer.dispose();
    },
  };
}

/**
 * Averaged edge pixels hold colour already weighted by alpha, so it is divided out before grading
 * and multiplied in again for the canvas. The shadow fills only what the models leave uncovered:
 * with alpha 0.5, shadow 0.6 and depth 0.5 it adds 0.15, giving alpha 0.65 with shadow colour as
 * 0.15 / 0.65 of the mix. In the curve, an input of 1 comes down to about 0.79 before contrast.
 */
const DEVELOP = `
varying vec2 v;
uniform sampler2D light, shadow;
uniform float exposure, saturation, depth;
// Straight up to the middle, then a soft shoulder, and a little contrast. The usual film curves turn skin grey.
vec3 curve(vec3 x) {
  vec3 soft = .5 + .5 * (1. - exp(-(x - .5) / .5 * .85));
  vec3 y = clamp(mix(x, soft, step(.5, x)), 0., 1.);
  return mix(y, y * y * (3. - 2. * y), .22);
}
vec3 encoded(vec3 c) {
  return mix(c * 12.92, 1.055 * pow(max(c, 1e-5), vec3(1. / 2.4)) - .055, step(.0031308, c));
}
void main() {
  vec4 c = texture2D(light, v);
  float alpha = clamp(c.a, 0., 1.);
  vec3 colour = curve(c.rgb / max(alpha, 1e-4) * exposure);
  float grey = dot(colour, vec3(.2126, .7152, .0722));
  colour = encoded(min(max(mix(vec3(grey), colour, saturation), 0.), 1.));
  float dark = texture2D(shadow, v).a * depth * (1. - alpha);
  colour = mix(colour, vec3(.30, .17, .15), dark / max(dark + alpha, 1e-4));
  alpha += dark;
  gl_FragColor = vec4(colour * alpha, alpha);
}`;

/** Moves a lamp a little round its place, so that its shadows get soft edges. */
function nudged(direction: Vector3, size: number, i: number): Vector3 {
  const [a, b] = spread(i);
  // Two axes across the lamp's direction. A direction straight up leaves both at zero, and the
  // lamp then stays where it is.
  const right = new Vector3(0, 1, 0).cross(direction).normalize();
  const up = direction.clone().cross(right);
  // The square root spreads points evenly over the disc: a quarter of them fall within half the
  // radius, which is a quarter of the area.
  const r = Math.sqrt(a) * size;
  const angle = b * Math.PI * 2;
  return direction
    .clone()
    .addScaledVector(right, Math.cos(angle) * r)
    .addScaledVector(up, Math.sin(angle) * r)
    .normalize();
}

/**
 * Evenly spread heights give evenly spread points on a sphere. `y` must lie between -1 and 1, or
 * the root is not a number.
 */
const onSphere = (y: number, turn: number) => {
  const r = Math.sqrt(1 - y * y);
  return new Vector3(Math.cos(turn * Math.PI * 2) * r, y, Math.sin(turn * Math.PI * 2) * r);
};

async function photograph(shot: Shot): Promise<string> {
  const { width, height, passes = 24, light = {} } = shot;
  renderer.setPixelRatio(1);
  renderer.setSize(width, height, false);
  const scene = new Scene();
  const stage = await place(shot);
  scene.add(stage);
  if (shot.haze) scene.fog = new Fog(shot.haze.colour, shot.haze.from, shot.haze.to);
  const rooms = new PMREMGenerator(renderer);
  scene.environment = rooms.fromScene(makeRoom(), 0.02).texture;
  scene.environmentIntensity = light.mirror ?? 0.35;
  scene.add(new AmbientLight(light.colour ?? '#ffc4a8', 0.22));

  const middle = point(shot.lit.at);
  const { radius } = shot.lit;
  const lamp = (colour: ColorRepresentation) => {
    const made = new DirectionalLight(colour, 1);
    made.castShadow = true;
    made.shadow.mapSize.setScalar(Math.max(width, height) > 900 ? 2048 : 1024);
    const view = made.shadow.camera;
    view.left = view.bottom = -radius;
    view.right = view.top = radius;
    view.near = 0.1;
    // Lamps hang 3 radii from the middle, so the ball lies between 2 and 4 radii away, well inside
    // this range.
    view.far = radius * 6;
    made.shadow.bias = -0.0006;
    // Grows with the ball, because one texel of the shadow map then covers more ground.
    made.shadow.normalBias = radius * 0.006;
    made.target.position.copy(middle);
    scene.add(made, made.target);
    return made;
  };
  // The direction must have length 1 for the lamp to end up 3 radii away.
  const aim = (made: DirectionalLight, direction: Vector3) =>
    made.position.copy(middle).addScaledVector(direction, radius * 3);
  const key = lamp('#ffecd4');
  key.intensity = light.key ?? 2.15;
  const keyFrom = point(light.keyFrom ?? [-0.55, 0.75, 0.65]).normalize();
  const rim = lamp('#ffdcb0');
  rim.intensity = light.rim ?? 3;
  const rimFrom = new Vector3(0.75, 0.38, -0.58).normalize();
  // One lamp wanders over the sky, one over sky and ground.
  const domes = [lamp('#fff'), lamp('#fff')];
  const lamps = [key, rim, ...domes];
  const sky = {
    side: new Color('#ffe9d6'),
    top: new Color('#dfe9ff'),
    ground: new Color('#eeaa8c'),
  };
  const skyLight = light.sky ?? 0.66;
  const hour = new Color(light.colour ?? '#fff');
  // Tinted once here; the dome lamps get a new colour in each pass and are tinted there.
  for (const made of [key, rim]) made.color.multiply(hour);

  const floor = makeFloor(middle, shot.floorShadow?.reach ?? 1);
  const floorLamp = lamp('#fff');
  // It shines only while the floor shadow is drawn, and is kept out of `lamps` so that switching
  // those leaves it alone.
  floorLamp.visible = false;
  floorLamp.shadow.normalBias = 0;
  floorLamp.shadow.radius = 5;
  scene.add(floor);
  const meshes = meshesOf(stage);
  // Writes depth but no colour: the models still hide the floor behind them and cast shadows, yet
  // leave no trace in the shadow picture.
  const unseen = new MeshBasicMaterial({ colorWrite: false });

  const camera = makeCamera(shot);
  const picture = makeAverage(width, height);
  const shadow = makeAverage(width, height);
  for (let i = 0; i < passes; i++) {
    aim(key, nudged(keyFrom, 0.22, i));
    // The shifted index keeps the rim lamp from making the same move as the key lamp in a pass.
    aim(rim, nudged(rimFrom, 0.3, i + 17));
    domes.forEach((dome, k) => {
      // The two lamps take turns in one sequence: pass 3 uses entries 6 and 7, so neither repeats
      // the other.
      const [a, b] = spread(i * 2 + k);
      const y = k === 0 ? a : a * 2 - 1;
      aim(dome, onSphere(y, b));
      if (y > 0) dome.color.copy(sky.side).lerp(sky.top, y ** 0.7);
      else dome.color.copy(sky.ground).multiplyScalar(0.8);
      dome.color.multiply(hour);
      // The second lamp covers the whole sphere, twice the area of the sky half, and needs twice
      // the strength to be as bright from each direction.
      dome.intensity = (k + 1) * Math.PI * skyLight;
    });
    // Less than a pixel of wobble takes the place of smoothed edges.
    const [a, b] = spread(i + 5);
    // Gives a bell-shaped spread around the pixel: a = 0.5 moves the view by about 0.49 pixels.
    // The lower limit keeps the logarithm finite when a is 0.
    const off = Math.sqrt(-2 * Math.log(Math.max(a, 1e-3))) * 0.42;
    const turn = b * Math.PI * 2;
    camera.setViewOffset(width, height, Math.cos(turn) * off, Math.sin(turn) * off, width, height);
    picture.take(() => renderer.render(scene, camera));
    // The shadow average then stays unfilled, and a depth of 0 keeps it out of the print.
    if (!shot.floorShadow) continue;
    const [c, d] = spread(i * 3 + 1);
    // Heights run from about 0.55 to 1, so no light comes from lower than some 33 degrees; the
    // root favours the top, as light falling on a flat floor does.
    const fromSky = onSphere(Math.sqrt(0.3 + 0.7 * c), d);
    // Two passes in five follow the key lamp, the rest the sky: 10 of the usual 24.
    aim(floorLamp, i % 5 < 2 ? nudged(keyFrom, 0.35, i * 2) : fromSky);
    for (const made of lamps) made.visible = false;
    floorLamp.visible = floor.visible = true;
    for (const mesh of meshes) mesh.material = unseen;
    shadow.take(() => renderer.render(scene, camera));
    // Lamps, floor and materials must all be back before the next pass draws the lit picture.
    for (const made of lamps) made.visible = true;
    floorLamp.visible = floor.visible = false;
    const look = await material;
    for (const mesh of meshes) mesh.material = look;
  }

  const developer = new ShaderMaterial({
    uniforms: {
      light: { value: picture.texture() },
      shadow: { value: shadow.texture() },
      depth: { value: shot.floorShadow?.depth ?? 0 },
      exposure: { value: light.exposure ?? 1 },
      saturation: { value: light.saturation ?? 1.08 },
    },
    blending: NoBlending,
    vertexShader: PASS_VERTEX,
    fragmentShader: DEVELOP,
  });
  const print = new FullScreenQuad(developer);
  renderer.setRenderTarget(null);
  print.render(renderer);
  const url = renderer.domElement.toDataURL('image/png');
  // Only the geometry is freed; the material and its textures are needed by the next shot.
  for (const mesh of meshes) mesh.geometry.dispose();
  for (const made of [...lamps, floorLamp]) made.dispose();
  for (const used of [picture, shadow, developer, print, rooms, unseen]) used.dispose();
  return url;
}

declare global {
  interface Window {
    photograph: typeof photograph;
  }
}
window.photograph = photograph;
