// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

let LottieEngine: typeof import('./celebrations').LottieEngine;
const layer = () => document.getElementById('lottie-overlay') as HTMLElement;
/**
 * The few context methods a burst calls. Only fillRect is a spy, since one call is one square in
 * one frame.
 */
const pen = { clearRect() {}, setTransform() {}, resetTransform() {}, fillRect: vi.fn() };

beforeEach(async () => {
  vi.useFakeTimers();
  document.body.innerHTML = '<div id="lottie-overlay"></div>';
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue(pen as never);
  pen.fillRect.mockClear();
  // The module keeps its overlay element and the running animation, so each test loads it afresh
  // for the new page.
  vi.resetModules();
  ({ LottieEngine } = await import('./celebrations'));
});
afterEach(() => vi.unstubAllGlobals());

test('bursts overlap, and each leaves the page after a good second, whatever was asked', () => {
  LottieEngine.coin();
  // An unknown name gets the victory burst, and its duration would count only for an animation
  // file.
  LottieEngine.play('no such celebration', { duration: 9000 });
  expect(layer().children).toHaveLength(2);
  vi.advanceTimersToNextFrame();
  // 30 coins, and 60 pieces of the victory burst.
  expect(pen.fillRect).toHaveBeenCalledTimes(90);
  // The first frame came about 16 ms in, so this reaches some 1096 ms, just before the bursts have
  // faded out; the next 100 ms go past that point.
  vi.advanceTimersByTime(1080);
  expect(layer().children).toHaveLength(2);
  vi.advanceTimersByTime(100);
  expect(layer().children).toHaveLength(0);
});

test("a designer's animation runs its own time and gives way to a burst when its file is missing", () => {
  const animations: { path: string; ended: boolean; fail: () => void }[] = [];
  vi.stubGlobal('lottie', {
    loadAnimation({ path }: { path: string }) {
      const animation = { path, ended: false, fail: () => {} };
      animations.push(animation);
      return {
        destroy: () => {
          animation.ended = true;
        },
        addEventListener: (_: string, handler: () => void) => {
          animation.fail = handler;
        },
      };
    },
  });
  LottieEngine.victory();
  vi.advanceTimersByTime(500);
  LottieEngine.streak();
  expect(animations.map(animation => animation.ended)).toEqual([true, false]);
  // The timer of the victory, due 2500 ms after its start, fires within this stretch and must
  // leave the streak alone.
  vi.advanceTimersByTime(2999);
  expect(animations[1]?.ended).toBe(false);
  vi.advanceTimersByTime(1);
  expect(layer().children).toHaveLength(0);

  LottieEngine.purchase();
  expect(animations[2]?.path).toBe('lottie/purchase.json');
  animations[2]?.fail();
  expect([...layer().children].map(child => child.tagName)).toEqual(['CANVAS']);
});
