/*
 * Times four leaderboard requests against a real server whose database holds a hundred thousand
 * generated saves. The database is filled directly and closed before the server starts on the same
 * temporary folder, which is deleted at the end. Each board is then asked for 50 times over HTTP,
 * and its median time is reported.
 */
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { openDatabase } from '../../game-server/database';
import { currentMondays } from '../../game-server/saves/current-week';
import { startServer } from '../../game-server/server';
import { makeStores } from '../../game-server/stores';
import { LOCAL_APP_SECRET } from '../../src/platform/local-secret';
import { seededRandom, wholeBetween } from '../../src/shared/random';

const SAVES = 100_000;
const ROUNDS = 50;
const CLASS_SIZE = 30;
const FACTIONS = ['knights', 'mages', 'scholars', 'wizards'];
const BOARDS = {
  'all time': 'action=leaderboard',
  'this week': 'action=leaderboard&scope=weekly',
  'faction war': 'action=faction_war',
  'one class': 'action=class&code=CLASS1',
};

/** Times of the boards over HTTP, with a hundred thousand players on the server. */
export async function benchBoards(): Promise<{ name: string; value: string; aim?: string }[]> {
  const dataFolder = await mkdtemp(join(tmpdir(), 'calcarion-bench-'));
  fillSaves(dataFolder);
  // Port 0 lets the system pick a free port, so the requests below take theirs from
  // server.address.
  const server = await startServer({ port: 0, dataFolder });
  const rows = [];
  for (const [name, query] of Object.entries(BOARDS)) {
    const address = `${server.address}/api/sync.php?${query}&secret=${LOCAL_APP_SECRET}`;
    const value = `${(await medianMs(address)).toFixed(1)} ms`;
    rows.push({ name: `Board "${name}", ${SAVES} saves`, value, aim: 'under 10 ms' });
  }
  await server.close();
  await rm(dataFolder, { recursive: true });
  return rows;
}

function fillSaves(dataFolder: string): void {
  const db = openDatabase(dataFolder);
  const { saves } = makeStores(db);
  // The fixed seed gives the players the same points in every run, which keeps runs comparable.
  const random = seededRandom(1);
  const now = Date.now();
  const [weekStart] = currentMondays(now);
  // One transaction for all saves spares a commit for each of them. The pair of brackets at the
  // end runs it.
  db.transaction(() => {
    saves.replace(
      'teacher',
      { state: { isTeacher: true, teacherCode: 'CLASS1' }, mastery: {} },
      now,
    );
    for (let i = 0; i < SAVES; i++) {
      const state = {
        name: `Player ${i}`,
        playerCode: `P${i}`,
        totalCorrect: wholeBetween(0, 5000, random),
        weeklyXP: wholeBetween(0, 300, random),
        weekStart,
        faction: FACTIONS[i % 4],
        classCode: `CLASS${Math.floor(i / CLASS_SIZE)}`,
        topicStats: 'x'.repeat(2000),
      };
      saves.replace(`key-${i}`, { state, mastery: {} }, now);
    }
  })();
  db.close();
}

async function medianMs(address: string): Promise<number> {
  const times: number[] = [];
  for (let i = 0; i < ROUNDS; i++) {
    const start = performance.now();
    // Reading the body to its end puts the whole answer into the measured time.
    await (await fetch(address)).json();
    times.push(performance.now() - start);
  }
  // With 50 rounds this takes index 25, the upper of the two middle values. ROUNDS must stay even,
  // since an odd number gives a fractional index and so undefined.
  return times.sort((a, b) => a - b)[ROUNDS / 2] as number;
}
