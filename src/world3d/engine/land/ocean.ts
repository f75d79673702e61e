/*
 * Draws the water as two meshes at the sea's level that run on the same clock, windTime. One is a
 * flat sheet with a ribbon for the river merged into it, coloured by seaColour according to the
 * distance from beach and banks. The other is a larger, lit plane with a swell, which fades out
 * near land so that the painted sheet shows. Both find their world x and z through vWater, and
 * neither writes depth, so renderOrder settles which is blended over the other.
 */
import { Mesh, MeshBasicMaterial, MeshStandardMaterial, PlaneGeometry, Vector2 } from 'three';
import { mergeGeometries } from 'three/addons/utils/BufferGeometryUtils.js';
import { scene, windTime } from '../view-state';
import { RIVER_PTS, RIVER_W, riverZ, SEA_Y } from '../world-layout';
import { RAPIDS, waterLevel } from './ground-shape';
import { NOISE_GLSL, patchShader } from './shader-patch';

/** Where the water's surface meets the beach, and how far from its middle the river's mouth. */
const WATERLINE = { x: '-55.26', mouth: '1.73' };
const ON_WATER = 'varying vec2 vWater;';
/**
 * The model matrix matters for the ocean, whose plane is shifted by -110: its local x = 0 is x =
 * -110 in the world, where the fades are measured.
 */
const FIND_PLACE = 'vWater = (modelMatrix * vec4(position, 1.0)).xz;';

// The swell dies down toward the shore: it would flood the beach.
const SWELL = /* glsl */ `${FIND_PLACE}
  vec2 q = vec2(position.x, -position.z);
  float swell = 0.55 * sin(0.05 * q.x + 1.25 * uTime) + 0.42 * cos(0.045 * q.y - 0.95 * uTime)
    + 0.85 * sin(0.012 * q.x + 0.01 * q.y - 0.5 * uTime);
  transformed.y += max(swell, -1.4) * smoothstep(70.0, 130.0, -vWater.x);`;

// Near land the painted sea shows through; far out, where that ends, nothing does.
const THIN_INSHORE = /* glsl */ `
  float offshore = max(max(-60.0 - vWater.x, vWater.x - 180.0), abs(vWater.y) - 180.0);
  diffuseColor.a *= smoothstep(0.0, 70.0, offshore);
  diffuseColor.a = mix(diffuseColor.a, 1.0, smoothstep(220.0, 325.0, length(vWater)));`;

export function makeOcean(): Mesh {
  const paint = {
    color: 0x2487bd,
    // Dark water would turn grey in the golden haze.
    emissive: 0x0c5f86,
    roughness: 0.12,
    metalness: 0.14,
    transparent: true,
    opacity: 0.78,
  };
  // At x = -95, z = 0 the water is 35 offshore, halfway to 70, so its opacity is 0.78 * 0.5 =
  // 0.39. It is gone at x = -60 and turns fully opaque 325 from the middle of the world.
  const material = patchShader(new MeshStandardMaterial({ ...paint, depthWrite: false }), {
    name: 'ocean',
    uniforms: { uTime: windTime },
    vertex: { head: `${ON_WATER}\nuniform float uTime;`, begin_vertex: SWELL },
    fragment: { head: ON_WATER, map_fragment: THIN_INSHORE },
  });
  // Cells are 1500 / 110 = 13.6 wide, enough to bend smoothly along the shortest wave, which is
  // 6.283 / 0.05 = 126 long.
  const ocean = new Mesh(new PlaneGeometry(1500, 1500, 110, 110).rotateX(-Math.PI / 2), material);
  ocean.position.set(-110, SEA_Y, 0);
  scene.add(Object.assign(ocean, { name: 'ocean', renderOrder: 1 }));
  return ocean;
}

/**
 * out_ is the distance into the water, positive when wet: the larger of the way past the beach and
 * the way inside the river's banks. At x = -60.26 the beach gives 5. Where the mouth's 1.73
 * applies, a spot 1 from the river's middle gives 0.73, and one 3 away gives -1.27, which is below
 * -1 and so gets neither shallows nor foam. GLSL ES does not turn integers into floats, hence the
 * strings and toFixed for the numbers pasted in.
 */
