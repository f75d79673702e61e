/*
 * Posts a teacher and a class of 24 children to the server's API, one request after another. The
 * teacher is saved and the class created before the first child, since each child joins by the
 * teacher's class code. Each child is then saved, joined and given class figures under the same
 * key. The figures come from the child's index, so they are the same on every run.
 */
import { LOCAL_APP_SECRET } from '../../src/platform/local-secret';
import { ACHIEVEMENTS } from '../../src/rewards/achievements/achievement-table';
import { getThisMonday } from '../../src/rewards/weekly';
import { CHILD_CODE, PLAYERS, TEACHER_KEY } from './players';

const CHILDREN = [
  ...['Åsa', 'Mateo', 'Li Wei', 'Fatima', 'Oluwaseun', 'Noah', 'Priya', 'Zoë', 'Jan', 'Amélie'],
  ...['Kenji', 'Sofia', 'Tomasz', 'Ngozi', 'Mira', 'Yusuf', 'Isabella-Charlotte', 'Ben', 'Mia'],
  ...['Dimitrios', 'Ana', 'Lukas', 'Hana', 'Omar'],
];
/**
 * Handed out in turn, four rounds for 24 children. Scholars stand here twice and so get eight
 * children, while knights, mages and wizards get four each.
 */
const FACTIONS = ['scholars', 'knights', 'mages', 'wizards', 'scholars', ''];

/** Fills an empty server with the sample teacher's class, so that boards and rosters have rows. */
export async function fillSchool(address: string): Promise<void> {
  const post = async (path: string, body: object) => {
    const response = await fetch(`${address}/api/${path}`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json', 'X-App-Secret': LOCAL_APP_SECRET },
      body: JSON.stringify(body),
    });
    const answer = (await response.json()) as { ok: boolean };
    // The answer's own `ok` decides, not the HTTP status. The error ends the filling, and what was
    // posted before it stays on the server.
    if (!answer.ok) throw new Error(`${path}: ${JSON.stringify(answer)}`);
  };
  const save = (user_key: string, state: object) =>
    post('sync.php', { user_key, name: '', state, mastery: {} });

  const { teacherCode } = PLAYERS.teacher.state;
  await save(TEACHER_KEY, PLAYERS.teacher.state);
  await post('classroom.php', {
    name: "Ms. Lindqvist's Class",
    grade_level: '4',
    action: 'create_class',
    user_key: TEACHER_KEY,
  });
  for (const [i, name] of CHILDREN.entries()) {
    const user_key = `sample-child-${i}`;
    // Falls steeply with the index: 1857 for child 0, 1084 for child 1 and 109 for child 23.
    const totalCorrect = Math.round(2600 / (i + 1.4)) + (i % 3);
    // Wraps at 143, so the week's order differs from the all-time one: child 3 has 111 and child 4
    // has 5.
    const weeklyXP = (i * 37) % 143;
    await save(user_key, {
      name,
      totalCorrect,
      weeklyXP,
      weekStart: getThisMonday(),
      dailyStreak: (i * 5) % 23,
      grade: String(3 + (i % 3)),
      faction: FACTIONS[i % FACTIONS.length],
      unlockedAchievements: ACHIEVEMENTS.slice(0, 7 - (i % 7)).map(({ id }) => id),
      classCode: teacherCode,
      ...(i === 0 && { playerCode: CHILD_CODE, bestStreak: 34 }),
    });
    await post('classroom.php', {
      code: teacherCode,
      display_name: name,
      action: 'join_class',
      user_key,
    });
    const stats = {
      total_correct: totalCorrect,
      weekly_points: weeklyXP,
      accuracy_pct: i % 7 === 3 ? 48 : 70 + ((i * 11) % 29),
      current_streak: (i * 5) % 23,
      mastery: { multiply: 88, divide_remainder: 54, fraction: 71 },
      improvement_score: weeklyXP,
    };
    await post('classroom.php', { stats, action: 'sync_class_stats', user_key });
  }
}
