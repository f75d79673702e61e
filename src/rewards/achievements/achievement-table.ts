import {
  type MasteryMap,
  type PlayerState,
  tableMastery,
} from '../../shell/ground/state/player-state';

/** What the conditions look at. */
interface Progress {
  player: PlayerState;
  mastery: MasteryMap;
  /** Right answers in a row. */
  answerStreak: number;
}

export interface Achievement {
  /** Kept in saves for ever. */
  id: string;
  name: string;
  icon: string;
  /** Coins, paid once. */
  reward: number;
  check(player: PlayerState, answerStreak?: number, mastery?: MasteryMap): boolean;
}

type Count = (progress: Progress) => number | undefined;

const MASTERED_LEVEL = 5;

const answers: Count = ({ player }) => player.totalCorrect;
const fastAnswers: Count = ({ player }) => player.fastAnswers;
const answerStreak: Count = ({ answerStreak }) => answerStreak;
const dayStreak: Count = ({ player }) => player.dailyStreak;
/** Facts of every kind, not only products. */
const masteredFacts: Count = ({ mastery }) =>
  Object.values(mastery).filter(level => level >= MASTERED_LEVEL).length;
const projects: Count = ({ player }) => player.projectIndex;
const perfectProjects: Count = ({ player }) => player.perfectRuns;
const phase: Count = ({ player }) => player.currentPhase;
const coins: Count = ({ player }) => player.money;
const weekPoints: Count = ({ player }) => player.weeklyXP;
const buildings: Count = ({ player }) => player.empireBuildings?.length;
const blitzBest: Count = ({ player }) => player.blitzHighScore;
const marathonBest: Count = ({ player }) => player.marathonBest;
const bossesBeaten: Count = ({ player }) => player.bossKills;
const strongestBoss: Count = ({ player }) => player.bossMaxDefeated;
const freezesUsed: Count = ({ player }) => player.streakFreezeUsed;
const hintsUsed: Count = ({ player }) => player.hintsUsed;
const rushesUsed: Count = ({ player }) => player.goldRushUsed;
const friendCodes: Count = ({ player }) => player.referralsUsed;

const hasShared: Count = ({ player }) => (player.lastShareDate ? 1 : 0);
const isTeacher: Count = ({ player }) => (player.isTeacher ? 1 : 0);
const hasClass: Count = ({ player }) => (player.classCode ? 1 : 0);
const hasFaction: Count = ({ player }) => (player.faction ? 1 : 0);

const row = (
  id: string,
  name: string,
  icon: string,
  reward: number,
  count: Count,
  atLeast: number,
): Achievement => ({
  id,
  name,
  icon,
  reward,
  check: (player, answerStreak = 0, mastery = tableMastery) =>
    (count({ player, mastery, answerStreak }) ?? 0) >= atLeast,
});

/** In the order of checking: what a row pays can already help the rows below it. */
export const ACHIEVEMENTS: readonly Achievement[] = [
  row('first_correct', 'First Step', '👣', 25, answers, 1),
  row('streak_5', 'On Fire', '🔥', 100, answerStreak, 5),
  row('streak_10', 'Unstoppable', '⚡', 250, answerStreak, 10),
  row('streak_20', 'Legendary Run', '👑', 500, answerStreak, 20),
  row('correct_50', 'Math Apprentice', '📚', 100, answers, 50),
  row('correct_200', 'Math Knight', '🛡️', 300, answers, 200),
  row('correct_500', 'Math Lord', '💎', 750, answers, 500),
  row('correct_1000', 'Math Emperor', '🌟', 2000, answers, 1000),
  row('mastery_5', 'Fact Seeker', '🔍', 150, masteredFacts, 5),
  row('mastery_25', 'Table Warrior', '⚔️', 400, masteredFacts, 25),
  row('project_3', 'Builder', '🏗️', 150, projects, 3),
  row('project_8', 'Imperial Architect', '🏰', 1000, projects, 8),
  row('daily_3', 'Dedicated Ruler', '📅', 150, dayStreak, 3),
  row('daily_7', 'Iron Discipline', '🗓️', 500, dayStreak, 7),
  row('fast_10', 'Lightning Mind', '⚡', 300, fastAnswers, 10),
  row('phase_master', 'Phase Master', '🏆', 500, phase, 4),
  row('gold_1000', 'Imperial Treasury', '💰', 200, coins, 1000),
  row('town_crier', 'Town Crier', '📢', 100, hasShared, 1),
  row('daily_14', 'Fortnight Ruler', '🌙', 1000, dayStreak, 14),
  row('daily_30', 'Month of Power', '🌟', 3000, dayStreak, 30),
  row('daily_100', 'Centurion', '⚜️', 10000, dayStreak, 100),
  row('correct_2500', 'Grand Scholar', '📚', 5000, answers, 2500),
  row('correct_5000', 'Grand Vizier', '🧠', 12000, answers, 5000),
  row('weekly_100', 'Week Warrior', '📈', 200, weekPoints, 100),
  row('weekly_500', 'Leaderboard Legend', '🏅', 1000, weekPoints, 500),
  row('mastery_all', 'Grand Master', '🎓', 2000, masteredFacts, 100),
  row('gold_10k', 'Wealthy Merchant', '💵', 500, coins, 10_000),
  row('gold_100k', 'Treasure Vault', '🏦', 2000, coins, 100_000),
  row('fast_50', 'Speed Demon', '💨', 750, fastAnswers, 50),
  row('streak_30', 'Godlike Streak', '🌠', 1500, answerStreak, 30),
  row('empire_5', 'Settlement', '🏘️', 300, buildings, 5),
  row('empire_10', 'City State', '🏙️', 1000, buildings, 10),
  row('teacher_mode', 'Wise Sensei', '🎓', 500, isTeacher, 1),
  row('joined_class', 'Scholar', '📖', 200, hasClass, 1),
  row('freeze_used', 'Ice in Veins', '🧊', 100, freezesUsed, 1),
  row('blitz_10', 'Blitz Warrior', '⚡', 300, blitzBest, 10),
  row('blitz_25', 'Blitz Legend', '🌩️', 1000, blitzBest, 25),
  row('blitz_40', 'Blitz Emperor', '⚜️', 3000, blitzBest, 40),
  row('boss_first', 'Dragon Tamer', '🐉', 500, bossesBeaten, 1),
  row('boss_5', 'Guardian Seeker', '🌟', 2000, bossesBeaten, 5),
  row('boss_storm', 'Storm Rider', '⚡', 3000, strongestBoss, 4),
  row('hint_used', 'Scroll Scholar', '📜', 100, hintsUsed, 1),
  row('rush_used', 'Gold Alchemist', '⚗️', 150, rushesUsed, 1),
  row('ref_first', 'Empire Ambassador', '👑', 500, friendCodes, 1),
  row('faction_join', 'Faction Warrior', '⚔️', 300, hasFaction, 1),
  row('perfect_run', 'Flawless Conqueror', '⭐', 500, perfectProjects, 1),
  row('perfect_5', 'Imperial Perfectionist', '💎', 2000, perfectProjects, 5),
  row('marathon_25', 'Endurance Warrior', '🏃', 500, marathonBest, 25),
  row('marathon_50', 'Marathon Champion', '🏅', 1500, marathonBest, 50),
  row('marathon_100', 'Marathon Legend', '🏆', 5000, marathonBest, 100),
];
