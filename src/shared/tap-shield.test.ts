// @vitest-environment happy-dom
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { afterPaint } from './after-paint';
import { pressOnce } from './tap-shield';

/** Each test has a place of its own, where no earlier tap counts. */
let clientX = 0;

/** The time at which the hand made a press counts, however late the page hears of it. */
function tap(madeAt: number, control: Element): void {
  for (const type of ['pointerdown', 'pointerup', 'click']) {
    const detail = type === 'click' ? 1 : 0;
    const event = new PointerEvent(type, { bubbles: true, cancelable: true, detail, clientX });
    Object.defineProperty(event, 'timeStamp', { value: madeAt });
    control.dispatchEvent(event);
  }
}

const painted = () => new Promise<void>(afterPaint);

beforeAll(pressOnce);
beforeEach(() => {
  clientX += 100;
});

test.each([
  ['a button', '<button>Buy</button>', 1],
  ['its picture', '<button><img></button>', 1],
  ['a way to another page', '<a href="#there">There</a>', 1],
  ['a switch', '<button aria-pressed="true">Sound</button>', 3],
  ['what goes on by a step', '<button data-steps>Turn</button>', 3],
  ['a map', '<canvas></canvas>', 3],
])('of three quick taps %s counts as many as it should', async (_, markup, count) => {
  document.body.innerHTML = markup;
  const control = document.body.querySelector(':not(:has(*))')!;
  vi.spyOn(document, 'elementFromPoint').mockReturnValue(control);
  const act = vi.fn();
  control.addEventListener('click', act);
  const now = performance.now();
  tap(now, control);
  tap(now + 150, control);
  await painted();
  tap(now + 300, control);
  expect(act).toHaveBeenCalledTimes(count);
});

test.each([
  ['the same button at once', 0, false],
  ['no other that has opened there meanwhile', 2, true],
])('who goes on to another button and returns presses %s', (_, found, isShielded) => {
  document.body.innerHTML = '<button>Turn</button><button>Got it</button><button>Answer</button>';
  const [turn, gotIt] = document.body.children;
  vi.spyOn(document, 'elementFromPoint').mockReturnValue(document.body.children[found]!);
  const now = performance.now();
  tap(now, turn!);
  const shield = document.querySelector('.tap-shield');
  expect(shield?.isConnected).toBe(true);
  clientX += 50;
  tap(now + 200, gotIt!);
  expect(shield?.isConnected).toBe(isShielded);
});

test('a busy page that hears of two presses before their clicks takes each once', () => {
  document.body.innerHTML = '<button>Turn</button><button>Got it</button>';
  const act = vi.fn();
  document.body.addEventListener('click', ({ target }) => act((target as Element).textContent));
  const [turn, gotIt] = [...document.body.children].map((control, i) => (type: string) => {
    const place = { clientX: clientX + 50 * i, detail: 1 };
    control.dispatchEvent(new PointerEvent(type, { bubbles: true, cancelable: true, ...place }));
  });
  turn!('pointerdown');
  gotIt!('pointerdown');
  turn!('click');
  turn!('pointerdown');
  turn!('click');
  gotIt!('click');
  expect(act.mock.calls).toEqual([['Turn'], ['Got it']]);
});

test.each([
  ['a map', '<canvas></canvas>'],
  ['the jump', '<button>Jump</button>'],
])(
  '%s opens a panel under the finger, and a second tap presses nothing there, however busy the page',
  async (_, markup) => {
    document.body.innerHTML = `${markup}<button>Upgrade</button>`;
    const [opener, button] = document.body.children;
    opener!.addEventListener('click', event => event.preventDefault());
    const buy = vi.fn();
    button!.addEventListener('click', buy);
    vi.spyOn(document, 'elementFromPoint').mockReturnValue(button!);
    const now = performance.now();
    tap(now, opener!);
    tap(now + 150, button!);
    await painted();
    tap(now + 300, button!);
    expect(buy).not.toHaveBeenCalled();
    // First the panel is found there, then the shield is seen.
    await painted();
    tap(performance.now() + 500, button!);
    expect(buy).toHaveBeenCalledOnce();
  },
);
