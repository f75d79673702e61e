import type { StateRecord } from '../../../contract/sync-messages';
import { listOf, recordsOf } from '../saved-values';
import { DATED_FIELDS, takeDated } from './dated';
import { takeDays } from './days';
import { give, givenBeyond } from './gifts';
import { NOTED_FIELDS, takeNotes } from './learned';
import { paidOccasions, SUM_FIELDS, takeSums } from './sums';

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
 * What becomes of a game when two copies meet that were played apart: one stays, that of which more
 * would be lost, and these fields reach it from the other one all the same.
 */
const JOINED: readonly [fields: readonly string[], take: Take][] = [
  // This week's points, today's goal and riddle, the building project, the grade: the later one
  // stays, and answers for the same one add up.
  [DATED_FIELDS, takeDated],
  // Answers, knowledge and coins add up, but for coins that bought or won something.
  [SUM_FIELDS, takeSums],
  // Days in a row count wherever they were played.
  [['lastLogin', 'dailyStreak', 'days'], takeDays],
  // What was learned, and what is hard for the player: the notes from more answers stay.
  [NOTED_FIELDS, takeNotes],
  [['unlockedAchievements'], takeAchievements],
  [BESTS, takeBests],
  [CLASS, takeClass],
];

/** These go with their copy, and are no loss: the next answers bring them back, or the game does. */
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
  'deeds',
  'given',
];

const LIGHT = new Set([...JOINED.flatMap(([fields]) => fields), ...FOLLOWING]);

/** All the rest is lost with its copy: purchases, the city, settings. Right answers work on the city, too. */
export function lossIn(copy: object): string {
  const heavy = Object.entries(copy).filter(([field]) => !LIGHT.has(field));
  const { empireBuildings } = copy as StateRecord;
  const sites = recordsOf(empireBuildings).map(({ id, gx, gy }) => [id, gx, gy]);
  return JSON.stringify([heavy.filter(([field]) => field !== 'empireBuildings'), sites]);
}

export const joinCopies: Take = (copy, other) => {
  // Else the days of the other one would bring back a streak that the operator has corrected.
  const alike = { ...other };
  give(alike, givenBeyond(copy, other));
  return JOINED.map(([, take]) => take(copy, alike)).includes(true);
};

/** Those of which the coins have come along. */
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
