/** Nearing the bridge fetches what the far bank needs; crossing the river is marked once. */
import { AssetCache } from '../../engine/assets/streaming';
import { roomPop } from '../../engine/messages';
import { chime } from '../../engine/sound/effects';
import { BRIDGE, groundDistance, type WorldPoint } from '../../engine/world-layout';
import { adventure } from '../adventure-state';

const FAR_BANK_Z = -8;
const NEAR_THE_BRIDGE = 16;

let streaming = false;

export const isStreaming = (): boolean => streaming;

export async function streamSpecialWorld(): Promise<void> {
  // The flag is set before the first await, so calls from later frames return here while the list
  // is still loading. It is not cleared afterwards: isStreaming stays true when the fetch has
  // ended.
  if (streaming) return;
  streaming = true;
  const { assets } = await AssetCache.ready;
  // Assets of tiers below 2 are left out of this load.
  const paths = Object.keys(assets).filter(path => AssetCache.tier(path) >= 2);
  console.info(`[ZoneStream] background-loading Special World (${paths.length} tier-2+ assets)`);
  await AssetCache.prefetch(paths);
}

export function watchFarBank(hero: WorldPoint): void {
  // The far bank begins below z = −8. The stored flag keeps the message and chime from coming
  // again when the hero goes back and forth.
  if (!adventure.crossedThreshold && hero.z < FAR_BANK_Z) {
    adventure.crossedThreshold = true;
    roomPop('⚔ You cross the river into the Special World — the threshold is behind you.');
    chime(true);
  }
  // Not awaited, so the frame goes on while the assets load. It does not depend on the crossing:
  // coming within 16 of the bridge is enough.
  if (!streaming && groundDistance(hero, BRIDGE) <= NEAR_THE_BRIDGE) streamSpecialWorld();
}
