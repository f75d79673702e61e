import { afterAll, beforeAll, expect, test } from 'vitest';
import { sumsBeyond } from '../../src/shared/copies/coins-and-answers';
import { dayMark, daysLater, dayText } from '../../src/shared/day-text';
import { pickOne, seededRandom, wholeBetween } from '../../src/shared/random';
import { DEFAULT_STATE } from '../../src/shell/ground/state/player-state';
import { ADMIN_KEY, OPERATOR, startTestServer, type TestServer } from '../test-server';
import { Device, dayOf, type World } from './walk-device';
import { type Deed, makePageStarter } from './walk-page';

const COINS_AT_START = 1_000_000_000;
/** All coins of the 3D world come and go in such heaps, so that they can be told from others. */
const HEAP = 1_000_000;
const ANSWERS_AT_START = 312;
const ANSWER_PAYS = 10;
const MISS_COSTS = 5;
const GOAL_PAYS = 300;
const STORES = { level: 1, storedGold: 0, storedKP: 0 };
/** What the farm yields is more than the full purse takes, so harvests bring knowledge. */
const CITY = [
  { id: 'farm', gx: 8, gy: 8, status: 'complete', progress: 0, totalWork: 1, ...STORES },
  { id: 'kp_lab', gx: 12, gy: 8, status: 'complete', progress: 0, totalWork: 1, ...STORES },
  { id: 'library', gx: 16, gy: 8, status: 'building', progress: 0, totalWork: 9, ...STORES },
];
const STEPS = 30;
const SEEDS = Number(process.env.WALK_SEEDS) || 12;
const FIRST_SEED = Number(process.env.WALK_FROM) || 1;

let server: TestServer;
let world: World;
let asOperator: Record<string, string>;
beforeAll(async () => {
  server = await startTestServer({ unknownCodeLimit: 1e9, unknownKeyLimit: 1e9 });
  world = {
    startPage: await makePageStarter('test_secret1'),
    server: server.address,
    isServerAway: false,
    days: 0,
    random: Math.random,
  };
  asOperator = { ...(await server.bearer(OPERATOR)), 'X-Admin-Key': ADMIN_KEY };
});
afterAll(() => server.end());

/**
 * `one hand`: the player plays on one device, with every trouble; the others only start.
 * `moving`: she plays wherever she is, and nothing fails. `apart`: all at once.
 */
const WAYS = ['one hand', 'moving', 'apart'] as const;

interface Copy {
  money: number;
  totalCorrect: number;
  coins?: { won: Record<string, number>; spent: Record<string, number> };
  journal?: Deed[];
  given?: { money: number; totalCorrect: number };
}

const total = (deeds: readonly Deed[], field: 'coins' | 'correct') =>
  deeds.reduce((sum, deed) => sum + deed[field], 0);

const answersIn = ({ totalCorrect, given }: Copy): number =>
  totalCorrect - ANSWERS_AT_START - (given?.totalCorrect ?? 0);

const sumOf = (tally: Record<string, number> = {}) =>
  Object.values(tally).reduce((sum, count) => sum + count, 0);

/** What the 3D world has won, less what misses have cost. */
const wonIn = ({ coins }: Copy): number => sumOf(coins?.won) - sumOf(coins?.spent);

/** A copy holds the coins of its own deeds and gifts, and of all that it says is tallied. */
function checkBooks(copy: Copy): void {
  const { money, journal = [], given } = copy;
  const tallied = sumsBeyond(copy, {});
  const paid = total(journal, 'coins') + (given?.money ?? 0) + tallied.money;
  const isLacking = answersIn(copy) < tallied.totalCorrect + total(journal, 'correct');
  expect({ stray: money - COINS_AT_START - paid, isLacking }).toEqual({
    stray: 0,
    isLacking: false,
  });
}

