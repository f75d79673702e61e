import { host } from '../host';

/** What the renderer knows of a type of building. Names and texts are those of its popup. */
export interface BuildingLook {
  /** Storeys of level 1. */
  floors: number;
  top: string;
  left: string;
  right: string;
  /** Footprint in tiles; the catalogue's sizes replace it at every start. */
  w: number;
  h: number;
  name: string;
  /** Nobody pays it: prices come from the catalogue. */
  cost: number;
  desc: string;
}

const look = (
  floors: number,
  [top, left, right]: [string, string, string],
  [w, h]: [number, number],
  name: string,
  cost: number,
  desc: string,
): BuildingLook => ({ floors, top, left, right, w, h, name, cost, desc });

// biome-ignore format: a table
export const DEFS: Record<string, BuildingLook> = {
  townhall: look(4, ['#F59E0B', '#7C2D12', '#C2410C'], [3, 3], 'Town Hall', 0, 'Heart of your kingdom'),
  farm: look(1, ['#4ADE80', '#14532D', '#16A34A'], [2, 2], 'Farm', 1000, 'Feed your people'),
  market: look(2, ['#FDE68A', '#78350F', '#D97706'], [2, 2], 'Market', 2500, 'Trade brings prosperity'),
  library: look(2, ['#FDE68A', '#9A1C1C', '#C2410C'], [2, 2], 'School', 9000, 'Every great village has a school'),
  barracks: look(2, ['#FCD34D', '#92400E', '#D97706'], [2, 2], 'Bakery', 14000, 'Fresh bread brings joy to all'),
  castle: look(5, ['#D97706', '#78350F', '#A16207'], [3, 3], 'Workshop', 22000, 'Crafters build the future'),
  cathedral: look(6, ['#FDE68A', '#78350F', '#B45309'], [3, 3], 'Library', 34000, 'Wisdom lives between the pages'),
  basilica: look(7, ['#86EFAC', '#14532D', '#16A34A'], [3, 3], 'Park & Fountain', 52000, 'Villagers find peace here'),
  army: look(3, ['#FCD34D', '#1E1B4B', '#4338CA'], [3, 2], 'Observatory', 72000, 'Reach for the stars'),
  throne: look(9, ['#FBBF24', '#431407', '#9A3412'], [4, 4], 'Golden Palace', 140000, 'Crown jewel of the kingdom'),
  archer_tower: look(4, ['#FCD34D', '#78350F', '#B45309'], [2, 2], 'Lighthouse', 3600, 'Guides travelers safely home'),
  mine: look(2, ['#FCD34D', '#78350F', '#A16207'], [2, 2], 'Gold Mine', 1600, 'Dig deep for riches'),
  cottage: look(1, ['#FEF3C7', '#92400E', '#D97706'], [2, 2], 'Cottage', 800, 'A cozy home'),
  garden: look(1, ['#BBF7D0', '#14532D', '#16A34A'], [2, 2], 'Garden', 2000, 'A beautiful garden'),
  fountain: look(1, ['#BAE6FD', '#1E3A5F', '#2563EB'], [2, 2], 'Fountain', 4500, 'Peaceful water'),
  greenhouse: look(2, ['#D1FAE5', '#065F46', '#059669'], [2, 2], 'Greenhouse', 18000, 'Grow exotic plants'),
  builder_hut: look(1, ['#D4A574', '#8B6914', '#A0783C'], [2, 2], 'Builder Hut', 0, 'Each hut adds a builder'),
  gold_storage: look(2, ['#FCD34D', '#92400E', '#D97706'], [2, 2], 'Gold Storage', 1500, 'Store your riches safely'),
  kp_lab: look(2, ['#93C5FD', '#1E3A5F', '#3B82F6'], [2, 2], 'Academy', 5000, 'Scholars produce Knowledge Points'),
  fishing_dock: look(1, ['#A0784A', '#6B4423', '#8B6536'], [2, 2], 'Fishing Dock', 3000, 'Fresh fish for the village'),
};

/** Takes the footprints from the catalogue, and gives a plain look to buildings that only it knows. */
export function _syncDefs(): void {
  for (const [id, data] of Object.entries(host.BUILDING_DATA ?? {})) {
    if (!data) continue;
    const { gridW = 2, gridH = 2 } = data;
    const plain = look(1, ['#CCC', '#888', '#AAA'], [2, 2], data.name ?? id, 0, data.desc ?? '');
    const row = Object.hasOwn(DEFS, id) ? DEFS[id]! : (DEFS[id] = plain);
    row.w = gridW;
    row.h = gridH;
  }
}

/** The row of an id from a save, which can carry any text. */
export const lookOf = (id: string): BuildingLook | undefined =>
  Object.hasOwn(DEFS, id) ? DEFS[id] : undefined;
