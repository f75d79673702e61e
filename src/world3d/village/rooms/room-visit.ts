import type { Mission, MissionProblem } from '../../../missions/mission';
import { pickOne, type Random } from '../../../shared/random';
import type { Remark } from '../story-text';
import { RM_ENCOURAGE, type RoomTheme } from './room-themes';

export const PROBLEMS_OF_A_VISIT = 5;
const MOST_DIGITS = 6;
const NO_LESSON: MissionProblem = {
  story: 'No lessons here yet.',
  answer: 0,
  hint: '',
  explain: '',
};

export interface RoomVisit {
  th: RoomTheme;
  missions: readonly Mission[];
  streak: number;
  /** Problems that are done, whether answered or shown. */
  solved: number;
  mission?: Mission;
  p: MissionProblem;
  tries: number;
  input: string;
  /** How the typed digits were judged; none while the child is typing. */
  verdict?: Remark['tone'];
  remark?: Remark;
}

export function nextRoomProblem(visit: RoomVisit, random: Random): RoomVisit {
  const mission = visit.missions.length > 0 ? pickOne(visit.missions, random) : undefined;
  const p = mission?.gen(1 + Math.floor(visit.solved / 2), random) ?? NO_LESSON;
  const fresh = { tries: 0, input: '', verdict: undefined, remark: undefined };
  return Object.assign(visit, { mission, p }, fresh);
}

export const startVisit = (th: RoomTheme, missions: readonly Mission[], random: Random) =>
  nextRoomProblem(
    { th, missions, streak: 0, solved: 0, p: NO_LESSON, tries: 0, input: '' },
    random,
  );

/** Takes a wrong answer off the display; its hint stays. */
export function clearMiss(visit: RoomVisit): void {
  if (visit.verdict === 'miss') Object.assign(visit, { input: '', verdict: undefined });
}

/** `key` is a digit or `del`. A quick child need not wait for a wrong answer to go. */
export function typeKey(visit: RoomVisit, key: string): void {
  clearMiss(visit);
  if (visit.verdict) return;
  visit.input =
    key === 'del' ? visit.input.slice(0, -1) : (visit.input + key).slice(0, MOST_DIGITS);
}

/** For a right answer, which the streak counts already. */
export const roomPay = ({ p, streak }: RoomVisit): number =>
  Math.max(4, Math.min(p.answer, 30)) + 2 * streak;

function judge(visit: RoomVisit, random: Random): Remark {
  const { answer, hint, explain } = visit.p;
  if (Number(visit.input) === answer) {
    visit.streak++;
    visit.solved++;
    return { tone: 'right', text: `+${roomPay(visit)} ${visit.th.emoji}   ·   ${explain}` };
  }
  visit.streak = 0;
  if (++visit.tries === 1) {
    return { tone: 'miss', text: pickOne(RM_ENCOURAGE, random) + (hint && `   (${hint})`) };
  }
  visit.solved++;
  visit.input = String(answer);
  return { tone: 'shown', text: `The answer is ${answer}.  ${explain}` };
}

/** No verdict, and no try lost, when nothing is typed or these digits are judged already. */
export function checkAnswer(visit: RoomVisit, random: Random): Remark['tone'] | undefined {
  if (!visit.input || visit.verdict) return undefined;
  visit.remark = judge(visit, random);
  visit.verdict = visit.remark.tone;
  return visit.verdict;
}
