/*
 * Brings the adventure up in one pass: the saved record is read first, then the scene, the engine
 * hooks and the land are set up, then the kingdom, and saving begins near the end. The functions
 * below it are handed to other modules as callbacks or do one part of the setup.
 */
import { $ } from '../../shared/element';
import { lookAtPoint } from '../engine/cameras/map-camera';
import { setHint } from '../engine/messages';
import { entitySources, occluderSources, pressClaimants, slots } from '../engine/slots';
import { player } from '../engine/view-state';
import { SPAWN } from '../engine/world-layout';
import { startTale } from '../village/tale/start-tale';
import { installWorkers } from './actors/workers';
import { advTick } from './adventure-frame';
import { prepareScore } from './adventure-score';
import { adventure, gatherNodes, questBuilds } from './adventure-state';
import { publishAdventureHooks } from './automation-hooks';
import { banner } from './banner';
import { decorateWorld } from './decoration/decorate-world';
import { loadElder } from './elder';
import { startExploration } from './exploration/exploration';
import { checkKnowledgeUnlocks } from './exploration/knowledge-milestones';
import { startCoach } from './first-steps-coach';
import { setUpChallenge } from './gathering/gather-challenge';
import { reserveFixedSites, scatterResources } from './gathering/region-resources';
import { rightAnswer } from './gathering/right-answer';
import { loadGuideManifest } from './guide-voice';
import { strikePrizes } from './learning/strike-prizes';
import { currentQuest, startQuest } from './quests/quest-ladder';
import { sectorAdvance, startRegions } from './regions/region-progress';
import { keepSaving, openSavedAdventure } from './save/keep-adventure';
import { saveAdv } from './save-request';
import { startKingdom } from './start-kingdom';
import { routePress } from './tap-router';
import { grantGold } from './treasury';
import { drawCounters, gain } from './wallet';

export function startAdventure(): void {
  // True means only that a record was found. Its buildings are not standing yet:
  // openSavedAdventure reserves their ground now and leaves the restoring to a later moment, so
  // the steps below must not count on them.
  const isReturn = openSavedAdventure();
  setTheScene();
  prepareScore();
  loadGuideManifest();
  loadElder(repeatTheCall);
  setUpChallenge(rightAnswer);
  // Fills the shared object in place, so whoever already imported `strikePrizes` gets these
  // functions too.
  Object.assign(strikePrizes, { grantGold, grantKnowledge, skipRegion: sectorAdvance });
  joinEngine();
  reserveFixedSites();
  startRegions();
  decorateWorld();
  scatterResources();
  installWorkers();
  startExploration();
  startKingdom();
  startTale(grantGold);
  // Until this hands over the writer, saveAdv does nothing. On a return, writing also waits until
  // the restore has been tried, or the fresh world would replace the saved one.
  keepSaving();
  // Who returns is told her own quest, once it is restored.
  if (!isReturn) startQuest();
  startCoach();
  publishAdventureHooks();
}

function setTheScene(): void {
  drawCounters();
  $('res-stone')?.removeAttribute('hidden');
  setHint(
    'Tap a tree for wood, a bush for food. ⚒ Build raises walls & places mines on 🪨/🪙 deposits.',
  );
  player.heroSel = true;
  lookAtPoint(SPAWN.x, SPAWN.z, 12);
}

function grantKnowledge(count: number): void {
  gain('knowledge', count);
  // Saved before the unlocks are checked, so this record holds the new knowledge but nothing the
  // check itself may bring.
  saveAdv();
  checkKnowledgeUnlocks();
}

function repeatTheCall(): void {
  // While the quest state is 'wait' there is no call to repeat, and the banner stays away.
  if (adventure.qState === 'gather') banner(currentQuest().say);
}

function joinEngine(): void {
  slots.advTick = advTick;
  pressClaimants.push(routePress);
  // These are functions, not lists, so each call sees the nodes and buildings of that moment.
  // Without a foundation the answer is an empty list.
  entitySources.tree = () => gatherNodes.map(node => node.treeObj);
  occluderSources.push(
    () => questBuilds.map(building => building.group),
    () => (adventure.foundation ? [adventure.foundation.g] : []),
  );
}
