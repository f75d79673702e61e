// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest';
import { seededRandom } from '../../shared/random';
import { draggedTo, onScreen } from './card-position';
import type { MentorEvent } from './mentor-table';

/**
 * Imported anew for each test, because the card, its timers and the chosen mentor live in
 * variables of their modules.
 */
let Mentor: typeof import('./mentor').Mentor;
/**
 * What Math.random answers. At 0 an event passes its chance check.
 */
let chance: number;
const greet = vi.fn();
const popup = () => document.getElementById('mentor-popup');
const line = () => popup()?.querySelector('p')?.textContent;

const press = (type: string, target: EventTarget, x: number, y: number) =>
  target.dispatchEvent(
    new PointerEvent(type, { bubbles: true, cancelable: true, clientX: x, clientY: y }),
  );

beforeEach(async () => {
  // The fake clock also drives performance.now, by which the cooldown is measured.
  vi.useFakeTimers({ now: 1_000_000 });
  localStorage.clear();
  document.body.innerHTML = '';
  chance = 0;
  vi.spyOn(Math, 'random').mockImplementation(() => chance);
  vi.stubGlobal('state', {});
  vi.stubGlobal('Voice', { greet });
  greet.mockClear();
  // Without the reset, the import below would return the modules of the last test with their
  // state.
  vi.resetModules();
  ({ Mentor } = await import('./mentor'));
});

test('a card shows for a while, and the next one has to wait', () => {
  Mentor.show('hint');
  const first = line();
  // One millisecond short of the cooldown of 4500.
  vi.advanceTimersByTime(4499);
  Mentor.show('levelup');
  expect(line()).toBe(first);
  // 4499 + 1001 makes the 5500 ms after which the card fades, and 400 more take it off the page.
  // The refused card has not prolonged this.
  vi.advanceTimersByTime(1001 + 400);
  expect(popup()).toBeNull();
});

test('a moment that passes without a card does not hold back the next', () => {
  // Just above the chance of 'correct', 0.28, and well above that of 'wrong', 0.22. 'hint' has no
  // entry and passes with 1.
  chance = 0.29;
  Mentor.show('correct');
  Mentor.show('no such moment');
  expect(popup()).toBeNull();
  Mentor.show('wrong');
  expect(popup()).toBeNull();
  Mentor.show('hint');
  expect(popup()).not.toBeNull();
});

test('a card that others took away, or that is fading, comes back whole', () => {
  Mentor.show('hint');
  popup()?.remove();
  vi.advanceTimersByTime(4500);
  Mentor.show('teaching');
  expect(line()).toBeTruthy();
  vi.advanceTimersByTime(4300);
  Mentor.dismiss();
  // The faded card would be removed 400 ms after its dismissal. The new one comes at 300 and has
  // to cancel that; 4300 + 300 is also past the cooldown.
  vi.advanceTimersByTime(300);
  Mentor.show('levelup');
  vi.advanceTimersByTime(400);
  expect(popup()?.style.opacity).toBe('1');
});

test.each<MentorEvent>(['correct', 'streak10', 'hint'])(
  'however quickly "%s" follows itself, no line comes again within a minute',
  event => {
    vi.mocked(Math.random).mockImplementation(seededRandom(1));
    const shownAt = new Map<string, number>();
    const pauses: number[] = [];
    for (let now = 0; now < 600_000; now += 2500) {
      // With the old card gone, a line found below was drawn in this very step.
      popup()?.remove();
      Mentor.show(event);
      const shown = line();
      if (shown) {
        // A line's first showing counts as a pause of exactly 60 seconds, so it cannot spoil the
        // minimum.
        pauses.push(now - (shownAt.get(shown) ?? now - 60_000));
        shownAt.set(shown, now);
      }
      vi.advanceTimersByTime(2500);
    }
    expect(Math.min(...pauses)).toBeGreaterThanOrEqual(60_000);
    // Each line of the event has its turn within the ten minutes.
    expect([...shownAt.keys()]).toHaveLength(Mentor.getMentors().archimedes.lines[event].length);
    // Between two cards the customer is seen, too.
    expect(pauses.length).toBeLessThanOrEqual(40);
  },
);

