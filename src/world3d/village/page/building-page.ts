/** The sheet with one question and an answer field: for a building's mission, or a gate of the tale. */
import { html, render } from 'lit-html';
import { missionsFor } from '../../../missions/building-missions';
import type { MissionProblem } from '../../../missions/mission';
import { $ } from '../../../shared/element';
import { pickOne } from '../../../shared/random';
import { sfx } from '../../engine/sound/effects';
import { handBackToHost } from '../../page/study-return';
import type { VillageBuilding } from '../scenery/village-plan';
import { gain, type Store } from '../stores';
import { showRemark, withBoldNumbers } from '../story-text';
import {
  type Attempt,
  gateRemarks,
  judge,
  missionPay,
  missionRemarks,
  NO_NUMBER,
  type Verdict,
} from './page-answers';

/** The rate is only shown: the village runs no production. */
const YIELDS: Record<string, { rate: string; store: Store }> = {
  farm: { rate: '1.5 🥖', store: 'r-food' },
  market: { rate: '1.6 🪙', store: 'r-gold' },
  mine: { rate: '1.7 🪙', store: 'r-gold' },
  school: { rate: '1.0 📚', store: 'r-knowledge' },
};
const HOME_YIELD = { rate: '0.4 🥖', store: 'r-gold' } as const;

interface ActiveMission extends Attempt {
  remarks: Record<Verdict, string>;
  /** What each verdict that ends the mission brings about. */
  endings: Partial<Record<Verdict, () => void>>;
}

type Headings = Record<'p-name' | 'p-desc' | 'p-prod' | 'p-lvl', string>;

export let activeMission: ActiveMission | undefined;

export const answerField = () => $<HTMLInputElement>('ans')!;

function showPage(headings: Headings, question: string, mission?: ActiveMission): void {
  activeMission = mission;
  for (const [id, text] of Object.entries(headings)) $(id)?.replaceChildren(text);
  render(html`${withBoldNumbers(question)}`, $('mq')!);
  answerField().value = '';
  showRemark($('result'), undefined);
  $('page')?.classList.add('open');
  // A phone's keyboard would cover the story before it is read.
  if (matchMedia('(pointer: fine)').matches) answerField().focus({ preventScroll: true });
}

export function closePage(): void {
  $('page')?.classList.remove('open');
  answerField().blur();
}

/** Inside the main view the schoolhouse is its study screen. Answers whether the player has gone there. */
export const leavesForStudy = ({ id }: VillageBuilding): boolean =>
  id === 'school' && handBackToHost();

export function openPage(building: VillageBuilding): void {
  if (leavesForStudy(building)) return;
  const { id, name, desc } = building;
  const { rate, store } = YIELDS[id] ?? HOME_YIELD;
  const headings = {
    'p-name': name,
    'p-desc': desc,
    'p-prod': `Production: +${rate}/s`,
    'p-lvl': 'Level 1',
  };
  const missions = missionsFor(id);
  if (missions.length === 0) {
    showPage(headings, 'No missions for this building yet.');
    return;
  }
  const mission = pickOne(missions, Math.random);
  const p = mission.gen(1);
  showPage(headings, `📚 ${mission.title}: ${p.story}`, {
    p,
    tries: 0,
    remarks: missionRemarks(p, name),
    endings: { right: () => gain(store, missionPay(p)) },
  });
}

/** A gate never traps the player: it also opens once its answer has been shown. */
export function openGatePage(title: string, p: MissionProblem, pass: (afterMs: number) => void) {
  const desc = 'Solve to pass — kindness opens the way.';
  showPage({ 'p-name': title, 'p-desc': desc, 'p-prod': '', 'p-lvl': '' }, `✨ ${p.story}`, {
    p,
    tries: 0,
    remarks: gateRemarks(p),
    endings: { right: () => pass(800), shown: () => pass(1400) },
  });
}

export function submitAnswer(): void {
  const mission = activeMission;
  if (!mission) return;
  const field = answerField();
  const tone = judge(mission, field.value);
  // Emptied, the field cannot turn a second press of Solve into a second miss.
  if (tone !== 'right') field.value = '';
  if (!tone) {
    // The hint of a miss is worth more than the reminder.
    if (mission.tries === 0) showRemark($('result'), NO_NUMBER);
    field.focus({ preventScroll: true });
    return;
  }
  sfx(tone === 'right' ? 'success' : 'wrong');
  showRemark($('result'), { tone, text: mission.remarks[tone] });
  const ending = mission.endings[tone];
  if (!ending) return;
  activeMission = undefined;
  ending();
}

export function installPage(): void {
  $('p-close')?.addEventListener('click', closePage);
  $('m-go')?.addEventListener('click', submitAnswer);
  answerField().addEventListener('keydown', ({ key }) => {
    if (key === 'Enter') submitAnswer();
    if (key === 'Escape') closePage();
  });
}
