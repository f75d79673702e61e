import type { StateRecord } from '../../../contract/sync-messages';
import { dayMark } from '../day-text';
import { layOver } from '../lay-over';
import { countOf, listOf, recordsOf } from '../saved-values';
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
  'referralsUsed',
];

const CLASS = ['classChoices', 'classCode', 'classStatus', 'classUid'];

/**
 * When a game was played on two devices apart, what the player bought, the city and the settings
 * stay together as they are in one of the two copies: the one in which more coins were paid for
 * them, or given back. A purchase that is lost with the other copy gives its price back. These fields
 * reach the copy that stays from the other one, in this order.
 */
const JOINED: readonly [fields: readonly string[], take: Take][] = [
  // This week's points, today's goal and riddle, the building project, the grade: the later one
  // stays, and answers for the same one add up.
  [LATEST_FIELDS, takeLatest],
  // Answers add up, and so do coins and knowledge that moved while nothing else changed: rewards,
  // harvests, misses. What a building had stored pays twice only when both devices harvest it apart.
  [SUM_FIELDS, takeSums],
  // Days in a row count wherever they were played.
  [['lastLogin', 'dailyStreak', 'days'], takeDays],
  // What was learned, and what is hard for the player: the notes from more answers stay.
  [NOTED_FIELDS, takeNotes],
  // Achievements whose coins have come along.
  [['unlockedAchievements'], takeAchievements],
  [BESTS, takeBests],
  [CLASS, takeClass],
  // The answers that went into a building, as far as the copy that stays has paid for it, and what
  // was taken out of its store.
  [['empireBuildings'], takeWork],
];

/** These stay with their copy, but weigh nothing: the next answers bring them back, or the game does. */
const FOLLOWING = [
  'recentAnswers',
  'currentPhase',
  'currentWorld',
  'currentMode',
  'dailyGoal',
  'goldRushAnswers',
  'goldRushExpiry',
  'hintsUsed',
  'tutorialsSeen',
  'unlockedStoryChapters',
  'storyFragmentsCount',
  'lastEmpireGold',
  'lastEmpireProjectIndex',
  'lastFarmTick',
];

const NO_LOSS = new Set([
  ...JOINED.flatMap(([fields]) => fields),
  ...FOLLOWING,
  'deeds',
  'given',
  'pendingRef',
]);

/** What would be lost with a copy, as a text to compare. Of a building, that is the level paid for. */
export function lossIn(copy: object): string {
  const heavy = Object.entries(copy).filter(([field]) => !NO_LOSS.has(field));
  const { empireBuildings } = copy as StateRecord;
  const paid = recordsOf(empireBuildings).map(({ id, gx, gy, level, _upgradingToLevel }) => [
    id,
    gx,
    gy,
    _upgradingToLevel ?? level,
  ]);
  return JSON.stringify([heavy, paid]);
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

/** Nobody leaves a class. Of two, the one that was joined last stays. */
function takeClass(copy: StateRecord, other: StateRecord): boolean {
  const isLater = countOf(other.classChoices) > countOf(copy.classChoices);
  if (!other.classCode || (copy.classCode && !isLater)) return false;
  for (const field of CLASS) copy[field] = other[field] ?? copy[field];
  return true;
}

/** Levels of a building that stand, and the share of the next one that is done. */
const builtOf = ({ level, status, progress, totalWork }: StateRecord): number =>
  countOf(level) -
  Number(status === 'building') +
  (status === 'complete' ? 0 : countOf(progress) / countOf(totalWork, 1));

/** Buildings of one kind keep their order, wherever they are moved. */
const ofKind = ({ empireBuildings }: StateRecord, kind: unknown): StateRecord[] =>
  recordsOf(empireBuildings).filter(({ id }) => id === kind);

/** Of the work on a building, the further one stays, and of its stores the one that was emptied more often. */
function takeWork(copy: StateRecord, other: StateRecord): boolean {
  let isNews = false;
  for (const site of recordsOf(copy.empireBuildings)) {
    const { id, gx, gy, status } = site;
    const twin = ofKind(other, id)[ofKind(copy, id).indexOf(site)];
    if (!twin) continue;
    const isFurther = status !== 'complete' && builtOf(twin) > builtOf(site);
    const emptied = countOf(twin.harvests) - countOf(site.harvests);
    if (!isFurther && emptied <= 0) continue;
    const { storedGold, storedKP, lastCollect, harvests } = emptied < 0 ? site : twin;
    if (isFurther) {
      const level = Math.floor(builtOf(site)) + 1;
      layOver(site, { ...twin, gx, gy });
      if (builtOf(twin) >= level) {
        layOver(site, { status: 'complete', level });
        delete site._upgradingToLevel;
      }
    }
    layOver(site, { storedGold, storedKP, lastCollect, harvests });
    isNews = true;
  }
  return isNews;
}
