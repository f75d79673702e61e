import type { StateRecord } from '../../../contract/sync-messages';
import { dayMark } from '../day-text';
import { listOf, recordsOf } from '../saved-values';
import { noteAsPaid, paidOccasions, SUM_FIELDS, takeSums } from './coins-and-answers';
import { takeDays } from './days-in-a-row';
import { give, givenBeyond } from './gifts';
import { LATEST_FIELDS, takeLatest } from './latest';
import { NOTED_FIELDS, takeNotes } from './learned';

/** Works into a copy what only another one has. Says whether there was anything. */
type Take = (copy: StateRecord, other: StateRecord) => boolean;

const BESTS = [
  'bestStreak',
  'fastAnswers',
  'perfectRuns',
  'blitzHighScore',
  'marathonBest',
  'bossKills',
  'bossMaxDefeated',
];

const CLASS = ['classCode', 'classStatus', 'classUid'];

/**
 * When a game was played on two devices apart, what the player bought, the city and the settings
 * stay together as they are in one of the two copies: the one in which more coins moved. A purchase
 * that is lost with the other copy gives its price back. These fields reach the copy that stays
 * from the other one, in this order.
 */
const JOINED: readonly [fields: readonly string[], take: Take][] = [
  // This week's points, today's goal and riddle, the building project, the grade: the later one
  // stays, and answers for the same one add up.
  [LATEST_FIELDS, takeLatest],
  // Answers, knowledge and coins add up, but for the coins of what stays behind.
  [SUM_FIELDS, takeSums],
  // Days in a row count wherever they were played.
  [['lastLogin', 'dailyStreak', 'days'], takeDays],
  // What was learned, and what is hard for the player: the notes from more answers stay.
  [NOTED_FIELDS, takeNotes],
  // Achievements whose coins have come along.
  [['unlockedAchievements'], takeAchievements],
  [BESTS, takeBests],
  [CLASS, takeClass],
];

/** These stay with their copy, but weigh nothing: the next answers bring them back, or the game does. */
const FOLLOWING = [
  'recentAnswers',
  'currentPhase',
  'currentWorld',
  'currentMode',
  'dailyGoal',
  'goldRushAnswers',
  'hintScrolls',
  'hintsUsed',
  'tutorialsSeen',
  'unlockedStoryChapters',
  'storyFragmentsCount',
  'lastEmpireGold',
  'lastEmpireProjectIndex',
  'lastFarmTick',
];

const NO_LOSS = new Set([...JOINED.flatMap(([fields]) => fields), ...FOLLOWING, 'deeds', 'given']);

/** What would be lost with a copy, as a text to compare. Of the city only new places count: answers build it on. */
export function lossIn(copy: object): string {
  const heavy = Object.entries(copy).filter(([field]) => !NO_LOSS.has(field));
  const { empireBuildings } = copy as StateRecord;
  const sites = recordsOf(empireBuildings).map(({ id, gx, gy }) => [id, gx, gy]);
  return JSON.stringify([heavy.filter(([field]) => field !== 'empireBuildings'), sites]);
}

export const joinCopies: Take = (copy, other) => {
  // Else the days of the other one would bring back a streak that the operator has corrected.
  const alike = { ...other };
  give(alike, givenBeyond(copy, other));
  const lastVisit = `${dayMark(new Date(String(copy.lastLogin)))} visit`;
  noteAsPaid(copy, other, [...listOf(copy.unlockedAchievements).map(String), lastVisit]);
  return JOINED.map(([, take]) => take(copy, alike)).includes(true);
};

function takeAchievements(copy: StateRecord, other: StateRecord): boolean {
  const own = listOf(copy.unlockedAchievements);
  const paid = new Set<unknown>(paidOccasions(copy));
  const more = listOf(other.unlockedAchievements).filter(id => paid.has(id) && !own.includes(id));
  if (more.length > 0) copy.unlockedAchievements = [...own, ...more];
  return more.length > 0;
}

function takeBests(copy: StateRecord, other: StateRecord): boolean {
  const better = BESTS.filter(field => (Number(other[field]) || 0) > (Number(copy[field]) || 0));
  for (const field of better) copy[field] = other[field];
  return better.length > 0;
}

/** Nobody leaves a class. Of two, that of the copy stays. */
function takeClass(copy: StateRecord, other: StateRecord): boolean {
  if (copy.classCode || !other.classCode) return false;
  for (const field of CLASS) copy[field] = other[field] ?? '';
  return true;
}
