/*
 * Builds the GLSL that colours the land by place, height and slope. The vertex snippet hands each
 * fragment its spot and its facing; groundColour measures how fast the spot changes from pixel to
 * pixel, then lays flowers, rock and paths over the meadow, with coast and heights on top where
 * COAST is defined. The order of the calls is the stacking: sand covers a path, and snow covers
 * rock. slopeX and slopeY are globals that bomb, rock and withFlowers read, so groundColour has to
 * set them before it calls a layer.
 */
import { SEA_Y } from '../world-layout';
import { GW } from './ground-masks';
import { NOISE_GLSL } from './shader-patch';

/**
 * Both stages declare the same two varyings, since a type that differs between them keeps the
 * program from linking. Across a triangle vFacing is a blend of the corner normals and comes out
 * shorter than one where they differ, so groundColour normalises it before it measures the slope.
 */
const SHARED = 'varying vec3 vGround;\nvarying vec3 vFacing;';

/**
 * Spot and normal are taken as the geometry stores them, without the model matrix, while the
 * layers compare the height with world levels such as SEA. So the mesh has to stay at the origin,
 * unturned and unscaled. Rock and flowers follow the stored normals: code that moves the heights
 * has to compute those anew, as raiseGround does, or new cliffs stay green.
 */
export const GROUND_VERTEX = {
  head: SHARED,
  begin_vertex: 'vGround = position;\nvFacing = normal;',
};

