/**
 * Describes the pages of concept pictures as data: their texts, the prefix of their picture files
 * and a caption for each picture key. The page name picks a gallery, and `conceptFile` joins
 * prefix and key into the address of a picture. A key therefore has to match its file name, while
 * the caption is free to differ: in the first gallery the key `barracks` is shown as Bakery.
 */
export interface Gallery {
  browserTitle: string;
  heading: string;
  subheading?: string;
  /** What the names of its pictures start with. */
  prefix: string;
  /** By the keys of the pictures, in the order of the cards. */
  captions: Record<string, string>;
  /**
   * Keys out of `captions` whose cards get the `hero` class. A key that has no caption gets no
   * card.
   */
  heroes?: string[];
}

/**
 * Prefix `folk` and key `mine` give `img/empire/concepts/folk_mine.png`.
 */
export const conceptFile = (gallery: Gallery, key: string) =>
  `img/empire/concepts/${gallery.prefix}_${key}.png`;

/** By the name of the page. */
export const GALLERIES: Record<string, Gallery> = {
  bld_concepts: {
    browserTitle: 'Calcarion — Building Concepts',
    heading: 'CALCARION — BUILDING CONCEPTS (detailed semi-realistic, locked style)',
    prefix: 'bld',
    // biome-ignore format: a table
    captions: {
      townhall: 'Town Hall', throne: 'Golden Palace', cottage: 'Cottage', cottage2: 'Cottage B',
      farm: 'Farm', market: 'Market', barracks: 'Bakery', castle: 'Workshop', mine: 'Gold Mine',
      greenhouse: 'Greenhouse', fishing_dock: 'Fishing Dock', library: 'School',
      cathedral: 'Library', kp_lab: 'Academy', army: 'Observatory', archer_tower: 'Lighthouse',
      basilica: 'Park & Fountain', garden: 'Garden', fountain: 'Fountain',
      gold_storage: 'Gold Storage', builder_hut: 'Builder Hut',
    },
  },
  folk_concepts: {
    browserTitle: 'Calcarion — Russian Folk Town',
    heading: 'CALCARION — RUSSIAN FOLK "AETHER" TOWN',
    subheading: 'white stone · gold · blue / green / red onion domes · aether glow',
    prefix: 'folk',
    // biome-ignore format: a table
    captions: {
      townhall: 'Town Hall', palace: 'Golden Palace', aether_tower: 'Aether Tower',
      library: 'Library', observatory: 'Observatory', cottage: 'Cottage', cottage2: 'Cottage B',
      market: 'Market', bakery: 'Bakery', school: 'School', academy: 'Academy',
      workshop: 'Workshop', mine: 'Gold Mine', farm: 'Farm', greenhouse: 'Greenhouse',
      fishing_dock: 'Fishing Dock', gold_storage: 'Gold Storage', builder_hut: 'Builder Hut',
      lighthouse: 'Lighthouse', fountain: 'Fountain', garden: 'Garden', park: 'Park & Fountain',
    },
    heroes: ['townhall', 'palace', 'aether_tower'],
  },
};