test('hidden for good, the mentor stays away', () => {
  Mentor.show('hint');
  Mentor.setMuted(true);
  // Longer than the cooldown, so that only the muting can hold back the next card.
  vi.advanceTimersByTime(5000);
  Mentor.show('teaching');
  expect(popup()).toBeNull();
});

test('a dragged card stays where it was left, a pressed one stays longer', () => {
  Mentor.show('hint');
  const card = popup()?.querySelector('.mentor-card') as HTMLElement;
  vi.advanceTimersByTime(5000);
  press('pointerdown', card, 100, 100);
  // Two pixels right and two down add up to the threshold of 4, which is not yet a drag, so no
  // position is stored.
  press('pointermove', document, 102, 102);
  vi.advanceTimersByTime(5000);
  press('pointerup', document, 102, 102);
  expect(localStorage.getItem('zq_mentor_pos')).toBeNull();
  // The release started a new 5500 ms, so the card is still up.
  vi.advanceTimersByTime(5000);
  press('pointerdown', card, 100, 100);
  press('pointermove', document, 130, 300);
  press('pointerup', document, 130, 300);
  // After the release the card no longer listens, so this move must change nothing.
  press('pointermove', document, 10, 10);
  // The card began centred, at (1024 - 420) / 2 = 302 and 80 from the top; the drag adds 30 and
  // 200.
  expect(popup()?.style).toMatchObject({ left: '332px', top: '280px' });
  expect(JSON.parse(localStorage.getItem('zq_mentor_pos') ?? '')).toEqual({ left: 332, top: 280 });
});

test('cards keep to the screen', () => {
  const screen = { width: 360, height: 640 };
  // The card is 360 - 24 = 336 wide here, so left ends at 360 - 336 - 6 = 18 and top at 640 - 140
  // = 500.
  expect(onScreen({ left: 1000, top: 900 }, screen)).toEqual({ left: 18, top: 500 });
  const card = { width: 336, height: 110 };
  expect(draggedTo({ left: 99, top: 999 }, card, screen)).toEqual({ left: 18, top: 524 });
  // For a card wider than the screen the highest left would be -46; the lower bound of 6 wins.
  expect(draggedTo({ left: 99, top: -5 }, { ...card, width: 400 }, screen).left).toBe(6);
});

test('the choice comes with a loaded save, and only a change is greeted', () => {
  const saveState = vi.fn();
  // Has to be set before the first getSelected, which remembers its answer.
  vi.stubGlobal('state', { mentor: 'sofia' });
  vi.stubGlobal('saveState', saveState);
  expect(Mentor.getSelected().id).toBe('sofia');
  Mentor.select('sofia');
  expect(greet).not.toHaveBeenCalled();
  // An unknown id falls back to archimedes. Coming from sofia that is a change, hence the one
  // greeting.
  Mentor.select('nobody');
  expect(Mentor.getSelected().id).toBe('archimedes');
  expect(localStorage.getItem('zq_mentor')).toBe('archimedes');
  expect(greet).toHaveBeenCalledOnce();
  // Each select saves, also the one that changed nothing.
  expect(saveState).toHaveBeenCalledTimes(2);
});

test('the first choice counts one tap once and is confirmed by the button alone', () => {
  const onConfirm = vi.fn();
  Mentor.showIntro(onConfirm);
  const tap = (id: string) =>
    document.querySelector<HTMLElement>(`[data-mentor-id=${id}]`)?.click();
  tap('sofia');
  // The fake clock stands still between the taps, so this one falls within the 500 ms and is
  // ignored.
  tap('archimedes');
  expect(document.querySelector('.mentor-pick.active em')?.textContent).toBe('✓ SELECTED');
  expect(onConfirm).not.toHaveBeenCalled();
  document.getElementById('mentor-intro-ok')?.click();
  expect(onConfirm).toHaveBeenCalledExactlyOnceWith('sofia');
  expect(document.getElementById('mentor-intro-modal')).toBeNull();
});
