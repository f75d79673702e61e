// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest';
import { countLightDeed } from '../../shared/copies/deeds';
import { mergeCopies } from '../../shared/copies/merge-copies';
import type { PlayerState } from '../../shell/ground/state/player-state';
import { view } from '../../shell/ground/view';
import { makeCloudSaveClient } from './cloud-save-client';

type Post = { url: string; headers: Record<string, string>; body: Record<string, unknown> };

let posts: Post[];
/** What the server says to each request in turn; `null` stands for a failed one. */
let answers: (object | null)[];
let client: ReturnType<typeof makeCloudSaveClient>;

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'log').mockImplementation(() => {});
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  localStorage.clear();
  document.body.innerHTML = '<p id="offline-indicator" hidden></p>';
  posts = [];
  answers = [];
  const answer = async () => {
    const next = answers.length > 0 ? answers.shift() : { ok: true };
    if (!next) throw new Error('offline');
    return next;
  };
  view.ZQHttp = {
    getJson: answer,
    getText: async () => '',
    postJson: (url, headers = {}, body = {}) => {
      posts.push({ url, headers, body: JSON.parse(JSON.stringify(body)) });
      if (typeof body === 'string') (posts.at(-1) as Post).body = JSON.parse(body);
      return answer();
    },
  };
  Object.assign(view, { state: undefined, mergeCopies });
  client = makeCloudSaveClient();
});

const player = (fields: Partial<PlayerState> = {}) =>
  ({ name: 'Ada', money: 10, totalCorrect: 5, dailyStreak: 1, ...fields }) as PlayerState;
const sentState = (index: number) => (posts[index] as Post).body.state as PlayerState;
const isOfflineShown = () => !document.getElementById('offline-indicator')?.hidden;

test('a burst of changes becomes one save, 5 s after the last, as the record then is', async () => {
  const state = player();
  client.DB.queueCloudSave(state, {});
  await vi.advanceTimersByTimeAsync(4000);
  client.DB.queueCloudSave(state, { '6x7': 2 });
  state.money = 99;
  await vi.advanceTimersByTimeAsync(4999);
  expect(posts).toHaveLength(0);
  await vi.advanceTimersByTimeAsync(1);
  expect(posts).toHaveLength(1);
  expect(posts[0]?.body).toMatchObject({ name: 'Ada', mastery: { '6x7': 2 } });
  expect(sentState(0).money).toBe(99);
});

test('a player who never pauses is saved, too', async () => {
  const state = player();
  for (let second = 0; second < 68; second += 4) {
    client.DB.queueCloudSave(state, {});
    await vi.advanceTimersByTimeAsync(4000);
  }
  expect(posts).toHaveLength(2);
});

test('what was done beside a save on its way follows it, without another change', async () => {
  const state = player();
  const post = view.ZQHttp?.postJson as NonNullable<typeof view.ZQHttp>['postJson'];
  const slowly: typeof post = async (...request) => {
    const answer = post(...request);
    await new Promise(resolve => setTimeout(resolve, 7000));
    return answer;
  };
  view.ZQHttp = { ...view.ZQHttp, postJson: slowly } as typeof view.ZQHttp;
  void client.DB.sync(state, {});
  state.money = 20;
  client.DB.queueCloudSave(state, {});
  await vi.advanceTimersByTimeAsync(30_000);
  expect(posts.map((_, i) => sentState(i).money)).toEqual([10, 20]);
});

test('a save that fails is sent again, although nobody says that the server is back', async () => {
  answers = [null, null];
  await client.DB.sync(player(), {});
  expect(isOfflineShown()).toBe(true);
  await vi.advanceTimersByTimeAsync(30_000);
  expect(posts).toHaveLength(3);
  expect(isOfflineShown()).toBe(false);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(posts).toHaveLength(3);
});

