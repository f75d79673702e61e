/*
 * Plays a small city in simulated windows that share one store, and checks what a newly opened
 * window finds there. CityWindow plays the part of a page: `run` puts its globals in place before
 * its scripts run, and news for the others lies in their mail until letAllHear. `pass` moves the
 * shared clock second by second. `walk` draws deeds at random and works out the bounds for what
 * may have been earned. startAnew has to come before each walk, as clock, store and windows
 * outlive it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type Keeper, keepRecords } from './keep-records';
import { pickOne, type Random, seededRandom } from './random';

// Looks up `location` only when called, so the reload reaches the window whose globals are in
// place.
vi.mock('../platform/open-page', () => ({ startAnew: () => location.reload() }));

const PRICE = 5;
/** From the start of a page until it has read its records. */
const LOADING_S = 3;
/** What came in by itself may be lost for as long, whenever a window ends, stops or hands over. */
const FORGIVEN_S = 45;

let clockS: number;
let store: Map<string, string>;
/** In letters. */
let room: number;
let windows: CityWindow[];
/** Whose globals are in place. */
let running: CityWindow | undefined;

/**
 * A window with a small city. It earns a coin a second, also for the time in which it was hidden,
 * and houses can be bought in it. The others hear of what it does a moment later.
 */
class CityWindow {
  coins = 0;
  houses = 0;
  isHidden = false;
  hasFocus = false;
  isFrozen = false;
  isLoading = true;
  private age = 0;
  /**
   * The second up to which coins are paid. earn() pays from here on, so a window that was hidden
   * for 3600 s gets 3600 coins at once when it next earns.
   */
  private paidUntil = 0;
  private keeper: Keeper | undefined;
  private listeners: [name: string, listener: (event: object) => void][] = [];
  private everySoOften = () => {};
  private mail: (() => void)[] = [];
  private readonly channel = {
    onmessage: (_: { data: unknown }) => {},
    postMessage: (data: unknown) => this.tellOthers(each => each.channel.onmessage({ data })),
  };

  constructor() {
    this.load();
  }

  private run(script: () => void): void {
    if (running !== this) this.putGlobals();
    running = this;
    script();
  }

  private putGlobals(): void {
    const page = this;
    const addEventListener = (name: string, listener: (event: object) => void) =>
      this.listeners.push([name, listener]);
    const globals = {
      addEventListener,
      document: {
        addEventListener,
        hasFocus: () => this.hasFocus,
        get hidden() {
          return page.isHidden;
        },
      },
      location: { reload: () => this.reload() },
      setInterval: (callback: () => void) => (this.everySoOften = callback),
      // Called with `new`, a function that returns an object yields that object. An arrow function
      // could not be called so.
      BroadcastChannel: function open() {
        return page.channel;
      },
      localStorage: {
        getItem: (key: string) => store.get(key) ?? null,
        setItem(key: string, newValue: string) {
          if (store.get(key) === newValue) return;
          // Only the values count towards the room, not their keys. When they are too long, the
          // store stays as it was.
          const after = new Map(store).set(key, newValue);
          if ([...after.values()].join('').length > room) throw new Error('The store is full');
          store = after;
          page.tellOthers(each => each.dispatch('storage', { key, newValue }));
        },
      },
    };
    for (const [name, value] of Object.entries(globals)) vi.stubGlobal(name, value);
  }

  private tellOthers(news: (each: CityWindow) => void): void {
    // Put off rather than called at once, or one window's script would run in the middle of
    // another's and swap its globals.
    for (const each of windows) if (each !== this) each.mail.push(() => news(each));
  }

  dispatch(name: string, event = {}): void {
    this.run(() => {
      for (const [heard, listener] of this.listeners) if (heard === name) listener(event);
    });
  }

  readMail(): void {
    // The mail is emptied before it is read, so what comes in meanwhile waits for the next round.
    // A frozen window keeps its mail.
    if (!this.isFrozen) for (const read of this.mail.splice(0)) this.run(read);
  }

  private load(): void {
    Object.assign(this, { age: 0, isLoading: true, listeners: [], mail: [] });
    this.run(() => {
      this.keeper = keepRecords({
        coins: () => String(this.earn()),
        houses: () => String(this.houses),
      });
    });
  }

  private readRecords(): void {
    // The page still counts as loading while this runs, so a reload asked for here does nothing.
    this.run(() => this.keeper?.begin());
    this.coins = Number(store.get('coins') ?? 0);
    this.houses = Number(store.get('houses') ?? 0);
    this.paidUntil = clockS;
    this.isLoading = false;
  }

  private earn(): number {
    this.coins += clockS - this.paidUntil;
    this.paidUntil = clockS;
    return this.coins;
  }

  reload(): void {
    if (this.isLoading) return;
    this.dispatch('pagehide');
    this.load();
  }

  passSecond(): void {
    if (this.isFrozen) return;
    this.age++;
    if (this.age === LOADING_S) this.readRecords();
    else if (!this.isLoading && !this.isHidden) this.earn();
    if (this.age % 10 === 0) this.run(this.everySoOften);
  }

  /** Answers whether the house stands, which it does not where the page has had to load anew. */
  buy(): boolean {
    if (this.isLoading || this.earn() < PRICE) return false;
    this.coins -= PRICE;
    this.houses++;
    this.run(() => this.keeper?.save());
    // Saving can make the page load anew, and the house then does not count as bought.
    return !this.isLoading;
  }
}

