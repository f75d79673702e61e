/*
 * Holds the village's layout as plain data, which the scenery code snaps to tiles and builds. The
 * civic buildings also carry what rooms and pages need, while the houses are scenery with only a
 * place and a model.
 */
import { snap } from '../../engine/world-layout';

export interface VillageBuilding {
  id: string;
  name: string;
  desc: string;
  /** Before snapping to a tile. */
  tx: number;
  tz: number;
  /** In tiles. */
  foot: number;
  /** Which way the door faces; 0 is south. */
  rot: number;
  glb: string;
  /** Of the stand-in that shows until the model has come. */
  color: number;
}

// biome-ignore format: a table
export const BUILDINGS: readonly VillageBuilding[] = [
  { id: 'school', name: 'Schoolhouse', tx: 0, tz: -15, foot: 5.5, rot: 0, glb: 'school_warm.glb', color: 0xb0623b,
    desc: 'Knowledge — practice and review.' },
  { id: 'market', name: 'Market', tx: 16, tz: 0, foot: 2.4, rot: -Math.PI / 2, glb: 'market_stand_opt.glb', color: 0x4aa3c9,
    desc: 'Trade for gold — make change and find profit.' },
  { id: 'mine', name: 'Gold Mine', tx: -16, tz: 0, foot: 4.5, rot: Math.PI / 2, glb: 'mine_warm.glb', color: 0x9a8d7a,
    desc: 'Dig for gold & tools — multiply and divide ore.' },
  { id: 'farm', name: 'Farm', tx: -12, tz: 13, foot: 5, rot: Math.PI / 2, glb: 'farm_warm.glb', color: 0xc9a14a,
    desc: 'Grows food — solve harvest math to boost it.' },
  { id: 'cottage', name: 'Cottage', tx: 12, tz: 13, foot: 3.5, rot: Math.PI, glb: 'cottage_warm.glb', color: 0xd98c5f,
    desc: 'A cozy home for your people.' },
];

/**
 * Already snapped, unlike the tx and tz of the buildings, so it is used as it is.
 */
export const PORTAL = { x: snap(-6), z: snap(6) };

export const HOUSE_ROW_TZ = 23;

/**
 * The order matters: a house's index sets how far it stands askew and how its smoke drifts.
 */
export const HOUSES = [
  { tx: -16, glb: 'izba_opt.glb' },
  { tx: -8, glb: 'izba_blue.glb' },
  { tx: 0, glb: 'izba_moss.glb' },
  { tx: 8, glb: 'cottage_warm.glb' },
  { tx: 16, glb: 'izba_opt.glb' },
] as const;