test('a failed save waits for the connection, and no friend who invited is forgotten', async () => {
  const state = player({ pendingRef: 'FRIEND OTHER' });
  answers = [{ ok: false, error: 'x' }, null];
  await client.DB.sync(state, {});
  expect(posts.map(({ url }) => url.replace(/^.*?\/(api|calcarion)/, '$1'))).toEqual([
    'api/sync.php',
    'calcarion/api/sync.php',
  ]);
  expect(posts[0]?.body.claim_ref).toBe('FRIEND');
  expect(sentState(0).pendingRef).toBeUndefined();
  expect(state.pendingRef).toBe('FRIEND OTHER');
  expect(isOfflineShown()).toBe(true);

  await client.resendQueued();
  expect(posts[2]?.body).toEqual(posts[0]?.body);
  expect(localStorage.getItem('zq_sync_queue')).toBeNull();
  expect(isOfflineShown()).toBe(false);

  await client.DB.sync(state, {});
  await client.DB.flush();
  expect(posts.slice(3).map(({ body }) => body.claim_ref)).toEqual(['FRIEND', 'OTHER']);
  expect(state.pendingRef).toBeUndefined();
});

test('a logout sends what waits, also behind a save that is under way', async () => {
  const state = player();
  void client.DB.sync(state, {});
  state.money = 20;
  void client.DB.sync(state, {});
  client.DB.queueCloudSave(state, {});
  await client.DB.flush();
  expect(posts.map((_, i) => sentState(i).money)).toEqual([10, 20]);
});

test('a load that fails asks the second address; a refusal does not', async () => {
  const loaded = vi.fn();
  answers = [null, { ok: true, state: { money: 1 } }];
  client.DB.load(loaded);
  await vi.runAllTimersAsync();
  expect(loaded).toHaveBeenLastCalledWith({ money: 1 }, {});
  answers = [{ ok: false }, { ok: true, state: {} }];
  client.DB.load(loaded);
  await vi.runAllTimersAsync();
  expect(loaded).toHaveBeenLastCalledWith();
  expect(answers).toHaveLength(1);
  answers = [null, null];
  client.DB.load(loaded);
  await vi.runAllTimersAsync();
  expect(loaded).toHaveBeenCalledTimes(3);
  expect(isOfflineShown()).toBe(true);
});

test.each([
  // device, server, device afterwards, saves sent
  ['the server is ahead', [10, 5], [3, 9], [3, 9], 0],
  ['the server is ahead and richer', [10, 5], [30, 9], [30, 9], 0],
  ['the device is ahead', [10, 5], [3, 4], [10, 5], 1],
  ['the device is ahead, with coins given on the server', [10, 5], [30, 4], [30, 5], 1],
  ['both are equal, with coins given on the server', [10, 5], [30, 5], [30, 5], 0],
])('merge when %s', async (_, [money, totalCorrect], server, result, saves) => {
  const state = player({ money, totalCorrect });
  const serverState = JSON.parse(
    `{"money":${server[0]},"totalCorrect":${server[1]},"__proto__":{"bad":1}}`,
  );
  client.DB.merge(state, {}, serverState, {});
  await vi.runAllTimersAsync();
  expect([state.money, state.totalCorrect]).toEqual(result);
  expect('bad' in state).toBe(false);
  expect(posts).toHaveLength(saves);
});

test.each([
  // coins, answers and deeds of device and server, then the coins that stay and the saves sent
  ['nothing was done here', [2000, 312, { a: 5 }], [1500, 312, { a: 5, b: 501 }], 1500, 0],
  ['nothing was done there', [1500, 312, { a: 506 }], [2000, 312, { a: 5 }], 1500, 1],
  ['an older page answered there', [1500, 312, { a: 506 }], [2010, 313, { a: 5, b: 11 }], 1500, 1],
  ['more was bought here', [1500, 312, { a: 506 }], [2050, 312, { a: 5, b: 51 }], 1500, 1],
  // Marks with "~" count what the game does by itself, such as the bonus of a day.
  ['nobody played there', [1995, 312, { a: 11 }], [2650, 312, { a: 5, 'b~': 651 }], 1995, 1],
  ['nobody played here', [2650, 312, { a: 5, 'a~': 651 }], [1995, 312, { a: 5, b: 6 }], 1995, 0],
] as const)('of two copies one stays whole when %s', async (_, here, there, coins, saves) => {
  const copyOf = ([money, totalCorrect, deeds]: typeof here | typeof there, goods: object) =>
    ({ ...player({ money, totalCorrect, deeds: { ...deeds } }), ...goods }) as PlayerState;
  const state = copyOf(here, { empireWalls: [] });
  client.DB.merge(state, {}, { ...copyOf(there, {}) }, {});
  await vi.runAllTimersAsync();
  expect([state.money, 'empireWalls' in state]).toEqual([coins, coins === here[0]]);
  expect(posts).toHaveLength(saves);
});

