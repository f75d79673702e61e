import type { BuildingId } from './building-data';

/** How the picture files of each building begin. They were named before the buildings were. */
export const SPRITE_NAME_MAP: Readonly<Record<string, string>> = {
  townhall: 'town_hall',
  farm: 'farm',
  market: 'market',
  library: 'school',
  barracks: 'bakery',
  castle: 'workshop',
  cathedral: 'library',
  basilica: 'park',
  army: 'observatory',
  cottage: 'cottage',
  fountain: 'fountain',
  garden: 'garden',
  greenhouse: 'greenhouse',
  builder_hut: 'builder_hut',
  gold_storage: 'gold_storage',
  kp_lab: 'academy',
  archer_tower: 'lighthouse',
  throne: 'golden_palace',
  mine: 'gold_mine',
  fishing_dock: 'fishing_dock',
} satisfies Record<BuildingId, string>;