const SEA_PAINT = /* glsl */ `${ON_WATER}${NOISE_GLSL}
uniform float uTime;
uniform vec2 uRiver[${RIVER_PTS.length}];

float fromRiverBank(vec2 q) {
  float nearest = 1e4;
  for (int i = 1; i < ${RIVER_PTS.length}; i++) {
    vec2 along = uRiver[i] - uRiver[i - 1], p = q - uRiver[i - 1];
    nearest = min(nearest, length(p - along * clamp(dot(p, along) / dot(along, along), 0.0, 1.0)));
  }
  float inland = ramp(${RAPIDS.to.toFixed(1)}, ${RAPIDS.from.toFixed(1)}, q.x);
  return mix(${WATERLINE.mouth}, ${RIVER_W}, inland) - nearest;
}

vec4 seaColour(vec2 q, float t) {
  float waves = 0.6 * softNoise(0.07 * q + vec2(0.05, 0.03) * t) + 0.4 * softNoise(0.147 * q - 0.04 * t);
  vec3 deep = mix(vec3(0.1, 0.42, 0.64), vec3(0.14, 0.5, 0.7), softNoise(0.013 * q + vec2(0.012 * t, 0.0)));
  vec3 colour = mix(deep, vec3(0.24, 0.64, 0.76), waves);
  // Round the other three coasts this is below zero, and the water keeps its deep colour.
  float out_ = max(${WATERLINE.x} - q.x, fromRiverBank(q));
  float shallow = ramp(45.0, 0.0, out_) * step(-1.0, out_);
  vec3 bright = mix(vec3(0.42, 0.82, 0.82), vec3(0.2, 0.62, 0.8), ramp(0.0, mix(2.4, 6.0, ramp(-50.0, -55.0, q.x)), out_));
  colour = mix(colour, bright, shallow * 0.95);
  // Ripples drift with the river, toward the sea.
  vec2 drift = q + vec2(0.55, -0.15) * t;
  float ripple = softNoise(drift * vec2(0.55, 1.1)) + 0.35 * softNoise(1.9 * q - 0.3 * t);
  colour += 0.09 * ramp(0.07, 0.02, abs(ripple - 0.72)) * shallow;
  float spark = softNoise(1.5 * q + 0.75 * t) * softNoise(1.41 * q - 0.54 * t);
  colour = mix(colour, vec3(0.93, 0.97, 0.97), ramp(0.66, 0.8, spark) * 0.55);
  float lace = out_ - 0.25 * softNoise(1.3 * drift);
  float breaker = q.x < -56.0 ? ramp(0.22, 0.1, abs(lace - 1.9 - 0.9 * sin(0.7 * t + 0.15 * q.y))) : 0.0;
  float foam = max(ramp(0.12, 0.04, lace) * step(-1.0, out_), breaker * ramp(0.25, 0.6, ripple));
  return vec4(mix(colour, vec3(0.97, 0.99, 0.98), foam * 0.8), mix(0.93, 0.8, ramp(2.0, 0.0, abs(out_))));
}`;

/** Wider than the channel: its edges lie hidden in the banks. */
function makeRiverShape(): PlaneGeometry {
  const bends = RIVER_PTS.map(([x]) => x).filter(x => x > RAPIDS.from);
  // Reversing works in place and happens first, so the last bend is by then the eastern one, and
  // the ribbon runs 4 beyond it. RIVER_PTS has to come in falling x: the stations must rise, or
  // the faces would look down and be culled. Between the first two the surface drops evenly, as
  // waterLevel does, so the rapids need no more stations.
  const stations = [RAPIDS.to, RAPIDS.from, ...bends.reverse(), bends.at(-1)! + 4];
  const river = new PlaneGeometry(1, 1, stations.length - 1, 1);
  stations.forEach((x, i) => {
    for (const [row, side] of [-3.4, 3.4].entries()) {
      // A plane stores its vertices row by row: with 8 stations, station 2 on the second bank is
      // vertex 10.
      const vertex = row * stations.length + i;
      // The mesh itself is lifted to SEA_Y, so only the difference is stored: 0 at the foot of the
      // rapids.
      river.getAttribute('position').setXYZ(vertex, x, waterLevel(x) - SEA_Y, riverZ(x) + side);
    }
  });
  return river;
}

/** Sea and river show wherever the land dips below them. They are painted, not lit. */
export function addSeaPlane(): void {
  const paint = { transparent: true, depthWrite: false, toneMapped: false };
  // The colour is written at the colour-space step, past tone mapping, so seaColour's numbers and
  // its alpha replace what the material worked out. The uniform array is filled from the same
  // RIVER_PTS that set its length in the shader.
  const material = patchShader(new MeshBasicMaterial(paint), {
    name: 'sea',
    uniforms: { uTime: windTime, uRiver: { value: RIVER_PTS.map(([x, z]) => new Vector2(x, z)) } },
    vertex: { head: ON_WATER, begin_vertex: FIND_PLACE },
    fragment: { head: SEA_PAINT, colorspace_fragment: 'gl_FragColor = seaColour(vWater, uTime);' },
  });
  // It reaches 330 to each side, just past the 325 where the ocean has become opaque and covers
  // its edge.
  const sheet = new PlaneGeometry(660, 660).rotateX(-Math.PI / 2);
  // Merging needs the same attributes in both shapes, which is why the ribbon starts as a plane
  // too and keeps its unused uv.
  const sea = new Mesh(mergeGeometries([sheet, makeRiverShape()]), material);
  sea.position.y = SEA_Y;
  scene.add(Object.assign(sea, { name: 'sea', renderOrder: -3 }));
}
