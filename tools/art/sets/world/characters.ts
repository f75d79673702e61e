import type { ClipFile, SkinnedModel, StaticModel } from '../../art-set';
import { stepping } from '../../figure/gaits';
import { MOTIONS } from '../../figure/motions';
import { humanSkeleton } from '../../figure/skeleton';
import { equipped, using, withToolBones } from '../../figure/tools';
import { paladin } from '../../people/paladin';
import { elder, marketWoman, villageGirl, villager, wanderer } from '../../people/village-folk';

const { Idle, Jump, Land, Swim, Gather } = MOTIONS;
const FOLK = 'people/village-folk.ts';

/** Workers are shown as they come, 1.5 tall with their hat. */
const VILLAGER_SIZE = 0.925;

/** How fast the world moves people, divided by how fast it plays their clips. */
const CLIP_SPEEDS = { heroWalk: 2.2, heroJog: 4.7, villagerWalk: 0.92 };

const HERO_CLIPS = {
  Idle,
  Walk: stepping({ speed: CLIP_SPEEDS.heroWalk, seconds: 0.68, lift: 0.1, hurry: 0.55 }),
  Jog: stepping({ speed: CLIP_SPEEDS.heroJog, seconds: 0.48, lift: 0.17, hurry: 1 }),
  Jump,
  Land,
  Chop: using('axe', MOTIONS.Chop),
  Swim,
};

export const SKINNED: SkinnedModel[] = [
  {
    file: 'characters/hero_v2.glb',
    source: [FOLK, 'figure/tools.ts'],
    make: async () => equipped(await wanderer(), ['axe']),
    triangles: 5400,
    clips: HERO_CLIPS,
  },
  {
    file: 'characters/hero_architect_opt.glb',
    source: ['people/paladin.ts', 'figure/tools.ts'],
    make: async () => equipped(await paladin('boy', { armed: false }), ['axe']),
    triangles: 5000,
    clips: HERO_CLIPS,
  },
  {
    file: 'characters/villager_warm.glb',
    source: [FOLK, 'figure/tools.ts'],
    make: async () => equipped(await villager(), ['axe', 'pick', 'hammer']),
    triangles: 5000,
    size: VILLAGER_SIZE,
    clips: {
      Walk: stepping({
        speed: CLIP_SPEEDS.villagerWalk / VILLAGER_SIZE,
        seconds: 0.86,
        lift: 0.05,
        hurry: 0,
      }),
    },
  },
  {
    file: 'characters/ancestor_guide.glb',
    source: FOLK,
    make: elder,
    triangles: 5500,
    clips: { Idle: MOTIONS.LeanOnStaff },
  },
  {
    file: 'characters/village_girl_opt.glb',
    source: FOLK,
    make: villageGirl,
    triangles: 5000,
    hiddenWithin: 0,
    clips: {},
  },
];

export const MARKET_WOMAN: StaticModel = {
  file: 'characters/merchant_lady2_opt.glb',
  source: FOLK,
  make: marketWoman,
  triangles: 5200,
  hiddenWithin: 0,
};

const hero = { skeleton: humanSkeleton() };
const worker = { skeleton: withToolBones(humanSkeleton()), size: VILLAGER_SIZE };

export const CLIP_FILES: ClipFile[] = [
  { file: 'characters/anim_swim.glb', ...hero, clips: { Swim } },
  { file: 'characters/hero_gather.glb', ...hero, clips: { Gather } },
  { file: 'characters/anim_chop.glb', ...worker, clips: { Chop: using('axe', MOTIONS.Chop) } },
  { file: 'characters/anim_mine.glb', ...worker, clips: { Mine: using('pick', MOTIONS.Mine) } },
  {
    file: 'characters/anim_build.glb',
    ...worker,
    clips: { Build: using('hammer', MOTIONS.Build) },
  },
];
