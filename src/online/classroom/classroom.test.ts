// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { showDispatch } from '../../shell/ground/hud/toasts';
import { resetPlayer, state } from '../../shell/ground/state/player-state';
import { run } from '../../shell/ground/state/run-variables';
import { view } from '../../shell/ground/view';
import { _zqUserKey } from '../identity/user-key';
import { loadClassDashboard } from './class-dashboard';
import { _pushClassStats } from './class-stats';
import { submitClassCode } from './join-class';
import { becomeTeacher } from './teacher-screen';

/**
 * These two take the place of `view.ZQHttp`, so requests still run through the real
 * `_classroomFetch`, with its key and headers.
 */
const getJson = vi.fn();
const postJson = vi.fn();
/**
 * `_classroomFetch` waits for this callback before it reads the key, so a request that carries
 * 'settled' proves that it waited.
 */
const getUserKey = vi.fn((callback: (key: string) => void) => {
  localStorage.setItem('zq_user_key', 'settled');
  callback('settled');
});

beforeEach(() => {
  localStorage.clear();
  resetPlayer();
  // `run` outlives a test. A push time left over from one test could hold back the first push of
  // the next.
  run._lastClassPush = 0;
  run.pendingDispatch.length = 0;
  // `teacher-content` and `class-roster` are left out, so drawing the teacher's screen and loading
  // its roster end early, and the tests look at state, requests and messages.
  document.body.innerHTML = `
    <div id="class-join-overlay"><input id="class-code-input"></div><div id="class-dashboard"></div>
    <div id="dispatch"><i id="dispatch-icon"></i><span id="dispatch-msg"></span></div>`;
  const DB = {
    getIdToken: () => null,
    getUserKey,
    queueCloudSave() {},
    async flush() {},
  };
  view.DB = DB as unknown as NonNullable<typeof view.DB>;
  view.ZQHttp = { getJson, postJson } as unknown as NonNullable<typeof view.ZQHttp>;
  getJson.mockReset();
  // A request for which a test sets no answer is refused without a reason. The reset also drops
  // answers that an earlier test queued and never used.
  postJson.mockReset().mockResolvedValue({ ok: false });
});
afterEach(() => {
  vi.useRealTimers();
  // The timer of a message can outlast its test and must not fire in the next one.
  if (run.dispatchTimer) clearTimeout(run.dispatchTimer);
  run.dispatchTimer = null;
});

/** Body of each request that went out. */
const sent = () => postJson.mock.calls.map(([, , body]) => body);
const message = () => document.getElementById('dispatch-msg')?.textContent;

// The rows go down the order of precedence: the e-mail of a Google player, the stored cloud key,
// an e-mail without `isGoogle`, the player code, and "guest" when there is nothing else.
test.each([
  [{ isGoogle: true, googleEmail: 'a@b.c', playerCode: 'ABC1234' }, 'stored', 'a@b.c'],
  [{ googleEmail: 'a@b.c' }, 'stored', 'stored'],
  [{ googleEmail: 'a@b.c', playerCode: 'ABC1234' }, '', 'a@b.c'],
  [{ playerCode: 'ABC1234' }, '', 'ABC1234'],
  [{}, '', 'guest'],
])('%o with the cloud key "%s" is "%s" to a class', (fields, cloudKey, key) => {
  Object.assign(state, fields);
  localStorage.setItem('zq_user_key', cloudKey);
  expect(_zqUserKey()).toBe(key);
});

