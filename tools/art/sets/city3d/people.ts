import { HERO_RANKS, type HeroRank, heroFile } from '../../../../src/previews/city3d/hero/ranks';
import {
  ROLES,
  VILLAGER_FALLBACK_URL,
  villagerFile,
} from '../../../../src/previews/city3d/villagers/roles';
import type { ClipFile, SkinnedModel } from '../../art-set';
import type { Motion } from '../../figure/clips';
import { MOTIONS } from '../../figure/motions';
import { POSES, type PoseName, turnsOf } from '../../figure/poses';
import { humanSkeleton } from '../../figure/skeleton';
import { emperor } from '../../people/emperor';
import { monarch } from '../../people/king';
import { knight } from '../../people/knight';
import { peasant } from '../../people/peasant';
import { townsperson } from './townsfolk';

const TOWNSFOLK = 'sets/city3d/townsfolk.ts';

interface Hero extends Pick<SkinnedModel, 'source' | 'make'> {
  /** The pose for which his tools were made, and the arms that hold them. */
  carries?: [PoseName, RegExp];
}

const RIGHT_ARM = /(clavicle|arm|hand)_r/;
const BOTH_ARMS = /clavicle|arm|hand/;

const HEROES: Record<HeroRank['key'], Hero> = {
  apprentice: { source: 'people/peasant.ts', make: () => peasant('boy') },
  scholar: { source: TOWNSFOLK, make: () => townsperson('scholar', { who: 'boy', coat: 'blue' }) },
  knight: { source: 'people/knight.ts', make: () => knight('boy'), carries: ['ready', BOTH_ARMS] },
  king: { source: 'people/king.ts', make: () => monarch('boy'), carries: ['royal', RIGHT_ARM] },
  emperor: {
    source: 'people/emperor.ts',
    make: () => emperor('boy'),
    carries: ['imperial', BOTH_ARMS],
  },
};

/** An arm with a sceptre or a banner does not swing, so that it stays upright. */
function heroMotion({ carries }: Hero, motion: Motion): Motion {
  if (!carries) return motion;
  const [pose, arms] = carries;
  const held = Object.entries(turnsOf(POSES[pose])).filter(([bone]) => arms.test(bone));
  return {
    seconds: motion.seconds,
    frameAt(phase) {
      const frame = motion.frameAt(phase);
      return { ...frame, turns: { ...frame.turns, ...Object.fromEntries(held) } };
    },
  };
}

/** The city does not fit villagers: this makes them 4.3 high. Heroes share it, since one of them stands in. */
const size = 2.6;

/** The hero is twice a villager's height and no faster, so his steps are slow. */
const HERO_WALK = { ...MOTIONS.Walk, seconds: 1.7 };

export const PEOPLE: SkinnedModel[] = [
  ...HERO_RANKS.map(({ key }) => {
    const { source, make } = HEROES[key];
    const idle = heroMotion(HEROES[key], MOTIONS.Idle);
    return { file: heroFile(key, 'idle'), source, make, clips: { idle }, triangles: 5000, size };
  }),
  {
    file: VILLAGER_FALLBACK_URL,
    ...HEROES.apprentice,
    clips: { walk: HERO_WALK },
    triangles: 3000,
    size,
  },
  ...ROLES.map(role => ({
    file: villagerFile(role),
    source: TOWNSFOLK,
    make: () => townsperson(role),
    clips: { walk: MOTIONS.Walk },
    triangles: 3000,
    size,
  })),
];

export const HERO_CLIP_FILES: ClipFile[] = HERO_RANKS.flatMap(({ key }) =>
  (
    [
      ['walk', HERO_WALK],
      ['run', MOTIONS.Jog],
    ] as const
  ).map(([name, motion]) => ({
    file: heroFile(key, name),
    clips: { [name]: heroMotion(HEROES[key], motion) },
    skeleton: humanSkeleton(),
    size,
  })),
).filter(({ file }) => file !== VILLAGER_FALLBACK_URL);
