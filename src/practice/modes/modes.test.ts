// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ACHIEVEMENTS } from '../../rewards/achievements/achievement-table';
import { readRecord } from '../../shared/stored';
import { getActiveScreen, showScreen } from '../../shell/ground/screens/show-screen';
import { resetPlayer, state, tableMastery } from '../../shell/ground/state/player-state';
import { run } from '../../shell/ground/state/run-variables';
import { saveState } from '../../shell/ground/state/save';
import { leaveGameScreen } from '../../shell/roof/navigation/back-button';
import { enterWorld } from '../../shell/roof/world-map/world-map';
import { handleKey } from '../play/answer-entry';
import game from '../play/game.html?raw';
import { switchMode } from '../play/mode-tabs';
import { startBossBattle } from './boss-battle';
import { _pickBoss } from './boss-roster';
import { startRoyalDecree } from './daily-decree';
import { submitGraphingAnswer } from './graphing-answer';
import { startMarathon } from './marathon';
import results from './results.html?raw';
import { countRightAnswer, countWrongAnswer } from './running-modes';
import { startBlitz } from './speed-blitz';
import { startTableDrill } from './table-drill';

/**
 * The game and result pages are the real ones; the other screens are empty sections, there to be
 * switched to.
 */
const screen = (id: string) => `<section class="screen" id="screen-${id}"></section>`;
const PAGE = game + results + ['worldmap', 'shop', 'arcade'].map(screen).join('');

beforeEach(() => {
  vi.useFakeTimers({ now: Date.UTC(2026, 0, 5, 12) });
  document.body.innerHTML = PAGE;
  localStorage.clear();
  resetPlayer();
  // `lastLogin` names the day at which the fake clock starts, so the two must be changed together.
  Object.assign(state, { name: 'Mira', money: 0, totalCorrect: 400, lastLogin: 'Mon Jan 05 2026' });
  // Their coins would blur the sums.
  state.unlockedAchievements = ACHIEVEMENTS.map(({ id }) => id);
});
afterEach(() => {
  // `run` outlives the page that is rebuilt for each test, so a mode still running is left here.
  // Pending timers then go off while the clock is still fake, and none reaches the next test.
  leaveGameScreen();
  vi.runOnlyPendingTimers();
  vi.useRealTimers();
});

const text = (id: string) => document.getElementById(id)?.textContent;
const isShown = (id: string) => document.getElementById(id)?.classList.contains('show');
const times = (count: number, action: () => void) => {
  for (let i = 0; i < count; i++) action();
};
/**
 * Types the value as a player would, so the answer takes the whole road and raises `totalCorrect`.
 * Calling countRightAnswer tells the running modes alone.
 */
const answer = (value: unknown) => {
  for (const digit of String(value)) handleKey(digit);
  handleKey('enter');
};

// The sums fit 30 coins for taking part and up to 270 more by the share of points: half the points
// give 30 + 135 = 165.
test.each([
  [
    'ten quick answers',
    () => times(10, () => countRightAnswer(2000)),
    300,
    'CHALLENGE MASTERED, MIRA!',
  ],
  ['half the points', () => times(5, () => countRightAnswer(2000)), 165, 'WELL DONE, MIRA!'],
  ['ten misses', () => times(10, countWrongAnswer), 30, 'CHALLENGE DONE, MIRA!'],
  ['no answer', () => {}, 30, 'CHALLENGE DONE, MIRA!'],
])('a daily challenge with %s pays once and is over for the day', (_, play, coins, title) => {
  startRoyalDecree();
  play();
  vi.advanceTimersByTime(61_000);
  expect([state.money, text('decree-result-title')]).toEqual([coins, title]);
  // The second start on the same day must neither open a run nor pay again.
  startRoyalDecree();
  expect([run.decreeActive, state.money]).toEqual([false, coins]);
});

test.each([
  ['in its last second', () => (run.decreeData.timerLeft = 1)],
  ['just before she enters the 3D world', () => (run._e3dActive = true)],
])('the last answer of a challenge, given %s, is kept with all that it pays', (_, goOn) => {
  // Puts a save in place before the challenge, so the check at the end compares against a record
  // that had to be updated.
  saveState();
  startRoyalDecree();
  vi.advanceTimersByTime(500);
  // Nine answers are counted directly and the tenth is typed, which is why `totalCorrect` rises by
  // just one, from 400 to 401.
  times(9, () => countRightAnswer(2000));
  answer(run.currentProb.ans);
  // Taken after the typed answer, so its own pay is already included and exactly the 300 of a full
  // challenge must come on top.
  const { money } = state;
  goOn();
  vi.advanceTimersByTime(5000);
  run._e3dActive = false;
  // Looks at what was stored and not at `state`, because coins that were paid but not saved would
  // be lost.
  expect(readRecord('imperial_v3')).toMatchObject({ totalCorrect: 401, money: money + 300 });
});