function startAnew(): void {
  vi.useFakeTimers({ toFake: ['Date'], now: 0 });
  clockS = 0;
  store = new Map();
  room = 1000;
  windows = [];
  running = undefined;
}
beforeEach(startAnew);
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

function letAllHear(): void {
  for (let answer = 0; answer < 5; answer++) for (const each of [...windows]) each.readMail();
}

function pass(seconds: number): void {
  for (let i = 0; i < seconds; i++) {
    clockS++;
    vi.setSystemTime(clockS * 1000);
    for (const each of windows) each.passSecond();
    letAllHear();
  }
}

function setShown(target: CityWindow, isShown: boolean): void {
  if (target.isHidden !== isShown) return;
  target.isHidden = !isShown;
  target.dispatch('visibilitychange');
}

function focusOn(target?: CityWindow): void {
  const before = windows.find(each => each.hasFocus);
  if (before === target) return;
  if (before) {
    before.hasFocus = false;
    before.dispatch('blur');
  }
  if (!target) return;
  target.hasFocus = true;
  setShown(target, true);
  target.dispatch('focus');
}

function open(): CityWindow {
  focusOn();
  const opened = new CityWindow();
  windows.push(opened);
  focusOn(opened);
  return opened;
}

/**
 * Unlike `close`, this sends no event, so the page has no chance to save.
 */
const endWithoutWord = (target: CityWindow) => {
  windows = windows.filter(each => each !== target);
};

const DEEDS: Record<string, (target: CityWindow) => void> = {
  open: () => windows.length < 3 && open(),
  close(target) {
    target.dispatch('pagehide');
    endWithoutWord(target);
  },
  endWithoutWord,
  reload: target => target.reload(),
  focusOn,
  lookElsewhere: () => focusOn(),
  hide(target) {
    if (target.hasFocus) focusOn();
    setShown(target, false);
  },
  uncover: target => setShown(target, true),
  freeze(target) {
    target.isFrozen = true;
  },
};

/** Plays in up to three windows at random, and tells what a new one must find. */
function walk(random: Random) {
  const told: string[] = [];
  let [openS, inViewS, forgivenS, bought] = [0, 0, 0, 0];
  const wait = (seconds: number) => {
    // Both counts serve as bounds: openS takes in seconds with at least one window, inViewS only
    // those that begin with one loaded, awake and in view.
    for (let i = 0; i < seconds; i++) {
      openS += Number(windows.length > 0);
      inViewS += Number(windows.some(each => !(each.isLoading || each.isFrozen || each.isHidden)));
      pass(1);
    }
  };
  for (let step = 0; step < 25; step++) {
    const target = windows.length > 0 ? pickOne(windows, random) : open();
    const deed = pickOne(['buy', 'buy', 'buy', ...Object.keys(DEEDS)], random);
    // Waking takes up the whole step: the deed drawn for it is not done, and no loss is forgiven.
    if (target.isFrozen) {
      target.isFrozen = false;
    } else if (deed === 'buy') {
      focusOn(target);
      // 4 s outlast the loading of a new window, while 0 and 1 s do not, so buying is also tried
      // too early.
      wait(pickOne([0, 1, 4], random));
      bought += Number(target.buy());
    } else {
      DEEDS[deed]?.(target);
      forgivenS += FORGIVEN_S;
    }
    letAllHear();
    const seconds = pickOne([0, 1, 5, 20, 3600], random);
    wait(seconds);
    told.push(`${deed}, ${seconds} s`);
  }
  // Windows that were each paid for the same seconds would push the sum above `most`. After 3600 s
  // in view and one deed other than buying, at least 3555 coins must be there.
  return { told, bought, least: inViewS - forgivenS, most: openS };
}

function openAndRead(): CityWindow {
  const opened = open();
  pass(LOADING_S);
  return opened;
}

test('nothing is lost, counted twice or undone, whatever happens to the windows of one city', () => {
  for (let seed = 1; seed <= 40; seed++) {
    startAnew();
    const { told, bought, least, most } = walk(seededRandom(seed));
    const { coins, houses } = openAndRead();
    // A house is 5 coins spent, so buying leaves this sum as it is: 12 coins, or 7 coins and one
    // house, both make 12.
    const earned = coins + PRICE * houses;
    const found = { seed, told, houses, isLost: earned < least, isCountedTwice: earned > most };
    expect(found).toEqual({ seed, told, houses: bought, isLost: false, isCountedTwice: false });
  }
});

test('a full store keeps neither a price nor what it has bought, and both once it has room', () => {
  store = new Map([
    ['coins', '109'],
    ['houses', '9'],
  ]);
  const window = openAndRead();
  room = 4;
  // The new 104 coins would still fit into 4 letters beside the old 9 houses, but not beside 10.
  // If the price alone were kept, 5 coins would be gone for nothing.
  window.buy();
  expect([...store.values()]).toEqual(['109', '9']);
  room = 5;
  pass(10);
  // The window saves at the age of 10 s, which is 7 s after it read its records: 104 + 7 = 111.
  // The last 3 s are not in the store yet.
  expect([...store.values()]).toEqual(['111', '10']);
});
