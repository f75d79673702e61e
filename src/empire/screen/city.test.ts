// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { resetPlayer, state } from '../../shell/ground/state/player-state';
import { run } from '../../shell/ground/state/run-variables';
import { view } from '../../shell/ground/view';
import type { BuildingItem } from '../economy/city-records';
import page from './empire.html?raw';
import { editEmpireName } from './empire-name';
import { renderEmpire } from './empire-screen';
import { _onEmpirePlaceRequest, startEmpirePlacement } from './placement';
import { _onEmpireCancel, _onEmpireUpgrade } from './upgrading';
import { _onEmpireWallsDrawn, _onEmpireWallTap, startWallBuilding } from './wall-building';

/**
 * The fake clock starts at this moment and every building was last collected at it, so no
 * production time has passed when a test begins.
 */
const NOW = 1_700_000_000_000;

/** Stands in for the map: it only notes what it is asked to do. */
const map = {
  // renderEmpire takes a stage without this canvas for a map that has yet to be opened. Adding it
  // here makes the first render of a test an opening and the second one a mere refresh.
  init: () =>
    document
      .getElementById('empire-stage')
      ?.append(Object.assign(document.createElement('canvas'), { id: 'empire-iso-canvas' })),
  refresh: vi.fn(),
  setWalls: vi.fn(),
  setEmpireName: vi.fn(),
  startPlacement: vi.fn(),
  cancelPlacement: vi.fn(),
  removeBuilding: vi.fn(),
  celebrate: vi.fn(),
  isDrawingWalls: false,
  // This pair is made of plain functions and not of mocks, because the fence test reads the flag
  // that they set.
  startWallDraw: () => (map.isDrawingWalls = true),
  cancelWallDraw: () => (map.isDrawingWalls = false),
};

/**
 * The given fields are spread last and so win over the defaults. Row 10 is fixed unless a test
 * overrides it, which is why upgrades and cancellations below are called with 10 as their last
 * number.
 */
const building = (id: string, gx: number, fields: Partial<BuildingItem> = {}): BuildingItem => ({
  id,
  gx,
  gy: 10,
  level: 1,
  status: 'complete',
  progress: 0,
  totalWork: 1,
  storedGold: 0,
  storedKP: 0,
  lastCollect: NOW,
  ...fields,
});

/**
 * The town hall comes first and two huts follow, so an untouched city has three buildings, the
 * hall is at index 0 and a building passed in is the last one. Several tests rely on these
 * positions.
 */
function city(townHallLevel: number, ...buildings: BuildingItem[]): void {
  state._infraVersion = 4;
  state.empireBuildings = [
    building('townhall', 50, { level: townHallLevel }),
    building('builder_hut', 60),
    building('builder_hut', 64),
    ...buildings,
  ];
}

beforeEach(() => {
  // Toasts, the greeting and the notice wait on timers, which the tests move forward by hand.
  vi.useFakeTimers({ now: NOW });
  resetPlayer();
  localStorage.clear();
  // Equals the version name given to the view below, so the notice counts as read. Otherwise
  // renderEmpire would line up the notice and leave out the greeting.
  localStorage.setItem('early_access_shown_v', '6.5.8');
  document.body.innerHTML = `${page}<div id="dispatch"><i id="dispatch-icon"></i><b id="dispatch-msg"></b></div>`;
  // The message queue and its timer live in a shared object. Left alone, they would carry messages
  // from one test into the next.
  Object.assign(run, { pendingDispatch: [], dispatchTimer: null, _empirePaletteShowAll: false });
  Object.assign(view, { EmpireIso: map, APP_VERSION_NAME: '6.5.8' });
  // The map's mocks are shared by all tests, so their call counts have to start from zero each
  // time.
  vi.clearAllMocks();
});
afterEach(() => vi.useRealTimers());

/**
 * Runs of white space from the templates shrink to one space, so messages can be compared as a
 * player reads them.
 */
const text = (id: string) => document.getElementById(id)?.textContent?.replace(/\s+/g, ' ').trim();
const purse = () => [state.money, state.kp];