test.each([
  // what was done elsewhere, its coins, and what the copy there tells of it
  ['the income of a kingdom', 900, { coins: { won: { b: 900 } } }],
  ['a building of the kingdom', -700, { coins: { spent: { b: 700 } } }],
  ['a miss', -5, { coins: { spent: { b: 5 } }, recentAnswers: [false] }],
  ['a reached goal', 300, { coins: { once: { '2026-12-27 goal': 300 } } }],
  ['an achievement', 3000, { coins: { once: { rich: 3000 } }, unlockedAchievements: ['rich'] }],
])('%s outweighs no change of grade, and reaches every copy', (_, coins, news) => {
  const copies = () => [
    player({ money: 1000, grade: '6', deeds: { a: 1 } }),
    { ...player({ money: 1000 + coins, grade: '4', deeds: { 'b+': 9 } }), ...news },
  ];
  const { unlockedAchievements } = { unlockedAchievements: undefined, ...news };
  for (const [state, server] of [copies(), copies().reverse()] as [PlayerState, PlayerState][]) {
    client.DB.merge(state, {}, { ...server }, {});
    expect(state).toMatchObject({ money: 1000 + coins, grade: '6' });
    expect(state.unlockedAchievements).toEqual(unlockedAchievements);
  }
});

const answered = (answers: Record<string, number>) => {
  const each = (pays: number) =>
    Object.fromEntries(Object.entries(answers).map(([mark, count]) => [mark, count * pays]));
  return { totalCorrect: each(1), money: each(10), kp: each(1) };
};

test.each([
  // coins, answers and deeds of device and server, then coins, answers and the week's points that stay
  [
    'the server, where more was bought',
    [530, { a: 2, b: 3 }, { a: 21, 'b+': 33 }],
    [20, { a: 2 }, { a: 21, c: 481 }],
    [50, 105, 3],
  ],
  [
    'the device, where more was bought',
    [20, { a: 2 }, { a: 21, c: 481 }],
    [530, { a: 2, b: 3 }, { a: 21, 'b+': 33 }],
    [50, 105, 3],
  ],
  [
    'the device, where the server has answers from the week before',
    [20, { a: 2 }, { a: 21, c: 481 }],
    [620, { a: 2, b: 12 }, { a: 21, 'b+': 132 }],
    [140, 114, 9],
  ],
] as const)(
  'no answer is lost when %s, stays',
  async (_, here, there, [money, totalCorrect, weeklyXP]) => {
    const copyOf = ([money, answers, deeds]: typeof here | typeof there) => {
      const count = Object.values<number>(answers).reduce((sum, more) => sum + more);
      const week = { weekStart: 'Mon Jan 05 2026', weeklyXP: Math.min(9, count - 2) };
      const bought = 'c' in deeds ? { upgrades: { tome: 1 } } : {};
      const kept = { answered: answered(answers), deeds: { ...deeds } };
      return player({ money, totalCorrect: 100 + count, kp: count, ...kept, ...week, ...bought });
    };
    const state = copyOf(here);
    client.DB.merge(state, {}, { ...copyOf(there) }, {});
    await vi.runAllTimersAsync();
    const left = { money, totalCorrect, kp: totalCorrect - 100, weeklyXP, upgrades: { tome: 1 } };
    expect(state).toMatchObject(left);
    expect(posts).toHaveLength(1);
  },
);

