/**
 * Puts short-lived elements on a layer over the game and takes them away by timer; their look and
 * movement come from the style sheet. The layer is module state set by `mount`, so `mount` must
 * run before an effect can show: without a layer `add` returns quietly. Callers give points of the
 * view, which `placeOf` turns into offsets on the layer. `shake` is the exception, as it needs no
 * layer and toggles a class on the element it is given.
 */
const CONFETTI_COLOURS = ['#ff5a7a', '#ffd45a', '#3BC9C7', '#7A5BFF', '#32D74B', '#F472B6'];
const SHAKE_MS = 420;

let layer: HTMLElement | null = null;
/**
 * Holds the timer that will end the shake of an element. The weak keys let an element that has
 * left the page be collected.
 */
const shakeEnds = new WeakMap<Element, ReturnType<typeof setTimeout>>();

/** The sheet moves an effect; all that is left to do is to take it away. */
function add(kind: string, lifeMs: number, style: Record<string, string>, text = ''): void {
  if (!layer) return;
  const effect = document.createElement('div');
  effect.className = `afx-${kind}`;
  effect.textContent = text;
  for (const [name, value] of Object.entries(style)) effect.style.setProperty(name, value);
  layer.append(effect);
  setTimeout(() => effect.remove(), lifeMs);
}

/** A point of the view as a place on the layer. */
function placeOf(x: number, y: number): { left: string; top: string } {
  const box = layer?.getBoundingClientRect();
  return { left: `${x - (box?.left ?? 0)}px`, top: `${y - (box?.top ?? 0)}px` };
}

/**
 * Reuses the layer that the parent already has, so mounting twice does not stack two. Without a
 * parent it returns null and leaves the earlier layer in use.
 */
function mount(parent?: Element | null): HTMLElement | null {
  if (!parent) return null;
  layer = parent.querySelector<HTMLElement>('.afx-layer');
  if (!layer) {
    layer = parent.appendChild(document.createElement('div'));
    layer.className = 'afx-layer';
    layer.setAttribute('aria-hidden', 'true');
  }
  return layer;
}

function burst(x: number, y: number, colour?: string, count?: number): void {
  const place = placeOf(x, y);
  // A count of 0 falls back to 14 just as a missing one does.
  for (let i = 0; i < (count || 14); i++) {
    const angle = Math.random() * 2 * Math.PI;
    // The reach is 26 to 90 px around the point, and the 18 taken from `--dy` lifts the whole
    // burst: angle 0 with reach 26 gives 26px, -18px.
    const reach = 26 + Math.random() * 64;
    add('particle', 760, {
      ...place,
      '--c': colour || '#fff',
      '--size': `${6 + Math.random() * 7}px`,
      '--dx': `${Math.cos(angle) * reach}px`,
      '--dy': `${Math.sin(angle) * reach - 18}px`,
    });
  }
}

function confetti(count?: number): void {
  // A layer without width, or none at all, counts as 360 px wide.
  const width = layer?.clientWidth || 360;
  for (let i = 0; i < (count || 46); i++) {
    // The longest `--time` and `--wait` come to 2.6 + 0.5 = 3.1 s, which is within the 3200 ms
    // that the piece lives.
    add('confetti', 3200, {
      left: `${Math.random() * width}px`,
      '--c': CONFETTI_COLOURS[i % CONFETTI_COLOURS.length],
      '--time': `${1.2 + Math.random() * 1.4}s`,
      '--wait': `${Math.random() * 0.5}s`,
    });
  }
}

function shake(element?: HTMLElement | null): void {
  if (!element) return;
  const rest = () => element.classList.remove('afx-shake');
  // The timer of an earlier shake would otherwise cut the new one short.
  clearTimeout(shakeEnds.get(element));
  rest();
  // Measuring makes the browser see the element at rest, so a shake under way starts again.
  void element.offsetWidth;
  element.classList.add('afx-shake');
  shakeEnds.set(element, setTimeout(rest, SHAKE_MS));
}

function centerOf(element: Element): { x: number; y: number } {
  const { left, top, width, height } = element.getBoundingClientRect();
  return { x: left + width / 2, y: top + height / 2 };
}

/** Short-lived effects over the running game. Points are those of the view. */
export const ArcadeFX = {
  mount,
  burst,
  pop: (x: number, y: number, text: string, colour?: string): void =>
    add('pop', 820, { ...placeOf(x, y), '--c': colour || '#fff' }, text),
  callout: (text: string, colour?: string): void =>
    add('callout', 920, { '--c': colour || '#ffd45a' }, text),
  confetti,
  shake,
  flash: (colour?: string): void => add('flash', 320, { '--c': colour || 'rgba(255,80,80,0.35)' }),
  centerOf,
};