// The purses are one short on purpose: 749 coins for a mill that costs 750, and 74 points where 75
// are needed. The last column tells whether placing goes on. A lack of money leaves it running,
// while a reached limit ends it, since another spot would not help.
test.each([
  ['too few coins', 'farm', 749, 0, 2, 'NOT ENOUGH A+ COINS!', true],
  ['too little knowledge', 'library', 9000, 74, 2, 'NOT ENOUGH KNOWLEDGE POINTS! Need 75 KP', true],
  [
    'one too many',
    'builder_hut',
    9000,
    0,
    1,
    'MAX BUILDER HUT REACHED! Upgrade Town Hall for more.',
    false,
  ],
  [
    'not yet allowed',
    'throne',
    900_000,
    9000,
    4,
    'MAX GRAND MUSEUM REACHED! Upgrade Town Hall for more.',
    false,
  ],
])('a building is refused: %s', (_name, id, money, kp, hall, message, goesOn) => {
  city(hall);
  Object.assign(state, { money, kp });
  expect(_onEmpirePlaceRequest(id, 20, 20)).toBe(false);
  expect(text('dispatch-msg')).toBe(message);
  expect(map.cancelPlacement).toHaveBeenCalledTimes(goesOn ? 0 : 1);
  // A refusal must leave both the purse and the list of buildings as they were.
  expect(purse()).toEqual([money, kp]);
  expect(state.empireBuildings).toHaveLength(3);
});

test('a building is placed and paid, and with all builders at work no other one is', () => {
  city(2);
  Object.assign(state, { money: 9000, kp: 100 });
  renderEmpire();
  startEmpirePlacement('library');
  expect(text('empire-place-label')).toBe('PLACE YOUR SCHOOL');
  expect(_onEmpirePlaceRequest('library', 20, 30)).toBe(true);
  // The school takes 6800 of the 9000 coins and 75 of the 100 points at the moment it is placed,
  // not when it is finished.
  expect(purse()).toEqual([2200, 25]);
  expect(state.empireBuildings.at(-1)).toMatchObject({
    id: 'library',
    gx: 20,
    gy: 30,
    status: 'building',
    progress: 0,
    totalWork: 100,
  });
  expect(map.refresh).toHaveBeenCalledWith(state.empireBuildings);
  expect(text('est-builders')).toBe('1/2');

  // The mill takes the second and last builder, so the cottage is refused. The 1450 coins at the
  // end are the 2200 from before less 750 for the mill, which shows that the cottage took nothing.
  expect(_onEmpirePlaceRequest('farm', 40, 40)).toBe(true);
  expect(_onEmpirePlaceRequest('cottage', 45, 45)).toBe(false);
  expect(document.getElementById('empire-place-hint')?.className).toContain('hidden');
  expect(state.money).toBe(1450);
});

// Each row stops at a different obstacle: the hall's level, a building that this hall does not
// allow yet, the highest level, unfinished work, and the price. Only in the last row do the 5000
// coins decide, against a price of 9000.
test.each([
  [
    'as high as the town hall allows',
    1,
    building('farm', 20, { level: 2 }),
    'ALREADY MAX LEVEL! Upgrade Town Hall for more.',
  ],
  [
    'kept from an older city',
    4,
    building('throne', 20),
    'ALREADY MAX LEVEL! Upgrade Town Hall for more.',
  ],
  [
    'at the top',
    5,
    building('farm', 20, { level: 4 }),
    'ALREADY MAX LEVEL! Upgrade Town Hall for more.',
  ],
  [
    'still a site',
    5,
    building('farm', 20, { status: 'building' }),
    'This building is still under construction!',
  ],
  ['too dear', 5, building('farm', 20, { level: 3 }), 'NOT ENOUGH A+ COINS! Need 9000'],
])('a building is not raised: %s', (_name, hall, item, message) => {
  // The city holds the very object from the table, and every row places it at column 20, which the
  // call below repeats.
  city(hall, item);
  state.money = 5000;
  _onEmpireUpgrade(item.id, 20, 10);
  expect(text('dispatch-msg')).toBe(message);
  expect(state.money).toBe(5000);
});

