/*
 * Drives the economy once per tick and shows its results. tickEconomy refreshes the neighbour
 * bonuses when a building has arrived, pays what is due, and at slower intervals redraws the
 * counters and lets one producer's rate rise as a label. The three counters in makeEconomyTick's
 * closure remember when each was last done.
 */
import { MathUtils, Sprite } from 'three';
import { pickOne } from '../../../shared/random';
import type { City, Spot } from '../city';
import { setText } from '../page/overlays';
import { playEffect } from '../scene/effects';
import { paintedTexture, setLettering, spriteMaterial } from '../scene/painted';
import type { Stage, Tick } from '../scene/stage';
import { computeAdjacency } from './adjacency';
import { rateOf, workerBoost } from './production';
import {
  mainYield,
  oneDecimal,
  YIELD_COLORS,
  YIELD_ICONS,
  YIELD_TYPES,
  type YieldType,
} from './yields';

const LABEL_S = 2.4;
const LABEL_START_Y = 10;
/**
 * Rises 2.6 units a second for 2.4 seconds, so a label climbs 6.24 units, from 10 to 16.24.
 */
const LABEL_RISE = 2.6 * LABEL_S;

export function drawYields(city: City): void {
  // Rounded down, so 99.9 gold reads 99 and does not look like enough for a price of 100.
  for (const type of YIELD_TYPES) setText(`y-${type}`, String(Math.floor(city._gameYields[type])));
}

const _yieldSpriteFor = (text: string, type: YieldType) =>
  paintedTexture(160, 64, pen => {
    setLettering(pen, 36, 10, 54, YIELD_COLORS[type]);
    Object.assign(pen, {
      shadowColor: 'rgba(0,0,0,0.8)',
      shadowBlur: 6,
      strokeStyle: 'rgba(20,20,20,0.9)',
    });
    pen.strokeText(text, 80, 36);
    // The shadow belongs to the outline alone. Left on, it would be drawn again with the fill,
    // over the outline.
    pen.shadowBlur = 0;
    pen.fillText(text, 80, 36);
  });

/** Lets an amount rise from a building and fade. */
export function popYieldSprite(
  stage: Stage,
  { x, z }: Spot,
  amount: string,
  type: YieldType,
): void {
  const picture = _yieldSpriteFor(`+${amount} ${YIELD_ICONS[type]}`, type);
  // It starts inside the taller buildings, which must not hide it.
  const label = new Sprite(spriteMaterial(picture, { depthTest: false }));
  label.scale.set(5, 2, 1);
  stage.scene.add(label);
  const rise = (progress: number) => {
    label.position.set(x, LABEL_START_Y + LABEL_RISE * progress, z);
    label.material.opacity = 1 - progress;
  };
  // Each label has its own texture and material, and three.js does not free their graphics memory
  // when the sprite leaves the scene.
  playEffect(stage, LABEL_S, rise, () => {
    label.removeFromParent();
    label.material.dispose();
    picture.dispose();
  });
}

function showOneRate(city: City, stage: Stage): void {
  const producers = city.pickables.filter(({ meta }) => meta.yields);
  // Nothing may have arrived yet, and then there is no producer to pick.
  if (producers.length === 0) return;
  const { root, meta } = pickOne(producers, Math.random);
  const type = mainYield(meta.yields);
  popYieldSprite(
    stage,
    root.position,
    oneDecimal(rateOf(meta, type, workerBoost(city, meta))),
    type,
  );
}

export function makeEconomyTick(city: City, stage: Stage, earnUntilNow: () => void): Tick {
  let _lastAdjCount = 0;
  let _lastProdTick = 0;
  let _lastPopT = 0;
  return function tickEconomy(_dt, t) {
    // Buildings neither move nor leave, so only a new one changes a neighbourhood.
    if (city.pickables.length !== _lastAdjCount) {
      _lastAdjCount = city.pickables.length;
      computeAdjacency(city.pickables);
    }
    // Comes after the bonuses, so the time since the last payment is paid at the rates just worked
    // out. It runs on every tick, while the counters are redrawn about once a second.
    earnUntilNow();
    if (t - _lastProdTick > 1) {
      _lastProdTick = t;
      drawYields(city);
    }
    // The limit is drawn anew on each tick, so a label comes no sooner than 3.5 seconds after the
    // last, and at the latest on the first tick past 5.
    if (t - _lastPopT > MathUtils.randFloat(3.5, 5)) {
      _lastPopT = t;
      showOneRate(city, stage);
    }
  };
}
