/** What test drivers and developers can call from outside. Nothing in play goes through here. */

import { AssetCache } from '../engine/assets/streaming';
import { lookAtPoint } from '../engine/cameras/map-camera';
import { heroMotion } from '../engine/hero/hero-actions';
import { applyHeroDepth, heroSwimState } from '../engine/hero/hero-depth';
import { publish, toDecimals } from '../engine/hooks/publish';
import { _free, OCCUPANCY } from '../engine/occupancy';
import { SOLIDS } from '../engine/solid-circles';
import { inWater } from '../engine/terrain-height';
import { cam, player, target } from '../engine/view-state';
import type { WorldPoint } from '../engine/world-layout';
import { actorHooks } from './actor-hooks';
import { adventureAudio } from './adventure-score';
import { adventure, DEPOSITS, type GatherNode, gatherNodes, movers } from './adventure-state';
import { discovery, discReveal } from './exploration/discovery-grid';
import { isStreaming, streamSpecialWorld } from './exploration/far-bank';
import { checkKnowledgeUnlocks } from './exploration/knowledge-milestones';
import { motes, seedMotes, spawnMote } from './exploration/knowledge-motes';
import { murkMesh, paintMurk } from './exploration/murk';
import { heroAbilities, teleportToCity, unlockTeleport } from './exploration/return-home';
import { mathFocus } from './gathering/focus-picker';
import { advAnswer, gatherChallenge } from './gathering/gather-challenge';
import { sendToGather } from './gathering/gather-walk';
import { bioCounts, SECTOR_BIOMES, spreadPoints } from './gathering/region-resources';
import { multStats, timesTables } from './gathering/times-table-boxes';
import { setGuideVoice, speak } from './guide-voice';
import { kingdomDriver, kingdomHooks } from './kingdom-hooks';
import {
  advCheck,
  completeQuest,
  currentQuest,
  placeFoundation,
  resumeQuest,
} from './quests/quest-ladder';
import { STORY_LEN } from './quests/quest-table';
import { villagerSay } from './quests/walk-in-villagers';
import { worldResponse } from './quests/world-response';
import { SECTOR_GATES, updateGates } from './regions/region-gates';
import {
  enterRegion,
  focusSector,
  masterSectorTick,
  resetRegions,
  sectorAdvance,
} from './regions/region-progress';
import { regionState, SECTORS } from './regions/regions';
import { drawCounters, gain, RES, type Wallet } from './wallet';
import { worldSnapshot } from './world-snapshot';

/**
 * Copies x and z as rounded plain numbers, so a caller never holds the live position.
 */
const spotOf = ({ x, z }: WorldPoint, decimals = 2) => ({
  x: toDecimals(x, decimals),
  z: toDecimals(z, decimals),
});
/**
 * Falls back to the first node when none matches, so the caller may get another kind than it asked
 * for. The list must hold at least one node.
 */
const nodeLike = (isWanted: (node: GatherNode) => boolean) =>
  gatherNodes.find(isWanted) ?? gatherNodes[0]!;

const cameraNow = () => ({
  target: spotOf(target),
  viewSize: cam.viewSize,
  hero: player.hero && spotOf(player.hero.position),
});

/**
 * Drives quests, wallet, gathering, camera and hero from outside. The wallet, nodes and movers are
 * the live objects, so changes made to them act on the running game, while the getters hand out
 * the state at the time of reading.
 */
const adv = {
  ...kingdomDriver,
  RES,
  nodes: gatherNodes,
  movers,
  get state() {
    const { questIdx, qState, mathTier } = adventure;
    return { questIdx, qState, mathTier };
  },
  get quest() {
    return currentQuest();
  },
  // The quest check comes after both gains, so it sees the whole grant at once.
  grant(wood = 0, food = 0) {
    gain('wood', wood);
    gain('food', food);
    advCheck();
  },
  // Adds to the wallet directly, so the counters are redrawn by hand, and unlike `grant` it does
  // not call the quest check. With 3 wood, giving 2 makes 5; a negative amount takes away. The
  // answer is a copy, not the wallet.
  give(amounts: Partial<Wallet>) {
    for (const kind of Object.keys(amounts) as (keyof Wallet)[])
      RES[kind] = (RES[kind] ?? 0) + (amounts[kind] ?? 0);
    drawCounters();
    return { ...RES };
  },
  // While the player is still choosing a site, the foundation is first placed at the quest's
  // preset position, and then the quest is completed. The answer shows the state after that.
  build() {
    if (adventure.placeChooser) placeFoundation(...adventure.placeChooser.pos);
    completeQuest();
    return { questIdx: adventure.questIdx, qState: adventure.qState };
  },
  jump(rung: number) {
    resumeQuest(rung);
    const { questIdx } = adventure;
    return { questIdx, commission: questIdx >= STORY_LEN, quest: currentQuest() };
  },
  // Ignores whether the node is ready. The count is read after opening, because the operation may
  // have drawn its own and written it to the node.
  challenge(kind = 'wood') {
    const node = nodeLike(each => each.kind === kind);
    gatherChallenge(node);
    return { kind: node.kind, count: node.count, mathTier: adventure.mathTier };
  },
  answer: advAnswer,
  // Prefers a ready node, but the fallback may be one that is not. The answer is the spot of the
  // node really chosen.
  walkTo(kind = 'wood') {
    const node = nodeLike(each => each.kind === kind && each.ready);
    sendToGather(node);
    return spotOf(node.g.position, 1);
  },
  // Leaves out the group and the ring, so the result is plain data.
  deposits: () => DEPOSITS.map(({ kind, x, z, occupied }) => ({ kind, x, z, occupied })),
  cam: cameraNow,
  // An omitted value keeps what the camera has now: `setCam(10)` changes only the target's x.
  setCam(tx = target.x, tz = target.z, vs = cam.viewSize) {
    lookAtPoint(tx, tz, vs);
    return cameraNow();
  },
  // Without an argument the camera stops following; `true` lets it follow again.
  freezeCam(follow = false) {
    cam.advCamFollow = follow;
    return follow ? 'following' : 'frozen';
  },
  pickReady: () => heroMotion.rig?.clips.has('gather') ?? false,
  inWaterAt: inWater,
  heroSwim() {
    const at = player.hero?.position;
    return at ? { swimming: player.heroSwimming, ...spotOf(at), y: toDecimals(at.y, 2) } : null;
  },
  // Moves the hero and plays the depth change through in one call, with no frames drawn between:
  // 40 steps of 0.05 s are 2 s. Whether he swims is asked once, after the move, and holds for all
  // the steps. His height is not set here but left to those steps.
  stepHeroSwim(x: number, z: number, dt = 0.05, frames = 40) {
    const { hero } = player;
    if (!hero) return null;
    hero.position.setX(x).setZ(z);
    const swimming = heroSwimState();
    for (let frame = 0; frame < frames; frame++) applyHeroDepth(swimming, dt);
    const [y, rx, rz] = [hero.position.y, hero.rotation.x, hero.rotation.z].map(value =>
      toDecimals(value, 3),
    );
    return { swimming, y, rx, rz };
  },
};

