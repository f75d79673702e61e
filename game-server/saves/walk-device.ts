import { Window } from 'happy-dom';
import { COIN_POOL } from '../../src/shared/coin-pool';
import { pickOne, type Random } from '../../src/shared/random';
import type { Page, PageStarter } from './walk-page';

export type Connection = 'on' | 'off' | 'answers get lost' | 'slow';

export interface World {
  startPage: PageStarter;
  server: string;
  isServerAway: boolean;
  /** Days that have gone by since the walk began. */
  days: number;
  /** All luck is drawn from it, so that a seed always walks the same way. */
  random: Random;
}

/** The time stands still until another day begins. */
export const dayOf = ({ days }: World): Date => new Date(2026, 9, 20 + days, 12);

/** Without a text, the key is removed. */
interface Change {
  key: string;
  text?: string;
}

function apply({ key, text }: Change, store: Map<string, string>): void {
  if (text === undefined) store.delete(key);
  else store.set(key, text);
}

/** A browser with its store. Its pages see each other's changes. */
export class Device {
  readonly store = new Map<string, string>();
  readonly tabs: Tab[] = [];
  connection: Connection = 'on';
  /** How many characters the store takes. */
  room = Number.POSITIVE_INFINITY;
  /** Requests that the server works on. */
  asked = 0;
  /** Requests and answers on their way. */
  private readonly mail = new Set<() => void>();

  constructor(readonly world: World) {}

  used = (): number =>
    [...this.store].reduce((sum, [key, text]) => sum + key.length + text.length, 0);

  isFull = (): boolean => this.room < Number.POSITIVE_INFINITY;

  storeFor = (tab: Tab) => ({
    getItem: (key: string) => tab.seen.get(key) ?? null,
    setItem: (key: string, text: string) => {
      const added = text.length - (this.store.get(key)?.length ?? -key.length);
      if (this.used() + added > this.room) throw new Error('QuotaExceededError');
      this.write(tab, { key, text });
    },
    removeItem: (key: string) => this.write(tab, { key }),
  });

  private write(from: Tab, change: Change): void {
    // What was on its way to this tab is older than what it writes now.
    from.news = from.news.filter(({ key }) => key !== change.key);
    apply(change, from.seen);
    if (this.store.get(change.key) === change.text) return;
    apply(change, this.store);
    for (const tab of this.tabs) {
      if (tab === from) continue;
      if (tab.isAsleep) apply(change, tab.seen);
      else tab.news.push(change);
    }
  }

  travel = (): Promise<void> =>
    new Promise(resolve => {
      const arrive = () => {
        this.mail.delete(arrive);
        resolve();
      };
      this.mail.add(arrive);
    });

  async connect(connection: Connection): Promise<void> {
    this.connection = connection;
    if (connection === 'on') for (const tab of this.tabs) tab.tell('online');
    await this.settle();
  }

  async open(): Promise<Tab> {
    const tab = new Tab(this);
    this.tabs.push(tab);
    await tab.start();
    return tab;
  }

  close(tab: Tab): void {
    this.tabs.splice(this.tabs.indexOf(tab), 1);
    this.store.delete('zq_in_use');
    tab.isClosed = true;
  }

  /** A player does nothing sooner. */
  async passMoment(): Promise<void> {
    await this.settle();
    for (const tab of this.tabs) if (!tab.isAsleep) await tab.wait(500);
  }

  /**
   * Lets all mail arrive that is not slow, and every tab hear of what the others stored: one thing
   * at a time, in an order that chance decides.
   */
  async settle(): Promise<void> {
    for (;;) {
      do await new Promise(resolve => setImmediate(resolve));
      while (this.asked > 0);
      const curious = this.tabs.filter(tab => !tab.isAsleep && tab.news.length > 0);
      const mail = this.connection === 'slow' ? [] : this.mail;
      const next = [...curious.map(tab => () => tab.hear()), ...mail];
      if (next.length === 0) return;
      pickOne(next, this.world.random)();
    }
  }
}

const screen = new Window();
let isHidden = false;
Object.defineProperty(screen.document, 'hidden', { get: () => isHidden });
screen.document.body.innerHTML = `
  <div id="boot"></div><div id="empire3d-overlay"></div><iframe id="empire3d-frame" src="about:blank"></iframe>
  <div id="restore-overlay"><input id="restore-code-input"><p id="restore-msg"></p></div>`;

export class Tab {
  readonly page: Page;
  isClosed = false;
  /** Hears of nothing until it is looked at again. */
  isAsleep = false;
  isInWorld = false;
  /** The device's store as this tab knows it. What others write arrives a little later, one text at a time. */
  readonly seen: Map<string, string>;
  news: Change[] = [];
  private readonly events = new EventTarget();
  private timers = new Map<number, { due: number; action: () => void }>();
  private now = 0;
  private timerCount = 0;
  private purse = 0;
  private gold?: Page;

  constructor(private readonly device: Device) {
    this.seen = new Map(device.store);
    this.page = this.startPage({});
  }

