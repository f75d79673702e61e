/*
 * Makes one small picture of a house for every caption in two galleries. Each caption's key is
 * looked up in the gallery's table of houses, and the house is painted, fitted to the frame and
 * paired with a shot. The results leave as two lists, models and pictures, tied together by the
 * model's name.
 */
import { BUILD_CATALOG } from '../../../../src/previews/city3d/buildings/catalogue';
import { conceptFile, GALLERIES } from '../../../../src/previews/devpages/concepts/galleries';
import type { Model, Photograph } from '../../art-set';
import { logHouse } from '../../buildings/log-house';
import { councilHouse } from '../../buildings/terem';
import type { Shot } from '../../studio';
import { HOUSES, type House } from '../city3d/catalogue';
import { byDay } from '../city3d/plot';
import { inFolkColours, sitterOf } from './sitters';

export const COTTAGE_B: House = ['buildings/log-house.ts', () => logHouse()];

/**
 * Both tables below start from these, and what is spread later wins on an equal key. The city's
 * keys are cut from the file's address: a path ending in /bld_farm.glb gives farm.
 */
const OWN_HOUSES = {
  townhall: ['buildings/terem.ts', councilHouse],
  cottage2: COTTAGE_B,
} satisfies Record<string, House>;

/** The city's gallery knows a building by the name of its file, the folk town by its plain name. */
const CITY_HOUSES: Record<string, House> = {
  ...OWN_HOUSES,
  ...Object.fromEntries(
    BUILD_CATALOG.map(({ key, url }) => [url.replace(/^.*\/bld_|\.glb$/g, ''), HOUSES[key]]),
  ),
};
const FOLK_HOUSES: Record<string, House> = {
  ...OWN_HOUSES,
  ...HOUSES,
  mine: HOUSES.goldmine,
  fishing_dock: HOUSES.fishingdock,
  gold_storage: HOUSES.goldstorage,
  builder_hut: HOUSES.builderhut,
};

const LOOKS = [
  { gallery: GALLERIES.bld_concepts, houses: CITY_HOUSES, paint: byDay, turnRad: -0.55, lamps: 0 },
  {
    gallery: GALLERIES.folk_concepts,
    houses: FOLK_HOUSES,
    paint: inFolkColours,
    turnRad: 0.55,
    lamps: 0.8,
  },
];

/**
 * The frame of 7.6 is a little wider than the 7.4 to which sitterOf limits a house's diagonal, so
 * a house fits at any turn.
 */
const shotOf = (model: string, turnRad: number, lamps: number): Shot => ({
  items: [{ model, turnRad }],
  width: 256,
  height: 256,
  passes: 4,
  camera: { from: [0, 9.6, 18], to: [0, 1.6, 0], frame: 7.6 },
  lit: { at: [0, 2, 0], radius: 4.4 },
  light: { lamps },
});

/**
 * This runs on loading. A caption whose key has no house makes the unpacking below throw at once,
 * so add the house or an alias first.
 */
const CONCEPTS = LOOKS.flatMap(({ gallery, houses, paint, turnRad, lamps }) =>
  Object.keys(gallery.captions).map(key => {
    const name = `concept-${gallery.prefix}-${key}`;
    const [source, make] = houses[key];
    const model: Model = {
      source: [source, 'sets/devpages/sitters.ts', 'sets/city3d/plot.ts'],
      // Painting happens inside the function, since sitterOf passes it on to coarsely instead of
      // taking a finished mesh.
      make: () => sitterOf(() => paint(make())),
    };
    return { name, model, file: conceptFile(gallery, key), shot: shotOf(name, turnRad, lamps) };
  }),
);

export const CONCEPT_MODELS = Object.fromEntries(CONCEPTS.map(({ name, model }) => [name, model]));
export const CONCEPT_PICTURES: Photograph[] = CONCEPTS.map(({ file, shot }) => ({ file, shot }));