test('a class is told of progress at most every 90 seconds', async () => {
  vi.useFakeTimers({ now: 1_000_000 });
  Object.assign(state, {
    weeklyXP: 12,
    recentAnswers: [true, true, false],
    topicStats: { add: { h: [1, 0, 1], n: 3 }, divide: { h: [], n: 0 } },
  });
  // Without a class code this sends nothing and must not start the pause either, or the first push
  // below would be held back.
  _pushClassStats();
  state.classCode = 'ABC234';
  // Failed pushes count as well: the pause starts when a request is made, not when it is answered.
  postJson.mockRejectedValue(new Error('offline'));
  // The pushes come 0, 89,999 and 90,000 ms after the first one. The middle one is a millisecond
  // too early, which leaves two requests.
  for (const waitMs of [0, 89_999, 1]) {
    await vi.advanceTimersByTimeAsync(waitMs);
    _pushClassStats();
  }
  // The last push still waits for the key before it posts; this lets it get that far.
  await vi.advanceTimersByTimeAsync(0);
  expect(sent()).toHaveLength(2);
  // Two of three recent answers are right, which rounds to 67, and so does `add` with its 1, 0, 1.
  // `divide` has no answers and is left out.
  expect(sent()[0].stats).toEqual({
    total_correct: 0,
    weekly_points: 12,
    accuracy_pct: 67,
    current_streak: 0,
    mastery: { add: 67 },
    improvement_score: 12,
  });
});

const JOINED = { ok: true, status: 'active', class: { classUid: 'theirs', name: 'Room 7' } };

// 'a2' is shorter than four characters, so it is turned down without a request. ' ab-c 2!' loses
// its spaces and the exclamation mark but keeps the hyphen. A wait of 61 seconds is told as 2
// minutes, rounded up.
test.each([
  ['a2', JOINED, '', 'ENTER A VALID CLASS CODE'],
  [' ab-c 2!', JOINED, 'AB-C2', 'JOINED Room 7! GOOD LUCK, RULER!'],
  [
    'ABC234',
    { ...JOINED, status: 'pending' },
    'ABC234',
    'REQUEST SENT — waiting for teacher approval',
  ],
  [
    'ABC234',
    { ok: false, error: 'teacher_cannot_join_own_class' },
    '',
    'THAT IS YOUR OWN CLASS CODE',
  ],
  [
    'ABC234',
    { ok: false, error: 'sign_in_required' },
    '',
    '🔐 SIGN IN AGAIN, THEN JOIN YOUR CLASS',
  ],
  [
    'ABC234',
    { ok: false, error: 'too_many', retry_after: 61 },
    '',
    'TOO MANY CODES WERE TRIED HERE. TRY AGAIN IN 2 MINUTES.',
  ],
])('the code "%s", answered with %o, tells so at once', async (typed, answer, classCode, text) => {
  const field = document.getElementById('class-code-input') as HTMLInputElement;
  showDispatch('EARLIER NEWS');
  // The first code is refused in each row, so that its refusal and the earlier news are both there
  // for the second message to replace.
  postJson
    .mockResolvedValueOnce({ ok: false, error: 'invalid_code' })
    .mockResolvedValueOnce(answer);
  for (const code of ['WRONG2', typed]) {
    field.value = code;
    await submitClassCode();
  }
  expect(state).toMatchObject({ classCode, classUid: classCode && 'theirs' });
  expect(message()).toBe(text);
});

test('a code that nobody knows, typed offline or of a deleted class, gives the way in back until it is known', async () => {
  vi.useFakeTimers({ now: 1_000_000 });
  document.body.insertAdjacentHTML(
    'beforeend',
    '<i id="teacher-btn-wm"></i><i id="class-btn-wm"></i><i id="join-class-btn-wm"></i>',
  );
  const isWayInShown = () => !document.getElementById('join-class-btn-wm')?.hidden;
  // Ninety seconds are just enough for the next push to go out. The last step lets its answer
  // arrive, along with the `join_class` that may follow from it.
  const saveLater = async () => {
    await vi.advanceTimersByTimeAsync(90_000);
    _pushClassStats();
    await vi.advanceTimersByTimeAsync(0);
  };
  (document.getElementById('class-code-input') as HTMLInputElement).value = 'ABC234';
  postJson.mockRejectedValueOnce(new Error('offline'));
  await submitClassCode();
  // Offline the code is taken on trust, with no status yet, and the button goes.
  expect(isWayInShown()).toBe(false);

  const unknown = { ok: false, error: 'invalid_code' };
  postJson
    .mockResolvedValueOnce({ ok: false, error: 'not_in_class' })
    .mockResolvedValueOnce(unknown);
  await saveLater();
  expect(message()).toContain('CLASS ABC234 IS NOT KNOWN');
  expect(isWayInShown()).toBe(true);
  // This save gets the default refusal. It agrees with the status 'unknown', so `confirmClass`
  // does not ask again.
  await saveLater();

  // Now the server knows the class and the device does not, so the code is sent once more and
  // accepted.
  postJson.mockResolvedValueOnce({ ok: true }).mockResolvedValueOnce(JOINED);
  await saveLater();
  expect(state).toMatchObject({ classCode: 'ABC234', classStatus: 'active', classUid: 'theirs' });
  expect(isWayInShown()).toBe(false);

  postJson
    .mockResolvedValueOnce({ ok: false, error: 'not_in_class' })
    .mockResolvedValueOnce(unknown);
  await saveLater();
  expect(isWayInShown()).toBe(true);
  // Each line is one step: the typed code, then four saves. Only the second save goes without a
  // `join_class`, since there the server and the device agree.
  expect(sent().map(({ action }) => action)).toEqual([
    'join_class',
    ...['sync_class_stats', 'join_class'],
    'sync_class_stats',
    ...['sync_class_stats', 'join_class'],
    ...['sync_class_stats', 'join_class'],
  ]);
});