  private startPage(more: object): Page {
    const { world } = this.device;
    // Only an installed app has the page at hand with which a logout ends, so that one can follow on any failure.
    const view: Record<string, unknown> = { Capacitor: { isNativePlatform: () => true } };
    const listen = this.events.addEventListener.bind(this.events);
    const page = world.startPage({
      globalThis: view,
      window: { addEventListener: listen, confirm: () => true, ...more },
      document: screen.document,
      localStorage: this.device.storeFor(this),
      location: { origin: world.server, reload() {} },
      navigator: { onLine: true },
      setTimeout: (action: (...given: unknown[]) => void, ms = 0, ...given: unknown[]) => {
        const due = this.now + Math.max(0, ms);
        this.timers.set(++this.timerCount, { due, action: () => action(...given) });
        return this.timerCount;
      },
      clearTimeout: (id: number) => this.timers.delete(id),
      setInterval: () => 0,
      addEventListener: listen,
      dispatchEvent: ({ type }: { type: string }) => this.tell(type),
      console: { log() {}, warn() {}, error: console.error },
      requestAnimationFrame: () => 0,
      innerWidth: 390,
      innerHeight: 844,
      getComputedStyle: screen.getComputedStyle.bind(screen),
      Date: class extends Date {
        constructor(...time: [number]) {
          super(...(time.length > 0 ? time : ([dayOf(world).getTime()] as [number])));
        }
        static override now = () => dayOf(world).getTime();
      },
      performance: { now: () => this.now },
      Math: Object.create(Math, { random: { value: world.random } }),
      crypto: {
        getRandomValues: (bytes: Uint8Array) => bytes.map(() => 256 * world.random()),
      },
      MouseEvent: screen.MouseEvent,
      Element: screen.Element,
      HTMLElement: screen.HTMLElement,
      Event: screen.Event,
    });
    Object.assign(view, {
      DB: page.DB,
      Mentor: { ...page.Mentor, show() {} },
      state: page.state,
      saveState: page.saveState,
      takeCloudSave: page.takeCloudSave,
      ZQHttp: {
        getJson: (url: string, headers: object) => this.ask(url, { headers }),
        postJson: (url: string, headers: object, body: unknown) =>
          this.ask(url, {
            method: 'POST',
            headers,
            body: typeof body === 'string' ? body : JSON.stringify(body),
          }),
      },
    });
    return page;
  }

  private async ask(url: string, request: object): Promise<unknown> {
    const { device } = this;
    try {
      await device.travel();
      if (device.connection === 'off' || device.world.isServerAway) throw new Error('offline');
      device.asked++;
      const answer = await (await fetch(url, request)).json();
      device.asked--;
      await device.travel();
      if (device.connection === 'answers get lost') throw new Error('the answer got lost');
      return answer;
    } finally {
      // A request that has left its page still reaches the server, but nobody hears what becomes of it.
      if (this.isClosed) await new Promise(() => {});
    }
  }

  /** As the splash does it. */
  async start(): Promise<void> {
    this.page.loadState();
    this.page.noticeCrash();
    this.page.followOtherTabs();
    this.page.resendWhenOnline();
    if (!this.page.state.name) return;
    await this.catchUp();
    this.page._checkFarmProduction();
    this.page.countVisit();
    await this.device.settle();
  }

  /** Learns of the oldest change that another tab has made. */
  hear(): void {
    const change = this.news.shift();
    if (!change) return;
    apply(change, this.seen);
    this.tell('storage', { key: change.key });
  }

  /** The player looks at something else; the browser may also let the page sleep. */
  async hide(isAsleep: boolean): Promise<void> {
    isHidden = true;
    this.tell('visibilitychange');
    isHidden = false;
    void this.page.handOver();
    await this.wait(1);
    this.isAsleep = isAsleep;
    if (isAsleep) for (const change of this.news.splice(0)) apply(change, this.seen);
  }

  /** The player looks here again, perhaps after some time. */
  async wake(wasAway: boolean): Promise<void> {
    this.isAsleep = false;
    this.tell('visibilitychange');
    await this.device.settle();
    if (!this.page.state.name) return;
    if (wasAway) await this.catchUp();
    this.page.countVisit();
    await this.device.settle();
  }

  async catchUp(): Promise<void> {
    void this.page.loadCloudSave();
    await this.device.settle();
  }

  tell(event: string, fields: object = {}): void {
    this.events.dispatchEvent(Object.assign(new Event(event), fields));
  }

  /** Runs what waits for its time. */
  async wait(ms: number): Promise<void> {
    const end = this.now + ms;
    for (;;) {
      const [next] = [...this.timers].sort(([, a], [, b]) => a.due - b.due);
      if (!next || next[1].due > end) break;
      this.timers.delete(next[0]);
      this.now = next[1].due;
      next[1].action();
      await this.device.settle();
    }
    this.now = end;
  }

  async restore(code: string): Promise<void> {
    const field = screen.document.getElementById('restore-code-input') as unknown as {
      value: string;
    };
    field.value = code;
    void this.page.performRestore();
    await this.device.settle();
  }

  /** The 3D world is a page of its own in a frame of this one, and stays loaded after a visit. */
  enterWorld(): void {
    this.isInWorld = true;
    this.page.openEmpire3D();
    if (this.gold) {
      this.gold.settleCoins();
      return;
    }
    const { run } = this.page;
    const host = {
      document: screen.document,
      get _e3dActive() {
        return run._e3dActive;
      },
      get _unstoredCoins() {
        return run._unstoredCoins;
      },
    };
    this.gold = this.startPage({ parent: host });
    const purse = { read: () => this.purse, write: (coins: number) => (this.purse = coins) };
    this.gold.joinCoinPool(purse, pooled => pooled ?? 0);
  }

  changeGold(coins: number): void {
    this.purse += coins;
    this.gold?.settleCoins();
    // A page hears of what its frames store.
    this.tell('storage', { key: COIN_POOL });
  }

  leaveWorld(): void {
    if (this.isInWorld) this.page.leaveWorld3D();
    this.isInWorld = false;
  }
}