const sectors = {
  list: SECTORS,
  get unlocked() {
    return regionState.sectorUnlocked;
  },
  progress: () => ({ ...regionState.sectorProgress }),
  focus: focusSector,
  // Progress is read after the tick, so the answer already includes its effect.
  master() {
    masterSectorTick();
    return { unlocked: sectors.unlocked, progress: sectors.progress() };
  },
  reset() {
    resetRegions();
    return 'reset';
  },
};

/**
 * Lists the biomes under their region as arrays in the order kind, count, centre, radius, spacing.
 * A region without biomes gets an empty list.
 */
const biomesByRegion = () =>
  SECTORS.map(({ id }) => ({
    region: id,
    list: SECTOR_BIOMES.filter(biome => biome.region === id).map(
      ({ kind, count, centre, radius, spacing }) => [kind, count, centre, radius, spacing],
    ),
  }));

const gates = {
  list: SECTOR_GATES,
  update: updateGates,
  // Shows each gate's flag beside the presence of its solid in the collision list, so a driver can
  // compare the two. The solid is looked up by identity; an equal copy would not count.
  states: () =>
    SECTOR_GATES.map(({ reqSector, open, solid }) => ({
      req: reqSector,
      open,
      solidInList: SOLIDS.includes(solid),
    })),
};

const murk = {
  mesh: murkMesh,
  // Wrapped so that an argument from the caller is not taken for the opacity function.
  repaint: () => paintMurk(),
  setHeight: (y: number) => (murkMesh.position.y = y),
  setAlpha: (opacity: number) => paintMurk(() => opacity),
  // Without an argument it flips the present visibility; the default is worked out at each call.
  toggle: (shown = !murkMesh.visible) => (murkMesh.visible = shown),
  // The order matters: clearing after the reveal would wipe the circle again, and the painting
  // comes last to show both. Without a hero the circle lies round the world's origin.
  shroud() {
    const { x, z } = player.hero?.position ?? { x: 0, z: 0 };
    discovery.disc.fill(0);
    discReveal(x, z, 5);
    paintMurk();
    return 'shrouded';
  },
  revealAll() {
    discovery.disc.fill(1);
    paintMurk();
    return 'revealed';
  },
};

/**
 * Needs the score prepared beforehand: the audio object is fetched once while this object is built
 * and would be undefined earlier. The biome table is also built at this moment. The entries
 * written here come after the two spread sets and win over equal names in them.
 */
export function publishAdventureHooks(): void {
  publish({
    ...kingdomHooks,
    ...actorHooks,
    __adv: adv,
    __ZQ_GET_STATE: worldSnapshot,
    __advAudio: adventureAudio(),
    __voice: setGuideVoice,
    __say: speak,
    __villagerSay: villagerSay,
    __worldResponse: worldResponse,
    __mathMode: mathFocus,
    __mult: () => multStats(timesTables),
    __occupancy: OCCUPANCY,
    __canPlace: _free,
    __spread: spreadPoints,
    __SECTOR_BIOMES: biomesByRegion(),
    __bioCounts: bioCounts,
    __sectors: sectors,
    __gates: gates,
    __enterRegion: enterRegion,
    __sectorAdvance: sectorAdvance,
    __murk: murk,
    __motes: { list: motes, spawn: spawnMote, seed: seedMotes },
    __checkKnow: checkKnowledgeUnlocks,
    __heroAbilities: heroAbilities,
    teleportToCity,
    __abilities: {
      // A getter, because a plain value would keep the answer from the time of publishing.
      get canTeleport() {
        return heroAbilities.canTeleport;
      },
      unlockTeleport,
      teleport: () => teleportToCity(),
    },
    __zoneStream: {
      get streaming() {
        return isStreaming();
      },
      trigger: streamSpecialWorld,
      stats: () => AssetCache.stats(),
    },
    get __crossedThreshold() {
      return adventure.crossedThreshold;
    },
    // Lets a driver set the crossing that anomalies wait for without walking the hero over.
    set __crossedThreshold(crossed) {
      adventure.crossedThreshold = crossed;
    },
  });
}