/** Days in a row, and the freezes that are left when each gap takes one that was bought before it. */
function rowOf(visited: Set<string>, frozen: readonly string[]) {
  const row = { dailyStreak: 0, streakFreezes: 0 };
  let next = '';
  for (const day of [...visited].sort((a, b) => Date.parse(a) - Date.parse(b))) {
    const isGap = next !== '' && day !== next;
    if (isGap && row.streakFreezes === 0) row.dailyStreak = 0;
    else if (isGap) row.streakFreezes--;
    row.dailyStreak++;
    row.streakFreezes += frozen.filter(bought => bought === day).length;
    next = dayText(daysLater(new Date(day), 1));
  }
  return row;
}

async function walk(seed: number, way: (typeof WAYS)[number], log: string[]): Promise<void> {
  const random = seededRandom(seed * WAYS.length + WAYS.indexOf(way));
  Object.assign(world, { days: 0, random });
  const key = `walk-${way.length}-${seed}`;
  const code = `W${way.length}${seed}X${wholeBetween(1e5, 1e6 - 1, random)}`;
  const player = {
    ...DEFAULT_STATE,
    name: 'Ada',
    playerCode: code,
    gradeSelected: true,
    money: COINS_AT_START,
    totalCorrect: ANSWERS_AT_START,
    lastLogin: dayText(dayOf(world)),
    dailyStreak: 1,
    empireBuildings: CITY.map(item => ({ ...item, lastCollect: dayOf(world).getTime() })),
  };
  const first = new Device(world);
  first.store.set('imperial_v3', JSON.stringify(player));
  first.store.set('imperial_mastery_v3', '{}');
  first.store.set('zq_user_key', key);
  const devices = [first];
  let tab = await first.open();
  tab.page.saveState();
  await tab.wait(6000);
  for (let more = wholeBetween(1, 2, random); more > 0; more--) {
    const device = new Device(world);
    await (await device.open()).restore(code);
    devices.push(device);
  }

  let device = first;
  let deeds = 0;
  let drills = 0;
  let lessons = 0;
  const learned = new Set<string>();
  /** What the 3D world has won, and what was spent there and on misses. */
  const moved = { won: 0, spent: 0 };
  /** What answers, prizes and harvests have brought. */
  const earned = { money: 0, kp: 0 };
  /** The most answers that any copy has had in its school. */
  let built = 0;
  let grade = 4;
  let classes = 0;
  const visited = new Set<string>([player.lastLogin]);
  /** What has paid once, and never again. */
  const occasions = new Set<string>();
  let answers = 0;
  let untold = 0;
  let perhapsLost = 0;
  const bought: number[] = [];
  /** The days on which a streak freeze was bought. */
  const freezes: string[] = [];
  const gifts = { money: 0, totalCorrect: 0 };

  const play = (coins: number, correct: number) => {
    const { state } = tab.page;
    state.journal = [...(state.journal ?? []), { id: ++deeds, coins, correct }];
    state.money += coins;
    state.totalCorrect += correct;
    tab.page.saveState();
  };
  const canPlay = () => tab.page.state.name && (way !== 'one hand' || device === first);
  const answer = () => {
    if (tab.isInWorld || !canPlay()) return;
    const { state, countAnswer, _advanceConstruction, saveState } = tab.page;
    answers++;
    countAnswer(state);
    state.money += ANSWER_PAYS;
    earned.money += ANSWER_PAYS;
    _advanceConstruction(1);
    saveState();
  };
  /** An older page that is still open keeps no tally, so its coins live in its own copy alone. */
  const answerUntold = () => {
    if (way !== 'apart' || tab.isInWorld || !canPlay()) return;
    untold++;
    play(ANSWER_PAYS, 1);
  };
  const move = (coins: number) => {
    moved[coins > 0 ? 'won' : 'spent'] += Math.abs(coins);
  };
  const miss = () => {
    if (tab.isInWorld || !canPlay()) return;
    const { state } = tab.page;
    move(-MISS_COSTS);
    state.money -= MISS_COSTS;
    state.recentAnswers = [...state.recentAnswers, false];
    tab.page.saveState();
  };
  const chooseGrade = () => {
    if (tab.isInWorld || !canPlay()) return;
    tab.page.state.grade = String(++grade);
    tab.page.state.gradeChoices += 1;
    tab.page.saveState();
  };
  const mayLose = new Set<Device>();
  /** What neither a full or broken-off store nor the server has taken is gone with its page, and nothing else. */
  const close = async (at: Device, old: typeof tab) => {
    if (mayLose.has(at)) {
      const stored = JSON.parse(at.store.get('imperial_v3') ?? '{}');
      const { state } = await server.load(key, {});
      const lacking = [stored, state].map(copy => sumsBeyond(old.page.state, copy).totalCorrect);
      perhapsLost += Math.min(...lacking);
    }
    at.close(old);
  };
  let isPoolSure = true;
  /** What each browser has written to its disk by now. */
  const disks = new Map<Device, Map<string, string>>();
  const restart = async () => {
    await close(device, tab);
    tab = await device.open();
  };
  const goTo = async (next: Device) => {
    await tab.hide(false);
    // Until she comes back, the other tabs have long heard of all.
    await device.settle();
    world.days += pickOne([0, 0, 1, 1, 2], random);
    device = next;
    tab = device.tabs[0] ?? (await device.open());
    // A quick child answers before the server does.
    const woken = tab.wake(way !== 'apart');
    pickOne([answer, miss, () => {}], random)();
    await woken;
  };

  const logOut = async () => {
    void tab.page.logoutPlayer();
    await device.settle();
    await tab.wait(3000);
    for (const each of [...device.tabs]) await close(device, each);
    tab = await device.open();
    expect(tab.page.state.name).toBe('');
  };
  /** He starts from nothing, whatever his sister has left on the device. */
  const letBrotherPlay = async () => {
    const { state, saveState, countVisit } = tab.page;
    Object.assign(state, { name: 'Ben', playerCode: `B${code}`, gradeSelected: true });
    saveState();
    countVisit();
    tab.enterWorld();
    tab.changeGold(HEAP);
    tab.leaveWorld();
    const tallied = sumsBeyond(state, {}).money;
    expect([wonIn(state), state.money - tallied, state.dailyStreak]).toEqual([HEAP, 0, 1]);
    await logOut();
  };

  const canFail = way !== 'moving';
  const steps: Record<string, () => unknown> = {
    answer,
    'answer on an older page': answerUntold,
    buy: () => {
      if (tab.isInWorld || !canPlay()) return;
      play(-pickOne([50, 500], random), 0);
      bought.push(deeds);
    },
    'buy a freeze': () => {
      // Of two copies, the other one's purchases are lost.
      if (way === 'apart' || tab.isInWorld || !canPlay()) return;
      tab.page.state.streakFreezes += 1;
      freezes.push(dayText(dayOf(world)));
      play(-750, 0);
    },
    'win a prize': () => {
      if (tab.isInWorld || !canPlay()) return;
      const coins = pickOne([80, 400], random);
      tab.page.state.money += coins;
      earned.money += coins;
      tab.page.saveState();
    },
    harvest: () => {
      if (tab.isInWorld || !canPlay()) return;
      const { state, collectFrom, saveState } = tab.page;
      const { kp } = state;
      for (const building of state.empireBuildings) collectFrom(building, +dayOf(world));
      earned.kp += state.kp - kp;
      saveState();
    },
    'join another class': () => {
      if (tab.isInWorld || !canPlay()) return;
      const { state, saveState } = tab.page;
      state.classChoices += 1;
      state.classCode = `CLASS${++classes}`;
      saveState();
    },
    drill: () => {
      if (tab.isInWorld || !canPlay()) return;
      tab.page.raiseMastery(`${++drills}x1`);
      tab.page.saveState();
    },
    'choose a mentor': () =>
      !tab.isInWorld &&
      canPlay() &&
      tab.page.Mentor.select(pickOne(['archimedes', 'sofia'], random)),
    miss,
    'choose a grade': chooseGrade,
    'reach the goal': () => {
      if (tab.isInWorld || !canPlay()) return;
      const goal = `${dayMark(dayOf(world))} goal`;
      tab.page.payOnce(tab.page.state, goal, GOAL_PAYS);
      occasions.add(goal);
      tab.page.saveState();
    },
    'learn in the world': () =>
      tab.isInWorld &&
      tab.page.__zqMergeState({ cognitiveWeaknesses: { [`${++lessons}+1`]: { n: 1 } } }),
    'a new day': async () => {
      world.days += pickOne([1, 1, 1, 2], random);
      await tab.wake(true);
    },
    'win or spend gold': () => {
      if (!canPlay()) return;
      if (!tab.isInWorld) tab.enterWorld();
      const coins = HEAP * pickOne([-3, 1], random);
      tab.changeGold(coins);
      move(coins);
    },
    'the world earns where it lies open': () => {
      for (const each of devices.flatMap(({ tabs }) => tabs)) {
        if (each === tab || !each.isInWorld || each.isAsleep || !each.page.state.name) continue;
        each.changeGold(HEAP);
        move(HEAP);
      }
    },
    'leave the world': () => tab.leaveWorld(),
    pause: () => tab.wait(6000),
    reload: restart,
    // A child may put a device aside as it is, and the world in it stays open.
    move: async () => {
      if (random() < 0.5) tab.leaveWorld();
      if (random() < 0.3) chooseGrade();
      if (!canFail) await tab.wait(6000);
      await goTo(pickOne(devices, random));
    },
    'another tab': async () => {
      tab.leaveWorld();
      if (!canFail) await tab.wait(6000);
      await tab.hide(random() < 0.5);
      tab = device.tabs.find(other => other !== tab) ?? (await device.open());
      await tab.wake(false);
    },
    'lose the connection': () => {
      const kinds = ['off', 'answers get lost', 'slow'] as const;
      return canFail && device.connect(pickOne(kinds, random));
    },
    'find the connection': () => {
      const connected = device.connect('on');
      // The answers that were on their way reach all tabs in the moment of a tap.
      answer();
      return connected;
    },
    'server away or back': () => {
      if (canFail) world.isServerAway = !world.isServerAway;
    },
    'fill or empty the store': () => {
      const fills = way === 'apart' && !device.isFull();
      device.room = fills ? device.used() : Number.POSITIVE_INFINITY;
      if (fills) mayLose.add(device);
    },
    'the battery is empty': async () => {
      const disk = disks.get(device);
      if (way !== 'apart' || !disk) return;
      mayLose.add(device);
      // Then the next start finds neither the record nor the mark to which the pool belongs.
      isPoolSure &&= !device.isFull();
      const readDisk = () => {
        device.store.clear();
        for (const [name, text] of disk) device.store.set(name, text);
      };
      readDisk();
      for (const each of [...device.tabs]) await close(device, each);
      readDisk();
      const { mastery } = await server.load(key, {});
      const kept = { ...JSON.parse(disk.get('imperial_mastery_v3') ?? '{}'), ...mastery };
      for (const fact of learned) if (!kept[fact]) learned.delete(fact);
      tab = await device.open();
    },
    gift: async () => {
      const [action, amount] = pickOne(
        [
          ['gold', 1000],
          ['gold', -70],
          ['points', 20],
          ['points', -3],
        ] as const,
        random,
      );
      gifts[action === 'gold' ? 'money' : 'totalCorrect'] += amount;
      const body = { action: `give_${action}`, user_key: key, amount };
      expect(await server.post('/api/admin.php', body, asOperator)).toMatchObject({ ok: true });
    },
    'log out and restore': async () => {
      tab.leaveWorld();
      // Without room for its key, a restored game would go on as another one.
      device.room = Number.POSITIVE_INFINITY;
      await logOut();
      if (random() < 0.5) await letBrotherPlay();
      await tab.restore(code);
    },
  };

  const names = Object.keys(steps);
  for (let i = 0; i < STEPS; i++) {
    const name = pickOne(names, random);
    log.push(`${devices.indexOf(device)}.${device.tabs.indexOf(tab)} ${name}`);
    await steps[name]?.();
    for (const each of devices) await each.passMoment();
    if (random() < 0.3) disks.set(device, new Map(device.store));
    if (!tab.isInWorld && tab.page.state.name) checkBooks(tab.page.state);
    for (const { page } of devices.flatMap(({ tabs }) => tabs)) {
      visited.add(page.state.lastLogin);
      built = Math.max(built, ...page.state.empireBuildings.map(({ progress }) => progress));
    }
    const levels = Object.entries(JSON.parse(device.store.get('imperial_mastery_v3') ?? '{}'));
    for (const [fact, level] of levels) if (level) learned.add(fact);
  }

  log.push('all come together');
  world.isServerAway = false;
  for (const each of devices) {
    each.room = Number.POSITIVE_INFINITY;
    await each.connect('on');
  }
  for (const _ of [1, 2]) {
    for (const each of devices) {
      for (const old of [...each.tabs]) await close(each, old);
      const last = await each.open();
      await last.wait(40_000);
    }
  }
  const { state, mastery } = await server.load(key, {});
  checkBooks(state);
  const wonInAll = wonIn(state);
  const won = moved.won - moved.spent;
  if (isPoolSure) {
    expect(sumOf(state.coins?.won)).toBeLessThanOrEqual(moved.won);
    expect(sumOf(state.coins?.spent)).toBeLessThanOrEqual(moved.spent);
  }
  for (const { tabs } of devices) {
    const { journal, given = { money: 0, totalCorrect: 0 } } = tabs[0]?.page.state ?? {};
    expect(journal).toEqual(state.journal);
    expect(given).toMatchObject(gifts);
  }
  const ids = new Set((state.journal ?? []).map((deed: Deed) => deed.id));
  if (way !== 'apart') {
    const met = Object.keys(state.cognitiveWeaknesses);
    const lacking = bought.filter(id => !ids.has(id));
    expect([lacking, wonInAll, met.length]).toEqual([[], won, lessons]);
    expect([state.grade, state.classCode]).toEqual([
      String(grade),
      classes ? `CLASS${classes}` : '',
    ]);
  }
  if (mayLose.size === 0) {
    visited.add(state.lastLogin);
    expect(wonInAll).toBe(won);
    const row = rowOf(visited, freezes);
    // Two devices that have yet to hear of each other can use one freeze for two gaps.
    if (freezes.length > 0) row.dailyStreak = Math.max(row.dailyStreak, state.dailyStreak);
    const { dailyStreak, streakFreezes } = state;
    expect({ dailyStreak, streakFreezes }).toEqual(row);
    const { money, kp } = state.answered ?? {};
    expect({ money: sumOf(money), kp: sumOf(kp) }).toEqual(earned);
    expect(state.kp).toBe(earned.kp);
    const school = state.empireBuildings[2];
    expect([school.progress, school.status]).toEqual([built, built < 9 ? 'building' : 'complete']);
    const visits = [...visited].filter(day => day !== player.lastLogin);
    for (const day of visits) occasions.add(`${dayMark(new Date(day))} visit`);
    expect(Object.keys(state.coins?.once ?? {}).sort()).toEqual([...occasions].sort());
  }
  expect([...learned].filter(fact => !mastery[fact])).toEqual([]);
  const told = sumsBeyond(state, {}).totalCorrect;
  expect(told).toBeLessThanOrEqual(answers);
  expect(told).toBeGreaterThanOrEqual(answers - perhapsLost);
  expect(answersIn(state)).toBeGreaterThanOrEqual(told);
  expect(answersIn(state)).toBeLessThanOrEqual(told + untold);
}

// The seeds from WALK_FROM on, WALK_SEEDS of them, walk another way than the quick run.
test.each(WAYS)(
  'the books are exact, whatever devices, tabs and failures do: %s',
  async way => {
    const failures: string[] = [];
    for (let seed = FIRST_SEED; seed < FIRST_SEED + SEEDS; seed++) {
      const steps: string[] = [];
      try {
        await walk(seed, way, steps);
      } catch (error) {
        world.isServerAway = false;
        failures.push(`seed ${seed}: ${(error as Error).message}\n  ${steps.join('\n  ')}`);
      }
    }
    expect(failures).toEqual([]);
  },
  3_600_000,
);