test.each(['here', 'there'])(
  'what an older page has answered %s, uncounted, costs none of the counted answers',
  async place => {
    const ofOlderPage = player({ money: 70, totalCorrect: 105, deeds: { a: 60 } });
    const counted = { deeds: { 'b+': 33 }, answered: answered({ b: 3 }) };
    const ofNewerPage = player({ money: 50, totalCorrect: 103, ...counted });
    const [state, server] =
      place === 'here' ? [ofOlderPage, ofNewerPage] : [ofNewerPage, ofOlderPage];
    client.DB.merge(state, {}, { ...server }, {});
    await vi.runAllTimersAsync();
    expect(state).toMatchObject({ money: 100, totalCorrect: 108 });
    expect(posts).toHaveLength(1);
  },
);

test('points of a week that has begun on the other device alone are not added to the last one', () => {
  const old = { weekStart: 'Mon Dec 29 2025', weeklyXP: 40, answered: answered({ a: 40 }) };
  const state = player({ totalCorrect: 140, deeds: { a: 500 }, ...old } as Partial<PlayerState>);
  const week = { weekStart: 'Mon Jan 05 2026', weeklyXP: 3, answered: answered({ a: 30, b: 3 }) };
  client.DB.merge(state, {}, { ...player({ totalCorrect: 133 }), ...week, deeds: { 'b+': 33 } });
  expect(state).toMatchObject({ totalCorrect: 143, weekStart: 'Mon Jan 05 2026', weeklyXP: 3 });
});

test('a game from before deeds were counted stays the further one after a mere start', () => {
  const state = player({ money: 900, totalCorrect: 500 });
  countLightDeed(state);
  client.DB.merge(state, {}, { ...player({ money: 20, totalCorrect: 7, deeds: { b: 12 } }) });
  expect(state.money).toBe(900);
});

test('nothing that a guest did is counted in an account from before deeds were counted', () => {
  const told = { answered: answered({ a: 30 }), coins: { won: { a: 400 } }, days: { day: 9 } };
  const state = player({ playerCode: 'GUEST1', totalCorrect: 30, deeds: { a: 60 } });
  const account = player({ playerCode: 'MIRA01', totalCorrect: 900 });
  client.DB.merge(Object.assign(state, told), {}, { ...account }, {});
  expect(state).toEqual(account);
});

test('no device forgets what was learned on another, whichever game stays', () => {
  const mastery = { '7x8': 5, '6x7': 1 };
  const state = player({ deeds: { a: 6 } });
  const server = { ...player({ totalCorrect: 6, deeds: { b: 12 } }) };
  client.DB.merge(state, mastery, server, { '7x8': 0, '6x7': 3 });
  expect([state.totalCorrect, mastery]).toEqual([6, { '7x8': 5, '6x7': 3 }]);
});

test.each([
  // answers and class of device and server, then the class that stays and the saves sent
  ['joined here', [5, 'MATH42'], [6, ''], 'MATH42', 1],
  ['joined there', [6, ''], [5, 'MATH42'], 'MATH42', 1],
  ['that differs', [5, 'MATH42'], [6, 'OTHER9'], 'OTHER9', 0],
] as const)(
  'of two copies that were played apart, the further one keeps a class %s',
  async (_, here, there, classCode, saves) => {
    const copyOf = ([totalCorrect, code]: typeof here | typeof there, mark: string) =>
      player({ totalCorrect, classCode: code, classStatus: 'active', deeds: { [mark]: 6 } });
    const state = copyOf(here, 'a');
    client.DB.merge(state, {}, { ...copyOf(there, 'b') }, {});
    await vi.runAllTimersAsync();
    expect(state).toMatchObject({ totalCorrect: 6, classCode, classStatus: 'active' });
    expect(posts).toHaveLength(saves);
  },
);

test('an account stays the further game, however busy a guest was on the device where it began', () => {
  const guest = player({ totalCorrect: 100, playerCode: 'GUE1111', deeds: { a: 50_000 } });
  const account = { playerCode: 'ACC2222', totalCorrect: 500, deeds: { a: 6000 } };
  client.DB.merge(guest, {}, account);
  expect(guest.playerCode).toBe('ACC2222');
});