test('an upgrade is paid at once, and giving it up returns half as far as the purse can hold', () => {
  city(1);
  state.money = 9020;
  _onEmpireUpgrade('townhall', 50, 10);
  // This reference is checked again after the cancellation, so the test also proves that the
  // building is changed in place and not replaced.
  const hall = state.empireBuildings[0];
  expect(hall).toMatchObject({ status: 'upgrading', level: 1, totalWork: 50, progress: 0 });
  // The upgrade costs 9000, which leaves 20 of 9020. Half of it, 4500, comes back on cancelling
  // and makes 4520. The level stays 1 all the while, as it rises only when the work is done.
  expect(state.money).toBe(20);
  _onEmpireCancel('townhall', 50, 10);
  expect(hall).toMatchObject({ status: 'complete', level: 1 });
  expect(hall).not.toHaveProperty('_upgradingToLevel');
  expect(state.money).toBe(4520);

  // A cancelled site vanishes from the city and the map, whereas a cancelled upgrade keeps its
  // building. Half of this price is 12,750 coins and 187 points. The purse has no room for more
  // coins, so it stays at 6000, but the points arrive.
  city(1, building('cathedral', 20, { status: 'building' }));
  state.money = 6000;
  _onEmpireCancel('cathedral', 20, 10);
  expect(purse()).toEqual([6000, 187]);
  expect(state.empireBuildings).toHaveLength(3);
  expect(map.removeBuilding).toHaveBeenCalledWith(20, 10);
  expect(run.pendingDispatch.at(-1)?.msg).toBe('Cancelled Royal Library. Refunded 💰12750 📚187');
});

test('answers that went into a site are given up only by a player who is sure', () => {
  // One answer of fifteen is already built in, and this progress is what makes the game ask before
  // it stops the work.
  const mill = building('farm', 20, { status: 'building', progress: 1, totalWork: 15 });
  city(1, mill);
  const ask = vi.fn(() => false);
  vi.stubGlobal('confirm', ask);
  _onEmpireCancel('farm', 20, 10);
  expect(ask).toHaveBeenCalledWith(
    'Stop work on the Grain Mill? What 1 answer built will be lost, and at most half of the price comes back.',
  );
  // After a no, the same site stands with its progress and nothing is paid back. After the yes
  // below it is gone, and 375 coins return, half of the mill's 750.
  expect([state.empireBuildings.at(-1), mill.progress, state.money]).toEqual([mill, 1, 0]);
  ask.mockReturnValue(true);
  _onEmpireCancel('farm', 20, 10);
  expect([state.empireBuildings.includes(mill), state.money]).toEqual([false, 375]);
});

test('the map draws no fences under the banner of a building that was chosen after WALLS', () => {
  city(2);
  state.money = 9000;
  // Walls and buildings are both placed on the map under a banner. Starting the second has to end
  // the first, or a drag would still draw fences while the banner speaks of a cottage.
  startWallBuilding();
  expect(map.isDrawingWalls).toBe(true);
  startEmpirePlacement('cottage');
  expect([text('empire-place-label'), map.isDrawingWalls]).toEqual(['PLACE YOUR COTTAGE', false]);
});

test('fences are built as far as the coins reach and raised tier by tier', () => {
  // A fence segment costs 50, so 120 coins pay for two of the five cells and leave 20. The other
  // three cells stay empty.
  state.money = 120;
  const cells = [1, 2, 3, 4, 5].map(gx => ({ gx, gy: 7 }));
  _onEmpireWallsDrawn(cells, 0);
  expect(state.money).toBe(20);
  expect(text('dispatch-msg')).toBe('2 fence segments placed −⊛ 100 (ran out of gold)');
  // With 20 coins left neither another fence nor the hedge for 150 can be paid, so this stroke and
  // the tap after it only bring messages.
  _onEmpireWallsDrawn(cells, 0);
  _onEmpireWallTap(1, 7);
  // Two upgrades take 150 and 400 and leave 10. The third tap meets the highest tier and costs
  // nothing.
  state.money = 560;
  _onEmpireWallTap(1, 7);
  _onEmpireWallTap(1, 7);
  _onEmpireWallTap(1, 7);
  expect(state.money).toBe(10);
  expect(state.empireWalls).toEqual([
    { gx: 1, gy: 7, tier: 2, hp: 600 },
    { gx: 2, gy: 7, tier: 0, hp: 100 },
  ]);
  // The message about the two placed segments is missing here because it is already on display;
  // the queue holds those that wait behind it.
  expect(run.pendingDispatch.map(({ msg }) => msg)).toEqual([
    'NOT ENOUGH GOLD FOR WALLS!',
    'NOT ENOUGH GOLD — Hedge costs ⊛ 150',
    '⬆️ Upgraded to Hedge  −⊛ 150',
    '⬆️ Upgraded to Stone Wall  −⊛ 400',
    '🏰 Already a Stone Wall — the strongest!',
  ]);
});