test('the late end of a challenge that was left does not touch the next one', () => {
  startRoyalDecree();
  // Ten answers finish the challenge, but its end comes a little later. The player leaves within
  // that gap and starts again, and after five seconds the new clock must stand at 55 with nothing
  // paid.
  times(10, () => countRightAnswer(2000));
  leaveGameScreen();
  startRoyalDecree();
  vi.advanceTimersByTime(5000);
  expect([run.decreeActive, run.decreeData.timerLeft, state.money]).toEqual([true, 55, 0]);
});

// Twelve answers at 8 coins make 96. A score of 0 does not beat the starting best of 0, so the
// title names no record.
test.each([
  [0, 0, 'BLITZ COMPLETE!'],
  [12, 96, '🏆 NEW RECORD!'],
])('a first blitz with %i right answers pays %i coins', (score, coins, title) => {
  startBlitz();
  times(score, () => countRightAnswer(2000));
  vi.advanceTimersByTime(60_000);
  expect([state.money, state.blitzHighScore]).toEqual([coins, score]);
  expect(text('blitz-result-title')).toBe(title);
});

test('a boss falls to quick answers, and a lost battle still pays a tenth', () => {
  startBossBattle();
  times(7, () => countRightAnswer(2000));
  expect([state.money, state.bossKills, text('boss-hp-val')]).toEqual([2000, 1, '0']);
  expect(text('boss-result-title')).toBe('FIRE DRAKE QUEST COMPLETE!');

  // One full day passes, so the second battle falls on another date.
  vi.advanceTimersByTime(86_400_000);
  startBossBattle();
  // One answer after 7 seconds leaves 93 strength, so the battle is lost when time runs out. It
  // pays 200, a tenth of the 2000 for the win, which makes 2200 in all.
  countRightAnswer(7000);
  vi.advanceTimersByTime(90_000);
  expect([state.money, state.bossKills]).toEqual([2200, 1]);
  expect(text('boss-result-score')).toBe('Strength remaining: 93');
});

test.each([
  ['K', 'FIRE DRAKE'],
  ['2', 'STONE GUARDIAN'],
  ['8', 'OCEAN SPIRIT'],
  ['12', 'ANCIENT SAGE'],
  ['Adult', 'FIRE DRAKE'],
])('a player of grade %s meets the %s', (grade, name) => {
  state.grade = grade;
  expect(_pickBoss().name).toContain(name);
});

test.each([
  ['arcade', () => showScreen('arcade')],
  [
    '3D world',
    () => {
      // Gives the shared purse 500 coins beforehand, so that the pay must be added to them and not
      // replace them.
      localStorage.setItem('zq_shared_coins', '500');
      run._e3dActive = true;
    },
  ],
])('a run whose time ends in the %s pays, and shows its result on the way back', (_, leave) => {
  startBlitz();
  times(12, () => countRightAnswer(2000));
  leave();
  vi.advanceTimersByTime(61_000);
  expect(isShown('blitz-result-overlay')).toBe(false);
  // From the 3D world 500 + 96 coins are expected. In the arcade case the purse was not filled,
  // and 96 is the whole sum.
  const spent = run._e3dActive ? 500 : 0;
  expect(Number(localStorage.getItem('zq_shared_coins'))).toBe(spent + 96);
  // The result has to wait while the player is away; clearing the flag and showing the map lets it
  // take its turn.
  run._e3dActive = false;
  showScreen('worldmap');
  vi.advanceTimersByTime(300);
  expect(isShown('blitz-result-overlay')).toBe(true);
});

test.each([
  ['shop', 'worldmap'],
  ['arcade', 'arcade'],
])(
  'a marathon ends with the third miss, pays a new best and leads from the %s to the %s',
  (from, to) => {
    startMarathon();
    times(40, () => countRightAnswer(2000));
    times(3, countWrongAnswer);
    expect([state.money, state.marathonBest, run.marathonActive]).toEqual([620, 40, false]);
    // The player changes screens before the two seconds are over. The shop gives way to the map,
    // but someone in the arcade is left there.
    showScreen(from);
    vi.advanceTimersByTime(2000);
    expect(getActiveScreen()).toBe(to);
  },
);