test('a guest who is further than the account keeps the gifts of the guest', () => {
  const given = { money: 1000, totalCorrect: 0, dailyStreak: 0 };
  const guest = player({ money: 1200, playerCode: 'GUE1111', deeds: { a: 9 }, given });
  client.DB.merge(guest, {}, { playerCode: 'ACC2222', money: 5, totalCorrect: 1, deeds: { b: 2 } });
  expect(guest.money).toBe(1200);
});

test('a save that is outdated is merged and sent again', async () => {
  const state = player({ money: 20, totalCorrect: 6, deeds: { a: 12 } });
  const elsewhere = { ...player({ deeds: { b: 1 } }) };
  answers = [
    { ok: false, error: 'outdated' },
    { ok: true, state: elsewhere },
  ];
  await client.DB.sync(state, {});
  expect(sentState(1)).toMatchObject({ money: 20, totalCorrect: 6, deeds: { a: 12, b: 1 } });
  expect(isOfflineShown()).toBe(false);
});

test('what the operator took away stays away, and the server hears of it', async () => {
  const state = player({ money: 100, totalCorrect: 50, dailyStreak: 3 });
  const adjust = { money: -500, totalCorrect: -20, dailyStreak: 0 };
  answers = [{ ok: true, state: { money: 120, totalCorrect: 50, dailyStreak: 3 }, adjust }];
  client.DB.load((serverState, mastery) => client.DB.merge(state, {}, serverState, mastery));
  await vi.runAllTimersAsync();
  expect(state).toMatchObject({ money: 0, totalCorrect: 30, dailyStreak: 0 });
  expect(sentState(0)).toMatchObject({ money: 0, totalCorrect: 30 });
});

test('nothing is saved beside a deletion, and everything again after a failed one', async () => {
  const state = player();
  const [erased, failed] = [vi.fn(), vi.fn()];
  client.DB.queueCloudSave(state, {});
  answers = [{ ok: false }, null];
  void client.DB.deleteAccount(erased, failed);
  void client.DB.sync(state, {});
  await vi.advanceTimersByTimeAsync(10_000);
  expect(posts.map(({ url }) => url.split('/').at(-1))).toEqual(['delete.php', 'delete.php']);
  expect(failed).toHaveBeenCalledExactlyOnceWith('network');
  expect(erased).not.toHaveBeenCalled();
  await client.DB.sync(state, {});
  expect(posts).toHaveLength(3);
});

test('a deletion lets a queued save arrive first, but does not wait for ever', async () => {
  answers = [null, null];
  await client.DB.sync(player(), {});
  const post = view.ZQHttp?.postJson;
  view.ZQHttp = { ...view.ZQHttp, postJson: () => new Promise(() => {}) } as typeof view.ZQHttp;
  void client.resendQueued();
  view.ZQHttp = { ...view.ZQHttp, postJson: post } as typeof view.ZQHttp;
  const erased = vi.fn();
  void client.DB.deleteAccount(erased, () => {});
  await vi.advanceTimersByTimeAsync(7900);
  expect(erased).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(200);
  expect(erased).toHaveBeenCalled();
});

test('an account key sends the session that the server gave for it', async () => {
  client.DB.queueCloudSave(player({ name: 'Before' }), {});
  client.DB.setEmailKey('ada@example.com');
  client.DB.setIdToken('token');
  answers = [
    { ok: false, error: 'not_found' },
    { ok: true, session: 's'.repeat(64) },
  ];
  await client.DB.sync(player(), {});
  client.DB.setIdToken(null);
  await client.DB.sync(player(), {});
  expect(posts[0]).toMatchObject({ headers: { Authorization: 'Bearer token' } });
  expect(posts[1]?.headers).toMatchObject({ 'X-Session': 's'.repeat(64) });
  expect(posts[1]?.headers.Authorization).toBeUndefined();
  // What waited under the key before must not land in the account.
  await vi.advanceTimersByTimeAsync(10_000);
  expect(posts).toHaveLength(2);
});