test("a teacher who joins a colleague's class keeps the own one", async () => {
  Object.assign(state, { isTeacher: true, classUid: 'own', teacherCode: 'ABC234' });
  (document.getElementById('class-code-input') as HTMLInputElement).value = 'XYZ789';
  postJson.mockResolvedValueOnce(JOINED);
  await submitClassCode();
  // The answer carries the uid 'theirs', which `enterClass` does not store for a teacher.
  expect(state).toMatchObject({ classUid: 'own', classCode: 'XYZ789', teacherCode: 'ABC234' });
});

test('a teacher on a new device owns the class under the key of later requests, and gets a code offline', async () => {
  localStorage.setItem('zq_session', 'proof');
  postJson.mockRejectedValueOnce(new Error('offline'));
  await becomeTeacher();
  // The code made on the device has six characters, without I, O, 0 and 1.
  expect(state.teacherCode).toMatch(/^[A-HJ-NP-Z2-9]{6}$/);
  expect(sent()[0]).toMatchObject({ name: 'My Math Class', user_key: 'settled' });
  expect(postJson.mock.calls[0]?.[1]).toMatchObject({ 'X-Session': 'proof' });

  const own = { classUid: 'own', joinCode: 'SERVER' };
  postJson.mockResolvedValueOnce({ ok: true, class: own });
  await becomeTeacher();
  // The second call sends the class again and takes the server's code; this third one finds a
  // `classUid` and creates nothing.
  await becomeTeacher();
  expect(state).toMatchObject({ classUid: 'own', teacherCode: 'SERVER' });
  expect(sent()).toHaveLength(2);
});

test('the dashboard names a few students, and says why they need help', async () => {
  state.classUid = 'own';
  // Five names are more than the card shows: three who improved and four who need help. Ann has a
  // reason of her own, so both texts appear.
  const names = ['Ann', 'Ben', 'Cem', 'Dana', 'Eva'];
  const dashboard = {
    totalStudents: 5,
    activeThisWeek: 4,
    problemsSolved: 12_345,
    averageAccuracy: 71,
    hardestTopic: 'a topic of tomorrow',
    mostImproved: names.map(name => ({ name, score: 9 })),
    needsHelp: names.map(name => ({ name, reason: name === 'Ann' ? 'inactive' : 'low_accuracy' })),
  };
  getJson.mockResolvedValueOnce({ ok: true, dashboard });
  await loadClassDashboard();
  const card = document.getElementById('class-dashboard');
  expect(card?.textContent).toContain('a topic of tomorrow');
  expect([...(card?.querySelectorAll('li') ?? [])].map(line => line.textContent)).toEqual([
    ...['• Ann +9 pts', '• Ben +9 pts', '• Cem +9 pts', '• Ann inactive 7+ days'],
    ...['Ben', 'Cem', 'Dana'].map(name => `• ${name} accuracy below 60%`),
  ]);
});
