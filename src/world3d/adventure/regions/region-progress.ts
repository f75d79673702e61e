/** Opening the regions: by mastery with a chapter's beat, or by speed without one. */
import { readStored, removeStored, writeStored } from '../../../shared/stored';
import { glideCamera } from '../../engine/cinematic-beat';
import { roomPop } from '../../engine/messages';
import { chime, sfx } from '../../engine/sound/effects';
import { discReveal } from '../exploration/discovery-grid';
import { lookAwayFromHero } from '../follow-camera';
import { tell } from '../guide-voice';
import { playStoryBeat } from '../story-beat';
import { REGION_LORE } from '../story-lines';
import { CelestialGrade } from './celestial-light';
import { drawRegionBar } from './region-bar';
import { buildGates, updateGates } from './region-gates';
import { buildMarkers, updateMarkers } from './region-markers';
import { SectorAudio } from './region-narrator';
import {
  countTowardsRegion,
  type Region,
  readSectorUnlocked,
  regionOf,
  regionState,
  SECTOR_KEY,
} from './regions';

/**
 * Brings the fog, the bar and the gates in line with `regionState`; to be called after each change
 * of `sectorUnlocked`.
 */
function refreshSectorLocks(): void {
  updateMarkers();
  drawRegionBar(focusSector);
  updateGates();
}

/**
 * The stored progress is read first, as the rest is drawn from it. Gates are built shut and
 * markers fogged, and the refresh then opens what was earned.
 */
export function startRegions(): void {
  regionState.sectorUnlocked = readSectorUnlocked(readStored(SECTOR_KEY));
  buildGates();
  buildMarkers();
  refreshSectorLocks();
  // The next region's narration is fetched ahead, so that it is ready when the pass opens. Past
  // the last recording this does nothing.
  SectorAudio.preload(regionState.sectorUnlocked + 1);
}

export function storeRegion(): void {
  const { sectorUnlocked } = regionState;
  // Another tab may have come further.
  if (readSectorUnlocked(readStored(SECTOR_KEY)) < sectorUnlocked)
    writeStored(SECTOR_KEY, String(sectorUnlocked));
}

/** Answers nothing when the last one is open already. */
function openNextRegion(): Region | undefined {
  const next = regionOf(regionState.sectorUnlocked + 1);
  if (!next) return;
  // Set before storing and refreshing, since both read it from the shared state.
  regionState.sectorUnlocked = next.id;
  storeRegion();
  refreshSectorLocks();
  roomPop('🗝️ The mountain pass opens — ascend to the next tier!');
  chime(true);
  SectorAudio.preload(next.id + 1);
  return next;
}

/**
 * The full arrival: map revealed, camera beat, narration, light and lore. It does not check
 * whether the region is open; that is up to the caller.
 */
export function enterRegion(id: number): void {
  const region = regionOf(id);
  if (!region) return;
  const { name, env, math, pos } = region;
  discReveal(...pos, 16);
  const subtitle = `${env} · ${math}`;
  playStoryBeat({ title: name, subtitle, viewSize: 12, panMs: 2800, holdMs: 4800 }, ...pos);
  SectorAudio.enter(id);
  CelestialGrade.setSector(id);
  // Regions count from 1 and the lore from 0.
  setTimeout(tell, 2600, REGION_LORE[id - 1]);
}

export function masterSectorTick(): void {
  // The count comes first, and a region is opened only when it answers that enough has been done.
  const opened = countTowardsRegion(regionState) && openNextRegion();
  if (opened) enterRegion(opened.id);
}

/** Answers the highest open region. */
export function sectorAdvance(message?: string): number {
  // The quick way opens one region per call and starts its narration, but leaves the camera where
  // it is.
  const opened = openNextRegion();
  if (opened) {
    roomPop(`${message || '⚡ Skip'} → ${opened.name}`);
    chime(true);
    SectorAudio.enter(opened.id);
  }
  return regionState.sectorUnlocked;
}

/**
 * Answers a tap on the region bar. The text returned tells the caller whether the camera moved,
 * the region is still locked, or there is none with that number.
 */
export function focusSector(id: number): 'focused' | 'locked' | 'no sector' {
  const region = regionOf(id);
  if (!region) return 'no sector';
  if (id > regionState.sectorUnlocked) {
    roomPop(`🔒 Master ${regionOf(id - 1)?.name} to unlock ${region.name}`);
    sfx('wrong');
    return 'locked';
  }
  lookAwayFromHero();
  glideCamera({ tx: region.pos[0], tz: region.pos[1], vs: 12, dur: 750 });
  roomPop(`✦ ${region.name} — ${region.math}`);
  sfx('tap');
  // Heard on the first visit only; later taps just move the camera and set the light.
  SectorAudio.enter(id);
  CelestialGrade.setSector(id);
  return 'focused';
}

export function resetRegions(): void {
  regionState.sectorUnlocked = 1;
  regionState.sectorProgress = {};
  // Removed rather than stored as 1, because `storeRegion` never writes a lower number over a
  // higher one.
  removeStored(SECTOR_KEY);
  // Shuts the gates and brings the fog back over the regions that are locked again.
  refreshSectorLocks();
}