test('the map does not come back over a run that began in the meantime', () => {
  startMarathon();
  times(3, countWrongAnswer);
  // The new run brings a new problem, by which returnToMap can tell that the player is at play
  // again.
  startBlitz();
  vi.advanceTimersByTime(3000);
  expect(getActiveScreen()).toBe('game');
});

test('a drill raises one fact, pays nothing and ends on the map', () => {
  // The fact is kept under the smaller factor first, so a drill of 7 and 3 works on 3x7. Ten right
  // answers still end at level 5, the most that play gives.
  startTableDrill(7, 3);
  times(10, () => {
    expect(run.currentProb).toMatchObject({ ans: 21, key: '3x7' });
    answer(21);
    vi.advanceTimersByTime(750);
  });
  expect([tableMastery['3x7'], state.money, state.totalCorrect]).toEqual([5, 0, 400]);
  vi.advanceTimersByTime(1500);
  expect(getActiveScreen()).toBe('worldmap');
});

test.each([
  ['entering a world', () => enterWorld('village')],
  ['another mode', () => switchMode('multiply')],
  ['a timed mode', startBlitz],
])('%s ends a drill, and its next turn does not come', (_, turnAway) => {
  state.tutorialsSeen = ['add'];
  startTableDrill(7, 3);
  // A miss leaves the drill's next turn waiting on a timer, and the player turns away before it
  // comes.
  answer(1);
  turnAway();
  // Taken after turning away: if the old turn still came, it would put another problem in this
  // one's place.
  const problem = run.currentProb;
  vi.advanceTimersByTime(5000);
  expect([run.drillActive, run.currentProb === problem]).toEqual([false, true]);
  // Answers in a drill leave `totalCorrect` alone, so a rise to 401 shows that normal play is
  // back.
  answer(problem.ans);
  expect(state.totalCorrect).toBe(401);
});

test.each([
  [true, 'the explanation'],
  [false, 'the mentor'],
])('with narration %s a choice is answered by %s alone', (isNarrated, speaker) => {
  // Holds whoever is talking at the moment: both fakes add their speaker on starting and remove it
  // when stopped.
  const voices = new Set<string>();
  vi.stubGlobal('SpeechSynthesisUtterance', class {});
  vi.stubGlobal('speechSynthesis', {
    // A getter, since submitGraphingAnswer asks after the explanation may have begun, and silences
    // the mentor only if speech is under way or waiting.
    get speaking() {
      return voices.has('the explanation');
    },
    speak: () => voices.add('the explanation'),
    cancel: () => voices.delete('the explanation'),
    getVoices: () => [],
  });
  vi.stubGlobal('Voice', {
    play: () => voices.add('the mentor'),
    _stopAll: () => voices.delete('the mentor'),
  });
  localStorage.setItem('zq_lesson_voice', isNarrated ? '1' : '0');
  state.currentWorld = 'academy';
  switchMode('graphing');
  submitGraphingAnswer(String(run.currentProb.ans));
  vi.advanceTimersByTime(100);
  // The fakes are removed before the check, so that a failing check does not leave them to later
  // tests.
  vi.unstubAllGlobals();
  expect([...voices]).toEqual([speaker]);
});

test('after a wrong choice the next question comes in a timed mode, too, but never over another problem', () => {
  state.currentWorld = 'academy';
  startBlitz();
  const first = run.currentProb;
  submitGraphingAnswer('none of these');
  // The first choice has closed the entry, so the right answer tapped afterwards must not score.
  submitGraphingAnswer(String(first.ans));
  expect([run.blitzData.score, text('answer-blank')]).toEqual([0, String(first.ans)]);
  vi.advanceTimersByTime(1800);
  expect(run.currentProb).not.toBe(first);

  submitGraphingAnswer('none of these');
  // The second miss has set its 1.8-second timer, but the new world changes the problem first. The
  // timer compares problems and must leave the new one standing.
  enterWorld('plains');
  const typed = run.currentProb;
  vi.advanceTimersByTime(3000);
  expect(run.currentProb).toBe(typed);
  expect(isShown('blitz-result-overlay')).toBe(false);
});