// Most of the land is plain meadow, so each further layer is worked out only where it shows.
// Inside such a branch a texture cannot choose its own level of detail: it is handed the slopes.
const LAYERS = /* glsl */ `
uniform sampler2D uGrass, uPath, uRock, uMoss, uSand, uDirtMask, uShore;
uniform float uTime;
const float SEA = ${SEA_Y.toFixed(2)};
vec3 slopeX, slopeY;

// Each corner of a cell shifts the picture its own way, which hides that it repeats.
vec3 bomb(sampler2D picture, mat2 frame) {
  vec2 q = frame * vGround.xz, dx = frame * slopeX.xz, dy = frame * slopeY.xz;
  vec2 i = floor(q), o = vec2(0.0, 1.0), w = smoothstep(0.2, 0.8, fract(q));
  #define TAKE(corner) textureGrad(picture, q + hash2(i + corner), dx, dy).rgb
  return mix(mix(TAKE(o.xx), TAKE(o.yx), w.x), mix(TAKE(o.xy), TAKE(o.yy), w.x), w.y);
}

vec3 rock(vec3 facing) {
  vec3 w = facing * facing;
  w *= w;
  #define SIDE(plane) textureGrad(uRock, 0.22 * vGround.plane, 0.22 * slopeX.plane, 0.22 * slopeY.plane).rgb
  return (SIDE(zy) * w.x + SIDE(xz) * w.y + SIDE(xy) * w.z) / (w.x + w.y + w.z + 0.0001);
}

vec3 meadow(vec2 q, float steep) {
  float turned = ramp(0.4, 0.48, fbm(0.02 * q));
  vec3 colour = vec3(0.0);
  if (turned < 1.0) colour += bomb(uGrass, mat2(0.34)) * (1.0 - turned);
  if (turned > 0.0) colour += bomb(uGrass, 0.47 * mat2(0.498, 0.867, -0.867, 0.498)) * turned;
  colour *= mix(0.82, 1.12, fbm(0.008 * q));
  // Sunny and lush patches, small enough that a phone's screen holds several.
  float sunny = fbm(0.13 * q + 3.0);
  colour *= mix(vec3(0.74, 0.88, 0.95), vec3(1.3, 1.1, 0.95), ramp(0.24, 0.64, sunny));
  float mossy = ramp(0.5, 0.8, fbm(0.05 * q + 10.0)) * (1.0 - steep) * 0.5 + ramp(0.33, 0.2, sunny) * 0.5;
  if (mossy > 0.0) colour = mix(colour, bomb(uMoss, mat2(0.3)), mossy);
  return colour;
}

// Drifts of small flowers. They fade where a pixel grows too large to show them.
vec3 withFlowers(vec3 colour, vec2 q) {
  float pixel = max(length(slopeX.xz), length(slopeY.xz));
  vec2 cell = floor(q * 1.25), chance = hash2(cell + 71.0);
  if (pixel > 0.2 || chance.x > 0.03 + 0.5 * ramp(0.55, 0.85, softNoise(0.17 * cell))) return colour;
  vec2 p = q - (cell + 0.2 + 0.6 * hash2(cell)) / 1.25;
  float out_ = length(p), edge = pixel * 0.5;
  float rim = (0.07 + 0.03 * chance.y) * (0.72 + 0.4 * abs(cos(2.5 * atan(p.y, p.x) + chance.y * 40.0)));
  vec3 petal = chance.y > 0.45 ? vec3(1.0, 1.0, 1.1) : chance.y > 0.25 ? vec3(1.0, 0.7, 0.06)
    : chance.y > 0.12 ? vec3(0.16, 0.4, 1.0) : vec3(0.9, 0.12, 0.08);
  petal = mix(petal, vec3(1.0, 0.55, 0.03), ramp(0.028 + edge, 0.028 - edge, out_));
  return mix(colour, petal, ramp(rim + edge, rim - edge, out_) * ramp(0.2, 0.1, pixel));
}

vec3 withCoast(vec3 colour, vec2 q, float y, float shore) {
  // The ocean's beach reaches further up its slope, in bays.
  float bay = q.x < -40.0 ? ramp(-40.0, -50.0, q.x + 9.0 * softNoise(vec2(0.07 * q.y, 5.0)) - 4.0) : 0.0;
  shore = max(shore, bay * ramp(0.0, -0.3, y) * ramp(-40.0, -44.0, q.x));
  if (y > SEA + 2.2 && shore == 0.0) return colour;
  vec3 sand = bomb(uSand, mat2(0.22)) * mix(0.94, 1.08, fbm(0.4 * q));
  float sandy = max(ramp(SEA + 2.2, SEA + 0.15, y), shore * shore * (0.7 + 0.3 * fbm(0.6 * q)));
  // Grass gives way in tongues, not in a haze.
  colour = mix(colour, sand, ramp(0.1, 0.3, sandy * (0.4 + 1.4 * fbm(0.5 * q))) * 0.95);
  colour = mix(colour, sand * vec3(0.62, 0.6, 0.55), ramp(SEA + 0.7, SEA + 0.05, y) * 0.85);
  float deep = clamp((SEA - y) / 2.4, 0.0, 1.0);
  colour = mix(colour, vec3(0.09, 0.26, 0.33), deep * deep * 0.9);
  float line = y - (SEA + 0.24 + 0.09 * sin(1.15 * uTime + 0.33 * q.x + 0.21 * q.y));
  float foam = ramp(0.34, 0.02, abs(line)) * step(SEA - 0.05, y);
  return mix(colour, vec3(0.96, 0.985, 0.99), foam * (0.42 + 0.2 * fbm(1.7 * q + vec2(0.15 * uTime, 0.0))));
}

vec3 withHeights(vec3 colour, float y, float steep) {
  if (y < 13.0) return colour;
  float alpine = ramp(13.0, 19.0, y) * ramp(0.66, 0.42, steep);
  colour = mix(colour, bomb(uMoss, mat2(0.3)) * vec3(0.74, 0.92, 0.66), alpine * 0.7);
  return mix(colour, vec3(0.93, 0.95, 0.99), ramp(42.0, 70.0, y) * ramp(0.78, 0.5, steep));
}

vec3 groundColour() {
  slopeX = dFdx(vGround);
  slopeY = dFdy(vGround);
  vec2 q = vGround.xz, onMap = q / ${GW.toFixed(1)} + 0.5;
  vec3 facing = normalize(vFacing);
  float steep = 1.0 - clamp(facing.y, 0.0, 1.0);
  // Read a little off the spot, so that no street has a ruled edge.
  float dirt = texture2D(uDirtMask, onMap + (softNoise(0.6 * q) - 0.5) * vec2(0.004, -0.004)).r;
  vec3 colour = meadow(q, steep);
  if (steep < 0.1 && vGround.y > SEA + 2.9) colour = withFlowers(colour, q);
  if (steep > 0.32) colour = mix(colour, rock(facing), ramp(0.32, 0.55, steep));
  if (dirt > 0.0) {
    dirt = ramp(0.2, 0.5, dirt + (fbm(1.4 * q) - 0.5) * 0.4);
    colour = mix(colour, bomb(uPath, mat2(0.3)), dirt * 0.9);
  }
  #ifdef COAST
    colour = withCoast(colour, q, vGround.y, textureLod(uShore, onMap, 0.0).r);
    colour = withHeights(colour, vGround.y, steep);
  #endif
  return colour;
}`;

/**
 * NOISE_GLSL goes before LAYERS because GLSL wants a function declared ahead of its first call.
 * The product keeps material.color as a tint; while that is white, groundColour decides alone.
 * Steepness is one minus the upward part of the normal: a slope of 45 degrees gives 0.29 and shows
 * no rock, one of 60 degrees gives 0.5 and does, and flowers stop at 0.1, near 26 degrees. The
 * masks have the world's middle at (0.5, 0.5) and end half of GW to either side.
 */
export const GROUND_FRAGMENT = {
  head: `${SHARED}${NOISE_GLSL}${LAYERS}`,
  map_fragment: 'diffuseColor.rgb *= groundColour();',
};
