import type { BuildingMeta, Spot } from '../city';

export const TOWN_HALL_URL = 'img/empire/models/bld_townhall.glb';

/** By the Town Hall's level, which starts at 1. */
export const TH_HEIGHTS = [0, 16, 20, 24, 28] as const;

/** The share of its height that the Town Hall stands in the ground. */
export const TH_SINK = 0.03;

export interface Landmark extends Spot {
  name: string;
  rot: number;
  targetH: number;
  meta: BuildingMeta;
}

/** The gift of the highest rank. They are fetched at every start, and neither produce nor are saved. */
export const OTA_ROSTER: readonly Landmark[] = [
  {
    name: 'castle',
    x: 46,
    z: -44,
    rot: 0.25 * Math.PI,
    targetH: 26,
    meta: {
      title: 'Imperial Castle',
      subtitle: 'ENDGAME · IMPERIAL',
      icon: '🏰',
      desc: 'The seat of empire. Visible from every corner of the kingdom — only crowned upon reaching Imperial Legend.',
      perks: ['+30% all gold income', 'Unlocks the daily Imperial Quest'],
    },
  },
  {
    name: 'castle-keep',
    x: 28,
    z: -52,
    rot: -0.15 * Math.PI,
    targetH: 24,
    meta: {
      title: 'Castle Keep',
      subtitle: 'FORTRESS · DEFENCE',
      icon: '🛡️',
      desc: "Stout walls protect your empire's greatest treasures.",
      perks: ['Streak immortality once per day', '+25% defense rating'],
    },
  },
  {
    name: 'wizard-tower',
    x: -38,
    z: -28,
    rot: 0.3 * Math.PI,
    targetH: 22,
    meta: {
      title: 'Wizard Tower',
      subtitle: 'ARCANE · MASTERY',
      icon: '🔮',
      desc: 'The arcane heart of the empire. Spells are math made visible.',
      perks: ['Reveals every formula', 'Daily arcane challenge'],
    },
  },
];
