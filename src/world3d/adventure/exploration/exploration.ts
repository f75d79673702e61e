/*
 * Sets up the trail, map, Murk and motes, and moves them on each frame. The hero's surroundings
 * are revealed in the discovery grid before the map is drawn, so each picture already holds the
 * land seen in that frame.
 */
import type { Vector3 } from 'three';
import { $ } from '../../../shared/element';
import { buildTrail, tickTrail } from './breadcrumb-trail';
import { discovery, discReveal } from './discovery-grid';
import { watchFarBank } from './far-bank';
import { seedMotes, updateMotes } from './knowledge-motes';
import { bindMinimap, drawMini } from './minimap';
import { buildMurk, paintMurk } from './murk';

const SIGHT_CELLS = 4;
const FRAMES_PER_MAP = 4;

let frames = 0;

export function startExploration(): void {
  buildTrail();
  // Two overlapping discs open the land round the start. They come before drawMini, or the first
  // map would be blank.
  discReveal(-5, 1.5, 9);
  discReveal(0, 0, 11);
  $('adv-mini')?.removeAttribute('hidden');
  bindMinimap();
  drawMini();
  buildMurk();
  seedMotes(6);
}

export function tickExploration(hero: Vector3, dt: number, nowMs: number): void {
  watchFarBank(hero);
  tickTrail(hero, dt, nowMs);
  discReveal(hero.x, hero.z, SIGHT_CELLS);
  // Redrawing is spread out to one frame in four, so newly seen land can reach the map up to three
  // frames late. The Murk is repainted in those same frames, and then only if the grid has
  // changed.
  if (++frames % FRAMES_PER_MAP === 0) {
    drawMini();
    if (discovery.murkDirty) paintMurk();
  }
  updateMotes(hero, dt, nowMs);
}
