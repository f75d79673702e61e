/** A ring at each region's centre, under a patch of fog while the region is locked. */
import { Group } from 'three';
import { radialTexture } from '../../engine/effects/glow-textures';
import { type GroundRing, makeGroundRing } from '../../engine/ground-ring';
import { terrainH } from '../../engine/terrain-height';
import { scene } from '../../engine/view-state';
import { tween } from '../tween';
import { type Region, regionState, SECTORS } from './regions';

interface RegionMarker {
  s: Region;
  ring: GroundRing;
  fog: GroundRing;
  dissolving: boolean;
}

const sectorNodes: RegionMarker[] = [];

// The blue of dusk: on the sunny meadow black reads as a stain.
const fogStop = (at: number, opacity: number) => [at, `rgba(6,56,112,${opacity})`] as const;
/**
 * With 3 unlocked, region 3 is open and region 4 is locked.
 */
const isLocked = ({ s }: RegionMarker) => s.id > regionState.sectorUnlocked;

export function buildMarkers(): void {
  const stops = [fogStop(0, 0.92), fogStop(0.5, 0.62), fogStop(0.82, 0.22), fogStop(1, 0)];
  const fogTexture = radialTexture(128, stops, 6);
  for (const s of SECTORS) {
    const ring = makeGroundRing({ inner: 1, outer: 1.45, color: s.col, opacity: 0.6 });
    const fog = makeGroundRing({ inner: 0, outer: 15, color: 0xffffff, opacity: 0.5, lift: 0.15 });
    // The material is white, so the texture's own blue shows unaltered. The one texture serves all
    // the markers.
    fog.material.map = fogTexture;
    fog.renderOrder = 2;
    const g = new Group().add(ring, fog);
    g.position.set(s.pos[0], terrainH(...s.pos), s.pos[1]);
    scene.add(g);
    sectorNodes.push({ s, ring, fog, dissolving: false });
  }
}

/**
 * Fades from whatever opacity the fog has now, so it starts without a jump.
 */
function dissolveFog(marker: RegionMarker): void {
  const { fog } = marker;
  const { opacity } = fog.material;
  // While this is set, `updateMarker` leaves the fog alone; otherwise a second update would start
  // another fade on top.
  marker.dissolving = true;
  const finish = () => {
    // The flag must fall before the marker is updated again, or that call would return early. For
    // a region still open the hidden fog then ends the matter, with no new fade.
    marker.dissolving = fog.visible = false;
    // The region may have been locked again meanwhile.
    updateMarker(marker);
  };
  tween(2500, k => (fog.material.opacity = opacity * (1 - k)), finish);
}

/**
 * Safe to repeat. A region that is already open at the start still has its fog from
 * `buildMarkers`, so the first update dissolves it.
 */
function updateMarker(marker: RegionMarker): void {
  const { ring, fog } = marker;
  ring.material.opacity = isLocked(marker) ? 0.15 : 0.6;
  if (marker.dissolving) return;
  if (isLocked(marker)) {
    fog.visible = true;
    fog.material.opacity = 0.55;
  } else if (fog.visible) dissolveFog(marker);
}

export const updateMarkers = (): void => sectorNodes.forEach(updateMarker);
