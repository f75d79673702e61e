/*
 * Holds the data of the building pages: for each page name the texts, camera, light, ground and
 * the models with their places and heights. Two helpers turn ids into exhibits, one for a single
 * row along x and one for a centred grid. Nothing is loaded here; the addresses are only put
 * together.
 */
import { ACESFilmicToneMapping, NeutralToneMapping, type ToneMapping } from 'three';

type Point = [x: number, y: number, z: number];

export interface Exhibit {
  address: string;
  x: number;
  z: number;
  height: number;
  /** Starts the line that tells of a failed load. */
  failure: string;
}

export interface Show {
  browserTitle: string;
  heading: string;
  legend?: string;
  toneMapping: ToneMapping;
  exposure: number;
  /**
   * `lowestRad` is the largest angle from straight up that the camera may swing to. Just under
   * half of PI keeps it above the height of its target.
   */
  camera: { fov: number; far: number; at: Point; target: Point; lowestRad?: number };
  sun: { intensity: number; at: Point };
  skyLight: number;
  /**
   * Either a disc or a rectangle; the stage tells them apart by looking for `radius`.
   */
  ground: { colour: number } & ({ radius: number } | { width: number; depth: number });
  /**
   * A larger number turns slower: the stage divides 3600 by it, so 4500 gives speed 0.8.
   */
  framesPerTurn: number;
  exhibits: Exhibit[];
  /** Takes the shine off metal. */
  matte?: boolean;
  counted?: boolean;
}

const building = (id: string, version: number) => `img/empire/models/bld_${id}.glb?v=${version}`;

function inRow(id: string, x: number, height: number): Exhibit {
  const address = building(id, 2);
  return { address, x, z: 0, height, failure: `LOAD FAIL ${address}` };
}

// biome-ignore format: a table
const VILLAGE_HEIGHTS = {
  townhall: 8.5, throne: 11, cathedral: 7.5, archer_tower: 8.5, army: 7.5, kp_lab: 6.5,
  castle: 6.5, library: 6, market: 5.5, barracks: 5.5, cottage: 5.5, cottage2: 5.5,
  farm: 5.5, greenhouse: 5.5, mine: 5, gold_storage: 5, builder_hut: 5, fishing_dock: 5,
  fountain: 4, garden: 3.5, basilica: 4, aether_tower: 10,
};
const COLUMNS = 6;
const SPACING = 18;

/**
 * Fills rows of six from left to right, centred on the origin. For n = 0, x is (0 - 2.5) * 18 =
 * -45, and for n = 5 it is 45. The 22 village buildings need 4 rows, so z runs from -27 to 27, and
 * the four in the last row start at the left edge.
 */
function onGrid(heights: [id: string, height: number][]): Exhibit[] {
  const rows = Math.ceil(heights.length / COLUMNS);
  return heights.map(([id, height], n) => ({
    address: building(id, 6),
    x: ((n % COLUMNS) - (COLUMNS - 1) / 2) * SPACING,
    z: (Math.floor(n / COLUMNS) - (rows - 1) / 2) * SPACING,
    height,
    failure: `FAIL bld_${id}`,
  }));
}

/**
 * With `satisfies` the fields are checked but still known to be present, so spreading this into a
 * `Show` fills its required fields. Declared as `Partial<Show>`, each might be undefined.
 */
const ROW_LIGHT = {
  toneMapping: ACESFilmicToneMapping,
  exposure: 1.05,
  sun: { intensity: 2.2, at: [8, 16, 10] },
  skyLight: 0.6,
} satisfies Partial<Show>;

/** By the name of the page. */
export const SHOWS: Record<string, Show> = {
  bld_compare: {
    ...ROW_LIGHT,
    browserTitle: 'Calcarion — Art kit: 9,000 vs 2,500 triangles',
    heading: 'CALCARION — ENGINE A/B (game-accurate render, same lighting)',
    legend: 'Outer models: art kit, up to 9,000 triangles · Centre: art kit, thinned toward 2,500',
    camera: { fov: 42, far: 500, at: [0, 9, 28], target: [0, 3, 0] },
    ground: { colour: 0x4a5d3a, radius: 30 },
    framesPerTurn: 4500,
    exhibits: [inRow('cottage', -11, 6), inRow('farm_test', 0, 6), inRow('market', 11, 6)],
  },
  bld_preview3: {
    ...ROW_LIGHT,
    browserTitle: 'Calcarion — Building 3D (game-accurate, Meshopt)',
    heading: 'CALCARION — BUILDINGS (room lighting, ACES; Meshopt)',
    camera: { fov: 42, far: 500, at: [0, 10, 34], target: [0, 3, 0] },
    ground: { colour: 0x4a5d3a, radius: 34 },
    framesPerTurn: 4000,
    exhibits: [
      inRow('townhall', -16.5, 8.5),
      inRow('cottage', -5.5, 6),
      inRow('market', 5.5, 6),
      inRow('library', 16.5, 7),
    ],
  },
  bld_village: {
    browserTitle: 'Calcarion — Full Village',
    heading: 'CALCARION — FULL BUILDING SET (room lighting, neutral tone mapping)',
    toneMapping: NeutralToneMapping,
    exposure: 1.12,
    camera: { fov: 45, far: 1000, at: [0, 42, 62], target: [0, 2, 0], lowestRad: 0.49 * Math.PI },
    sun: { intensity: 2.3, at: [20, 40, 24] },
    skyLight: 0.65,
    ground: { colour: 0x4f6240, width: 220, depth: 160 },
    framesPerTurn: 8000,
    exhibits: onGrid(Object.entries(VILLAGE_HEIGHTS)),
    matte: true,
    counted: true,
  },
};
