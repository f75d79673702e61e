/** Each rung: gather, choose a site, tap the ring, a short pause, the next call. */
import { catchSecondTap } from '../../../shared/tap-shield';
import { setView } from '../../engine/cameras/view-modes';
import { glideCamera } from '../../engine/cinematic-beat';
import { discard } from '../../engine/engine-switch';
import { roomPop } from '../../engine/messages';
import { inWater } from '../../engine/terrain-height';
import { cam } from '../../engine/view-state';
import { BSCALE } from '../../engine/world-layout';
import { adventure } from '../adventure-state';
import { banner, clearBanner, storyBanner } from '../banner';
import { placeBlock } from '../building/placement-rules';
import { tell } from '../guide-voice';
import { afterBeat } from '../story-beat';
import { gain, RES } from '../wallet';
import { clearSiteNear, stepAside } from './clear-site';
import { makeCommission } from './commissions';
import { layFoundation, raiseBuilding } from './quest-building';
import { drawQuestCard } from './quest-card';
import {
  lackingKind,
  NEEDED_KINDS,
  type QuestRecord,
  STORY_LEN,
  STORY_QUESTS,
} from './quest-table';
import { progressLine } from './quest-texts';

export const PLACE_IT = '👆 Tap the ground to place your building';

const SITE_GLIDE_MS = 600;
/** By then a player has read that she is back, and the touch that brought all back chooses no site. */
const ASK_AGAIN_MS = 2000;
/** A damaged save may name any rung. */
const MOST_NEW_RUNGS = 999;

const QUESTS: QuestRecord[] = [...STORY_QUESTS];
let nextCall: number | undefined;

export const currentQuest = (): QuestRecord => QUESTS[adventure.questIdx]!;

const updateQuestCard = () => drawQuestCard(currentQuest());

function climbTo(rung: number): void {
  adventure.questIdx = Math.min(
    Math.max(0, Math.trunc(rung) || 0),
    QUESTS.length + MOST_NEW_RUNGS - 1,
  );
  while (QUESTS.length <= adventure.questIdx) {
    QUESTS.push(makeCommission(QUESTS.length - STORY_LEN, inWater));
  }
}

/** The needs are not tested here: a player who holds enough meets them at the next right answer. */
export function startQuest(): void {
  adventure.qState = 'gather';
  tell(currentQuest().say);
  updateQuestCard();
}

/** Starts any rung afresh. A site that was being chosen is forgotten. */
export function resumeQuest(rung: number): void {
  clearTimeout(nextCall);
  discard(adventure.foundation?.g);
  adventure.foundation = adventure.placeChooser = null;
  climbTo(rung);
  clearBanner();
  startQuest();
}

/** Takes up a saved quest. Who holds enough for it is asked for the site, as before she left. */
export function returnToQuest(rung: number): void {
  resumeQuest(rung);
  if (!lackingKind(currentQuest(), RES)) nextCall = window.setTimeout(advCheck, ASK_AGAIN_MS);
}

/** Shows the progress, and answers whether the needs have just been met. */
export function advCheck(): boolean {
  if (adventure.qState !== 'gather') return false;
  const quest = currentQuest();
  banner(progressLine(quest, RES));
  if (lackingKind(quest, RES)) return false;
  adventure.qState = 'build';
  adventure.placeChooser = quest.build;
  setView('iso');
  updateQuestCard();
  afterBeat(askForSite);
  return true;
}

function askForSite(): void {
  if (!adventure.placeChooser) return;
  banner('✨ Enough gathered — TAP THE GROUND where you want to build it.');
  roomPop(PLACE_IT);
}

export function placeFoundation(x: number, z: number): void {
  if (!adventure.placeChooser) return;
  adventure.placeChooser.pos = [x, z];
  adventure.foundation = layFoundation(adventure.placeChooser);
  adventure.placeChooser = null;
  updateQuestCard();
}

export function chooseSite(x: number, z: number): void {
  const [foot] = currentQuest().build.foot;
  const refusal = placeBlock(x, z, foot * BSCALE);
  if (refusal) {
    roomPop(`✗ ${refusal}`);
    return;
  }
  const site = clearSiteNear({ x, z }, foot);
  placeFoundation(site.x, site.z);
  // The second half of a double tap would build at once.
  catchSecondTap(false);
  // The nearest free ground can lie out of sight, and the high camera follows nothing.
  if (cam.overview) glideCamera({ tx: site.x, tz: site.z, dur: SITE_GLIDE_MS });
  stepAside(site, foot);
  banner('▸ Now TAP THE GLOWING CIRCLE to raise it.');
  roomPop('✓ Placed — tap the glowing ring to build');
}

/** The lines come by the clock, not by the model's arrival, so their order is always the same. */
export function completeQuest(): void {
  const { foundation } = adventure;
  if (!foundation) return;
  const quest = currentQuest();
  for (const kind of NEEDED_KINDS) gain(kind, -(quest.need[kind] ?? 0));
  adventure.foundation = null;
  adventure.qState = 'wait';
  climbTo(adventure.questIdx + 1);
  updateQuestCard();
  clearBanner();
  raiseBuilding(foundation);
  setTimeout(storyBanner, 1200, quest.build.reward);
  setTimeout(tell, 2600, quest.return);
  nextCall = window.setTimeout(startQuest, 3600);
}
