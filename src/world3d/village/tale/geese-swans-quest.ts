/*
 * Runs the tale's road from the portal to the hut, one quest at a time. The step says which marker
 * may be tapped, and the phase says whether it may ask. startQuest sets up the road, openGate
 * asks, passGate moves on or finishes, and returnHome clears it all away. installQuest has to run
 * before a quest can finish, because it supplies the payer.
 */
import type { Object3D } from 'three';
import { $ } from '../../../shared/element';
import { lookAtPoint } from '../../engine/cameras/map-camera';
import { discard } from '../../engine/engine-switch';
import { showHeroRing } from '../../engine/hero/hero-marks';
import { placeHero } from '../../engine/hero/hero-model';
import { roomPop } from '../../engine/messages';
import type { Claimant } from '../../engine/slots';
import { sfx } from '../../engine/sound/effects';
import { cam, player } from '../../engine/view-state';
import type { WorldPoint } from '../../engine/world-layout';
import { keepInSight } from '../keep-in-sight';
import { closePage, openGatePage } from '../page/building-page';
import { pick } from '../pick';
import { gain } from '../stores';
import { nextTask, QUEST } from './geese-swans';
import { babaHut, gateMarker, type Marker } from './road-markers';

const REWARD_GOLD = 50;
const PASSED_COLOUR = 0x35e06a;
const ROAD_START_X = 12;

/** The hut's `idx` follows those of the gates. */
type QuestTag = { type: 'portal' } | { type: 'gate' | 'hut'; idx: number };

interface Quest {
  /** How many gates are passed. */
  step: number;
  /** The gates in the order of the road, and then the hut. */
  markers: Marker[];
  /**
   * Where the hero stood when the tale began; returnHome puts him back there.
   */
  home: WorldPoint;
  /** `passing`: an answer is being read, and the gate is about to open. */
  phase: 'asking' | 'passing' | 'done';
}

export let quest: Quest | undefined;
export const questPickables = new Map<Object3D, QuestTag>();
let grantGold: (coins: number) => unknown;

/**
 * Past the last gate the index finds nothing, so step 3 answers the hut.
 */
const stopAt = (step: number) => QUEST.gates[step] ?? QUEST.final;

function setBanner(text: string): void {
  const banner = $('qbanner');
  // An empty text stays empty, without the map sign, and hides the banner.
  if (banner) Object.assign(banner, { textContent: text && `🗺️ ${text}`, hidden: !text });
}

function pointTheWay(step: number): void {
  const { x } = stopAt(step);
  setBanner(nextTask(step));
  keepInSight({ x, z: 0 }, { x: x - 4, z: 0 });
}

export function startQuest(): void {
  // The quest stays set until returnHome, so a tap on the portal during the tale, or at its
  // ending, does not start it over.
  if (quest) return;
  const { x, z } = player.hero?.position ?? { x: 0, z: 0 };
  const markers = [...QUEST.gates.map(gateMarker), babaHut(QUEST.final.x)];
  quest = { step: 0, markers, home: { x, z }, phase: 'asking' };
  // The indices run on from the gates, 0 to 2, to the hut, 3, so that they can be compared with
  // `step`.
  markers.forEach(({ group }, idx) => {
    questPickables.set(group, { type: idx < QUEST.gates.length ? 'gate' : 'hut', idx });
  });
  placeHero(ROAD_START_X, 0);
  // The person views look where he does.
  cam.fpYaw = Math.PI / 2;
  player.hero?.rotation.set(0, Math.PI / 2, 0);
  showHeroRing();
  lookAtPoint(30, 0, 17);
  pointTheWay(0);
}

/**
 * Reached once in a quest, since openGate asks nothing more when the phase is `done`.
 */
function finishQuest(running: Quest): void {
  running.phase = 'done';
  $('qe-text')?.replaceChildren(QUEST.ending);
  $('qe-moral')?.replaceChildren(`“${QUEST.moral}”`);
  $('questend')?.removeAttribute('hidden');
  grantGold(REWARD_GOLD);
  gain('r-lvl', 1);
}

function passGate(running: Quest, explanation: string): void {
  closePage();
  // All gates are passed, so this answer was the hut's. There is no further stop to count or point
  // to.
  if (running.step === QUEST.gates.length) {
    finishQuest(running);
    return;
  }
  // Colours the gate just passed and then counts it: at step 0, marker 0 changes and the step
  // becomes 1.
  running.markers[running.step++].ring.material.color.set(PASSED_COLOUR);
  running.phase = 'asking';
  pointTheWay(running.step);
  // The page has gone before a child can have read it.
  roomPop(explanation);
}

/** Asks the question of the next gate, or of the hut after the last. */
export function openGate(): void {
  // Kept for the callbacks below, which run later and must act on the quest that asked.
  const running = quest;
  if (running?.phase !== 'asking') return;
  const gate = QUEST.gates[running.step];
  const problem = stopAt(running.step).gen(Math.random);
  openGatePage(gate ? `The ${gate.label}` : "Baba Yaga's Hut", problem, afterMs => {
    // Set at once, not after the wait, so a tap in between cannot ask the same gate again.
    running.phase = 'passing';
    setTimeout(passGate, afterMs, running, problem.explain);
  });
}

function onQuestTap(tag: QuestTag): void {
  if (tag.type === 'portal') {
    sfx('portal');
    // Does nothing for a marker out of turn, such as the river at step 0.
    startQuest();
  } else if (tag.idx === quest?.step) openGate();
}

export const tapTale: Claimant = ({ ray }) => {
  const tag = pick(ray, questPickables);
  if (tag) onQuestTap(tag);
  // A marker out of turn still takes the tap, though nothing opens.
  return tag !== undefined;
};

/**
 * Only the markers leave the map. The portal's entry stays, so the tale can be started again.
 */
function returnHome(): void {
  $('questend')?.toggleAttribute('hidden', true);
  if (!quest) return;
  for (const { group } of quest.markers) {
    questPickables.delete(group);
    discard(group);
  }
  placeHero(quest.home.x, quest.home.z);
  lookAtPoint(0, 0, 14);
  keepInSight(quest.home);
  quest = undefined;
  setBanner('');
}

export function installQuest(payer: typeof grantGold): void {
  grantGold = payer;
  $('qe-return')?.addEventListener('click', returnHome);
}