test('the palette tells what can be built now, later and no more', () => {
  city(1);
  // With 700 coins the cottage is within reach, but the mill for 750 is not. Its card is plain yet
  // can still be pressed, whereas full and locked cards are disabled, marked by the dash.
  state.money = 700;
  renderEmpire();
  const cards = [...document.querySelectorAll<HTMLButtonElement>('.plots > button')].map(
    card =>
      `${card.querySelector('b')?.textContent}, ${card.className.replace('plot ', '')}${card.disabled ? ' -' : ''}`,
  );
  expect(cards.slice(0, 9)).toEqual([
    'Builder Hut (2/2), full -',
    'Cottage (0/2), affordable',
    'Grain Mill (0/1), plain',
    'Grand Bakery, locked -',
    'Antiquarian Market, locked -',
    'Royal Library, locked -',
    'Candlemaker Workshop, locked -',
    'Clock Tower, locked -',
    'Grand Museum, locked -',
  ]);
  expect(text('empire-palette')).toContain('UPGRADE TOWN HALL to LV 2 💰 9,000');
});

// The gain is the purse now less the one last noted: 760 - 500 = 260, and 760 also covers a mill
// for 750, so the map celebrates. A gain of 30 gets a plain greeting and one of 24 none. A
// finished project comes first, even though the coins fell from 900 to 300.
test.each([
  [
    'coins for a mill',
    500,
    760,
    0,
    '👑 Welcome back! +⊛ 260 earned. Enough to build a Grain Mill!',
    1,
  ],
  ['a few coins', 100, 130, 0, '👑 Welcome back! +⊛ 30 earned. Keep solving to unlock more!', 0],
  ['a finished project', 900, 300, 1, '🏛 Your villagers finished the TOWN HALL! ', 1],
  ['next to nothing', 500, 524, 0, ' ', 0],
])(
  'a player who returns with %s is greeted once',
  (_name, before, now, projects, toast, cheers) => {
    city(1);
    Object.assign(state, {
      money: now,
      projectIndex: projects,
      lastEmpireGold: before,
      lastEmpireProjectIndex: 0,
    });
    // The second render must add no greeting. The count of cheers and the empty queue below would
    // both give a repeat away.
    renderEmpire();
    renderEmpire();
    vi.advanceTimersByTime(700);
    // The message is read untrimmed, so the space at the end of the project greeting counts, and
    // no greeting at all leaves just the space between icon and text.
    expect(`${text('dispatch-icon')} ${document.getElementById('dispatch-msg')?.textContent}`).toBe(
      toast,
    );
    expect(map.celebrate).toHaveBeenCalledTimes(cheers);
    expect(run.pendingDispatch).toEqual([]);
  },
);

test('every version has one notice, and no greeting before it is read', () => {
  // Removes the version that the setup stored, which makes the notice due again. The screen must
  // also be active, because the notice is dropped for a player who is elsewhere.
  localStorage.clear();
  document.getElementById('screen-empire')?.classList.add('active');
  Object.assign(state, { lastEmpireGold: 0, money: 900 });
  // Both renders ask for the notice, and 800 milliseconds is its full delay, yet one dialog may
  // stand.
  renderEmpire();
  renderEmpire();
  vi.advanceTimersByTime(800);
  expect(document.querySelectorAll('#early-access-notice')).toHaveLength(1);
  // The noted gold is still 0, so the greeting has not run. Once the notice is accepted, the next
  // render notes the 900 coins.
  expect(state.lastEmpireGold).toBe(0);
  document.getElementById('early-access-ok')?.click();
  expect(document.getElementById('early-access-notice')).toBeNull();
  renderEmpire();
  vi.advanceTimersByTime(800);
  expect(document.getElementById('early-access-notice')).toBeNull();
  expect(state.lastEmpireGold).toBe(900);
});

// The first name loses its outer spaces and is then cut to 28 characters, tags included, which
// ends it after "of". The tags stay visible as plain text. A blank entry and a cancelled prompt
// both keep the name made from the player's own.
test.each([
  ['  The <b>Golden</b> Kingdom of All Numbers  ', 'The <b>Golden</b> Kingdom of'],
  ['   ', "Mira's Empire"],
  [null, "Mira's Empire"],
])('the player names the empire %j', (typed, shown) => {
  state.name = 'Mira';
  // The last two rows need this render: editEmpireName returns early for them, so the name they
  // check was shown here.
  renderEmpire();
  vi.stubGlobal('prompt', () => typed);
  editEmpireName();
  expect(text('empire-name-disp')).toBe(shown.trim());
  expect(map.setEmpireName).toHaveBeenLastCalledWith(shown);
});
