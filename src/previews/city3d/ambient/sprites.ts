/*
 * Adds clouds, sparks and mathematical signs to the scene, and gives back a tick for each kind.
 * Size, pace and phase are drawn at random once, when the objects are made, and the ticks just
 * read them. Clouds move on by the time since the last frame, while sparks and signs get their
 * place from the total time, so that skipped frames do not shift their paths.
 */
import {
  AdditiveBlending,
  InstancedMesh,
  MathUtils,
  Matrix4,
  MeshBasicMaterial,
  PlaneGeometry,
  Sprite,
  type SpriteMaterial,
  Vector3,
} from 'three';
import {
  fillRound,
  paintedTexture,
  roundTexture,
  setLettering,
  spriteMaterial,
} from '../scene/painted';
import type { Stage, Tick } from '../scene/stage';

const { randFloat, randInt, clamp } = MathUtils;

const MATH_GLYPHS = ['+', '−', '×', '÷', '=', 'π', '√', '∞'];
const CLOUD_OPACITY = 0.85;
const SKY_EDGE = 320;

function addSprite(
  { scene }: Stage,
  material: SpriteMaterial,
  width: number,
  height = width,
): Sprite {
  const sprite = new Sprite(material);
  sprite.scale.set(width, height, 1);
  scene.add(sprite);
  return sprite;
}

const makeCloudSprite = () =>
  spriteMaterial(
    paintedTexture(256, 256, pen => {
      // The number of puffs is drawn once, at the start of the loop; in the condition it would be
      // drawn anew on each pass.
      for (let puffs = randInt(5, 8); puffs > 0; puffs--) {
        fillRound(pen, randFloat(60, 196), randFloat(90, 166), randFloat(38, 70), [
          [0, 'rgba(255,255,255,0.85)'],
          [0.4, 'rgba(255,255,255,0.55)'],
          [1, 'rgba(255,255,255,0)'],
        ]);
      }
    }),
  );

/** They show only from afar, where they hide nothing that the player is looking at. */
export function addClouds(stage: Stage): Tick {
  // Ten clouds share three materials, so setting the opacity of one cloud sets it for its siblings
  // too. That does no harm as long as all get the same value.
  const _CLOUD_MATS = [makeCloudSprite(), makeCloudSprite(), makeCloudSprite()];
  const clouds = Array.from({ length: 10 }, (_, i) => {
    const width = randFloat(40, 90);
    const s = addSprite(stage, _CLOUD_MATS[i % 3] as SpriteMaterial, width, 0.55 * width);
    s.position.set(randFloat(-300, 300), randFloat(55, 85), randFloat(-300, 300));
    return { s, speed: randFloat(0.4, 0.9) };
  });
  return dt => {
    // From zoom 0.95 up the clouds are gone, at 0.8 they have 0.6 of their opacity, and from 0.7
    // down they have all of it.
    const shown = clamp((0.95 - stage.cam.zoom) * 4, 0, 1);
    for (const { s, speed } of clouds) {
      s.position.x += speed * dt;
      if (s.position.x > SKY_EDGE) s.position.x = -SKY_EDGE;
      s.material.opacity = CLOUD_OPACITY * shown;
      s.visible = shown > 0.02;
    }
  };
}

const makeSparkSprite = () =>
  new MeshBasicMaterial({
    map: roundTexture(32, [
      [0, 'rgba(255,235,150,1)'],
      [0.5, 'rgba(255,200,90,0.6)'],
      [1, 'rgba(255,200,90,0)'],
    ]),
    blending: AdditiveBlending,
    transparent: true,
    depthWrite: false,
    toneMapped: false,
  });

/** Squares that face the camera, all in one draw call. */
export function addSparks({ scene, cam }: Stage): Tick {
  const sparks = Array.from({ length: 16 }, () => ({
    size: new Vector3().setScalar(randFloat(0.4, 0.9)),
    cx: randFloat(-40, 40),
    cz: randFloat(-40, 40),
    r: randFloat(3, 8),
    h: randFloat(2, 6),
    speedH: randFloat(0.4, 1),
    speedV: randFloat(1.2, 2.2),
    phase: randFloat(0, 2 * Math.PI),
    bobAmp: randFloat(0.6, 1.2),
  }));
  const swarm = new InstancedMesh(new PlaneGeometry(), makeSparkSprite(), sparks.length);
  // The instances move every frame, and bounds that do not follow them could hide the swarm while
  // sparks are still in view.
  swarm.frustumCulled = false;
  scene.add(swarm);
  // Both are reused for all sparks to spare allocations; setMatrixAt copies the numbers, so
  // overwriting them is fine.
  const [at, place] = [new Vector3(), new Matrix4()];
  return (_dt, t) => {
    sparks.forEach(({ size, cx, cz, r, h, speedH, speedV, phase, bobAmp }, i) => {
      // The two ground axes run at different paces, so a spark wanders around its centre instead
      // of circling it.
      at.set(
        cx + Math.cos(t * speedH + phase) * r,
        h + Math.sin(t * speedV + phase) * bobAmp,
        cz + Math.sin(0.7 * t * speedH + 1.3 * phase) * r,
      );
      swarm.setMatrixAt(i, place.compose(at, cam.quaternion, size));
    });
    // Without this flag the new matrices would not reach the graphics card.
    swarm.instanceMatrix.needsUpdate = true;
  };
}

const makeGlyphSprite = (glyph: string) =>
  spriteMaterial(
    paintedTexture(128, 128, pen => {
      setLettering(pen, 96, 16, 112, ['#FFE89A', '#FCD34D', '#B7791F']);
      Object.assign(pen, { shadowColor: 'rgba(255,220,100,0.85)', shadowBlur: 14 });
      pen.fillText(glyph, 64, 70);
      // The glow belongs to the first fill alone. Half of this outline lies inside the sign; the
      // next stroke and fill cover that half and 3 pixels outside, which leaves a dark rim of 3.
      Object.assign(pen, { shadowBlur: 0, strokeStyle: 'rgba(80,40,0,0.85)', lineWidth: 12 });
      pen.strokeText(glyph, 64, 70);
      // The book face's signs are hairlines, which the outline would swallow.
      Object.assign(pen, { strokeStyle: pen.fillStyle, lineWidth: 6 });
      pen.strokeText(glyph, 64, 70);
      pen.fillText(glyph, 64, 70);
    }),
    { alphaTest: 0.05 },
  );

/** Signs of mathematics circle above the Town Hall. */
export function addGlyphs(stage: Stage): Tick {
  // The signs start evenly spaced, 45 degrees apart, but their different speeds let them drift
  // closer or further apart.
  const mathSprites = MATH_GLYPHS.map((glyph, i) => ({
    s: addSprite(stage, makeGlyphSprite(glyph), randFloat(1.6, 2.1)),
    r: randFloat(14, 20),
    h: randFloat(18, 23),
    speed: randFloat(0.08, 0.14),
    phase: (2 * Math.PI * i) / MATH_GLYPHS.length,
    bobAmp: randFloat(0.6, 1.1),
    bobFreq: randFloat(0.4, 0.8),
  }));
  return (_dt, t) => {
    for (const { s, r, h, speed, phase, bobAmp, bobFreq } of mathSprites) {
      const angle = phase + t * speed;
      s.position.set(
        Math.cos(angle) * r,
        h + Math.sin(t * bobFreq + phase) * bobAmp,
        Math.sin(angle) * r,
      );
    }
  };
}