test.each([
  ['an account', 'ada@example.com', {}],
  ['a device that lost its mastery map', 'phone-7', { zq_mastery_lost: '1' }],
])('%s saves nothing until the server has said what it holds', async (_, key, store) => {
  for (const [name, text] of Object.entries(store)) localStorage.setItem(name, text as string);
  client.DB.setEmailKey(key);
  const state = player({ totalCorrect: 0 });
  answers = [null, null, { ok: false, error: 'too_many' }];
  await client.DB.sync(state, {});
  await vi.advanceTimersByTimeAsync(30_000);
  expect([answers, posts]).toEqual([[], []]);

  answers = [{ ok: true, state: { totalCorrect: 5000 }, mastery: { '6x7': 4 } }];
  await client.resendQueued();
  expect(posts).toMatchObject([{ body: { state: { totalCorrect: 5000 }, mastery: { '6x7': 4 } } }]);
});

test('coins spent before a restart stay spent, and a gift arrives once', async () => {
  const state = player({ money: 300, deeds: { here: 201 } });
  const start = async (server: object) => {
    client = makeCloudSaveClient();
    // The save that follows the load does not arrive.
    answers = [{ ok: true, ...server }, null, null];
    client.DB.load((serverState, mastery) => client.DB.merge(state, {}, serverState, mastery));
    await vi.runAllTimersAsync();
    return state.money;
  };
  const deeds = { here: 0 };
  expect(await start({ state: { money: 500, totalCorrect: 5, deeds } })).toBe(300);
  const withGift = { state: { money: 1500, totalCorrect: 5, deeds }, gift: 1000 };
  expect([await start(withGift), await start(withGift)]).toEqual([1300, 1300]);
});

test('a deletion that is never answered fails after a while', async () => {
  view.ZQHttp = { ...view.ZQHttp, postJson: () => new Promise(() => {}) } as typeof view.ZQHttp;
  const failed = vi.fn();
  void client.DB.deleteAccount(() => {}, failed);
  await vi.advanceTimersByTimeAsync(15_000);
  expect(failed).toHaveBeenCalledExactlyOnceWith('network');
});

const UUID = /^[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/;

test.each([
  [
    'the signed-in e-mail',
    { isGoogle: true, googleEmail: 'a@b.c' },
    { zq_user_key: 'old' },
    'a@b.c',
  ],
  ['the stored key', { isGoogle: false, googleEmail: 'a@b.c' }, { zq_user_key: 'old' }, 'old'],
  ["the phone's id", {}, {}, 'phone-7'],
  ['a fresh key after a logout', {}, { zq_device_key_spent: '1' }, UUID],
])('the cloud key is %s', async (_, account, store, expected) => {
  vi.stubGlobal('Capacitor', {
    isNativePlatform: () => true,
    Plugins: { Device: { getId: async () => ({ identifier: 'phone-7' }) } },
  });
  view.state = player(account);
  for (const [key, text] of Object.entries(store)) localStorage.setItem(key, text as string);
  const keys: string[] = [];
  client.DB.getUserKey(key => keys.push(key));
  client.DB.getUserKey(key => keys.push(key));
  await vi.runAllTimersAsync();
  vi.unstubAllGlobals();
  expect(keys[0]).toMatch(expected);
  expect(keys[1]).toBe(keys[0]);
  expect(client.DB.getKey()).toBe(keys[0]);
});

test('a correction counts once, also when it is told again because no save arrived', async () => {
  const state = player({ money: 1000, totalCorrect: 50 });
  for (let start = 1; start <= 3; start++) {
    const adjust = { money: -100, totalCorrect: 20 };
    answers = [{ ok: true, state: { money: 1000, totalCorrect: 50 }, adjust }, null, null];
    const { DB } = makeCloudSaveClient();
    DB.load((...loaded) => DB.merge(state, {}, ...loaded));
    await vi.advanceTimersByTimeAsync(0);
    expect(state, `start ${start}`).toMatchObject({ money: 900, totalCorrect: 70 });
  }
});
