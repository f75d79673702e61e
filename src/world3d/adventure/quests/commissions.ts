/** After the story the ladder never ends: eight buildings are asked for in turn, ever dearer. */
import { COMMISSION_CALLS, COMMISSION_RETURN } from '../story-lines';
import type { QuestRecord } from './quest-table';

type WaterTest = (x: number, z: number) => boolean;

/**
 * The order here is the order of asking. `as const` keeps each noun a literal, which lets it index
 * the calls by name. `size` serves as width and height limit alike, and quest-building finds it
 * again by `glb` when a save is loaded.
 */
export const COMMISSION_BUILDS = [
  { noun: 'cottage', glb: 'cottage_warm.glb', size: 3.5, label: '🏠 A NEW HOME RISES!' },
  { noun: 'well', glb: 'well_warm_opt.glb', size: 2.4, label: '⛲ FRESH WATER FLOWS!' },
  { noun: 'windmill', glb: 'windmill_body.glb', size: 4.2, label: '🌬️ THE SAILS TURN!' },
  { noun: 'bakery', glb: 'bakery_opt.glb', size: 4, label: '🍞 THE OVENS ROAR!', res: 'food' },
  { noun: 'market', glb: 'market_stand_opt.glb', size: 2.6, label: '🪙 THE MARKET OPENS!' },
  { noun: 'gold mine', glb: 'mine_warm.glb', size: 4.5, label: '💰 THE MINE OPENS!' },
  { noun: 'school', glb: 'school_warm.glb', size: 5.5, label: '📚 THE SCHOOL STANDS!' },
  { noun: 'terem', glb: 'terem_opt.glb', size: 4.2, label: '🏛️ A GRAND TEREM!' },
] as const;

const KINGDOM_GROWS = {
  title: 'The Kingdom Grows',
  subtitle: 'New land emerges from the Murk…',
  viewSize: 12,
  panMs: 2600,
  holdMs: 4200,
};

/**
 * About 137.5 degrees, a turn that keeps successive sites from lining up in spokes.
 */
const GOLDEN_ANGLE_RAD = 2.399963;

/** A spiral out from the village, drawn back towards it where it meets water. */
function commissionSpot(n: number, inWater: WaterTest): [number, number] {
  // The distance grows by 1.7 with each commission: n = 0 lands on (9, 0), n = 1 at 10.7 from the
  // centre, rounded to (-8, 7).
  let x = Math.cos(n * GOLDEN_ANGLE_RAD) * (9 + 1.7 * n);
  let z = Math.sin(n * GOLDEN_ANGLE_RAD) * (9 + 1.7 * n);
  // Each pull keeps 85 percent of the distance. Twelve pulls leave about 14 percent, and the cap
  // ends the loop whatever the water test answers.
  for (let pulls = 0; pulls < 12 && inWater(x, z); pulls++) {
    x *= 0.85;
    z *= 0.85;
  }
  return [Math.round(x), Math.round(z)];
}

function commissionNeed(n: number, paidInFood: boolean): QuestRecord['need'] {
  // The rise is 1.5 per commission, rounded down. The bakery at n = 3 costs 5 + 4 = 9 food and no
  // wood; the market at n = 4 costs 14 wood and 5 food, the first to ask for both.
  const rise = Math.floor(1.5 * n);
  if (paidInFood) return { food: 5 + rise };
  return n < 4 ? { wood: 8 + rise } : { wood: 8 + rise, food: 4 + Math.floor(n / 3) };
}

/** `n` counts the commissions from 0. */
export function makeCommission(n: number, inWater: WaterTest): QuestRecord {
  // `n` must be a whole number from 0 up, or the lookup finds nothing. It wraps after the last
  // entry, so n = 8 is a cottage again at a higher price.
  const template = COMMISSION_BUILDS[n % COMMISSION_BUILDS.length]!;
  const { noun, glb, size, label } = template;
  return {
    say: COMMISSION_CALLS[noun],
    need: commissionNeed(n, 'res' in template),
    hud: `gather to raise the ${noun}`,
    return: COMMISSION_RETURN[n % COMMISSION_RETURN.length]!,
    _commission: n + 1,
    build: {
      glb,
      pos: commissionSpot(n, inWater),
      foot: [size, size],
      pad: size * 0.5 + 0.5,
      ring: size * 0.45 + 0.5,
      confetti: 60,
      label,
      reward: label,
      onBuilt: {
        bark: '👋 “The kingdom grows — thank you, Architect!”',
        revealCells: 13,
        cinematic: (n + 1) % 4 === 0 ? KINGDOM_GROWS : undefined,
      },
    },
  };
}
