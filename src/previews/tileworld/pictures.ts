/*
 * Derives the image paths and lists every picture with its key. Buildings use their spriteKey as
 * key but their id as file name, while decor and people get the prefixes `d_` and `v_`.
 */
import { DECOR_NAMES } from './map/decor';
import { BUILDINGS, type BuildingId } from './rules/catalogue';
import { HERO_AVATARS } from './rules/roles';
import type { Facing } from './rules/world';

const FOLDER = 'img/empire/iso';

export const HERO_DIRECTIONS: Record<Facing, string> = {
  front: 'down',
  back: 'up',
  side: 'right',
  side2: 'left',
};

export const buildingPicture = (id: BuildingId): string => `${FOLDER}/buildings/${id}.png`;

/**
 * Each facing gives four girl frames, such as girl_front_1, and one picture per avatar, whose name
 * uses the direction word instead: hero_…_down.
 */
const PEOPLE = Object.entries(HERO_DIRECTIONS).flatMap(([facing, direction]) => [
  ...[1, 2, 3, 4].map(frame => `girl_${facing}_${frame}`),
  ...HERO_AVATARS.map(avatar => `hero_${avatar}_${direction}`),
]);

export const PICTURES = [
  ...Object.values(BUILDINGS).map(({ id, spriteKey }) => ({
    key: spriteKey,
    url: buildingPicture(id),
  })),
  ...DECOR_NAMES.map(name => ({ key: `d_${name}`, url: `${FOLDER}/decor/${name}.png` })),
  ...PEOPLE.map(name => ({ key: `v_${name}`, url: `${FOLDER}/villagers/${name}.png` })),
];
