/*
 * Describes what grows or lies on the land as plain data: where each group goes, how far it keeps
 * from saved buildings, and which models it mixes at which heights. The forest code walks through
 * the list and treats each group by itself, so minDist holds within a group, and plants of
 * different groups may stand close together.
 */
import type { Spot } from '../city';
import type { Clusters } from './clusters';

export interface ScatterGroup {
  /**
   * Names the group in the message for a model that fails to load.
   */
  label: string;
  /**
   * Either a plan from which spots are drawn at random, or spots fixed beforehand. The forest
   * tells them apart by the clusters key, so a fixed list must stay a plain array.
   */
  places: Clusters | readonly Spot[];
  /** How far it keeps from the buildings of the save. */
  clearance: number;
  /** Each plant is up to this share taller or shorter. */
  jitter: number;
  /** The model's name and its height in the world. */
  species: Record<string, number>;
  /** Far plants are smaller, which makes the woods look deeper. */
  distanceFalloff?: { nearR: number; farR: number; farMul: number };
}

/**
 * The species keys below double as file names, so renaming a key means renaming its model.
 */
export const natureFile = (name: string): string => `img/empire/nature/${name}.glb`;

/**
 * Pairs of x and z, turned into spots in the rocks group. With a clearance of 0 none of them is
 * filtered out, whatever has been built nearby.
 */
const ROCK_SPOTS = [
  [-19, 16],
  [22, 18],
  [-24, -12],
  [18, -22],
  [-8, 24],
  [27, 3],
  [-28, 0],
  [-4, -21],
  [-42, 35],
  [48, -18],
  [37, 42],
  [-50, -28],
] as const;

/**
 * Counts are limits before filtering. The trees draw 2 to 7 seeds in each of 18 clusters and add
 * 40 loners, so at most 166 spots. Every species in a group is equally likely for a spot, so
 * adding one makes the others rarer.
 */
export const SCATTER_GROUPS: readonly ScatterGroup[] = [
  {
    label: 'trees',
    places: {
      clusters: 18,
      perCluster: 5,
      minDist: 5.5,
      excludeRadius: 30,
      maxRadius: 180,
      clusterRadius: 14,
      loners: 40,
    },
    clearance: 11,
    jitter: 0.4,
    species: {
      CommonTree_1: 9,
      CommonTree_3: 9.5,
      Pine_2: 10.5,
      Pine_4: 11.5,
      TwistedTree_2: 8.5,
      TwistedTree_5: 9,
      DeadTree_1: 7.5,
    },
    distanceFalloff: { nearR: 50, farR: 180, farMul: 0.7 },
  },
  {
    label: 'bushes',
    places: {
      clusters: 22,
      perCluster: 9,
      minDist: 1.4,
      excludeRadius: 11,
      maxRadius: 175,
      clusterRadius: 8,
      loners: 36,
    },
    clearance: 8,
    jitter: 0.35,
    species: { Bush_Common: 1, Bush_Common_Flowers: 1.1, Fern_1: 0.95 },
  },
  {
    label: 'grass+flowers',
    places: {
      clusters: 38,
      perCluster: 14,
      minDist: 0.6,
      excludeRadius: 11,
      maxRadius: 175,
      clusterRadius: 5,
      loners: 120,
    },
    clearance: 7,
    jitter: 0.4,
    species: {
      Grass_Common_Short: 0.35,
      Grass_Common_Tall: 0.55,
      Grass_Wispy_Short: 0.4,
      Grass_Wispy_Tall: 0.6,
      Flower_3_Group: 0.45,
      Flower_4_Group: 0.45,
      Clover_1: 0.3,
    },
  },
  {
    label: 'wildflower-patches',
    places: {
      clusters: 12,
      perCluster: 16,
      minDist: 0.45,
      excludeRadius: 13,
      maxRadius: 130,
      clusterRadius: 3.5,
      loners: 20,
    },
    clearance: 6,
    jitter: 0.45,
    species: { Flower_3_Group: 0.55, Flower_4_Group: 0.55, Clover_1: 0.35 },
  },
  {
    label: 'mushrooms',
    places: {
      clusters: 14,
      perCluster: 5,
      minDist: 1,
      excludeRadius: 16,
      maxRadius: 170,
      clusterRadius: 4,
      loners: 24,
    },
    clearance: 8,
    jitter: 0.3,
    species: { Mushroom_Common: 0.35, Mushroom_Laetiporus: 0.45 },
  },
  {
    label: 'rocks',
    places: ROCK_SPOTS.map(([x, z]) => ({ x, z })),
    clearance: 0,
    jitter: 0.4,
    species: {
      Rock_Medium_1: 1.3,
      Rock_Medium_2: 1,
      Rock_Medium_3: 1.2,
      Pebble_Round_2: 0.35,
      Pebble_Round_3: 0.4,
    },
  },
];
