/*
 * Checks which recorded line a mentor says, when it is held back and which other voices it
 * silences. The mentor, the mute state and the number voice are global stubs that the code looks
 * up at each call, so a test can swap them midway. The module is imported anew for each test,
 * which forgets the lines already said.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { FakeAudio } from '../sound/fake-audio';

let Voice: typeof import('./mentor-voice').Voice;
const stopNumbers = vi.fn();

beforeEach(async () => {
  vi.useFakeTimers();
  vi.stubGlobal('Audio', FakeAudio);
  vi.stubGlobal('state', { mentor: 'archimedes' });
  vi.stubGlobal('MegaVoice', { stop: stopNumbers });
  vi.stubGlobal('SoundEngine', { isMuted: () => false, getVolume: () => 0.5 });
  vi.resetModules();
  ({ Voice } = await import('./mentor-voice'));
  FakeAudio.played = [];
  stopNumbers.mockClear();
});

// After 3 seconds the same kind is refused and the first clip runs on; another kind has its own
// rest and pauses it. The volume is 0.88 × 0.5 = 0.44.
test('a kind of line rests for 8 seconds, while another kind cuts in', () => {
  Voice.play('correct');
  vi.advanceTimersByTime(3000);
  Voice.play('correct');
  expect(FakeAudio.played).toHaveLength(1);
  Voice.play('wrong');
  expect(FakeAudio.played[0]?.paused).toBe(true);
  expect(FakeAudio.last.src).toMatch(/archimedes_wrong_[1-8]\.mp3$/);
  expect(FakeAudio.last.volume).toBeCloseTo(0.44);
});

test.each([
  ['streak10', 8, 2000],
  ['streak3', 4, 2000],
  // Seldom enough that all have rested.
  ['streak3', 4, 61_000],
])(
  '"%s" is one of %i lines, none heard twice in a minute or among three, when it comes every %i ms',
  (kind, count, everyMs) => {
    const heard: { line: string; at: number }[] = [];
    for (let i = 0; i < 300; i++) {
      Voice.play(kind);
      // A refused call adds no player, so the list grows only when a line was really said.
      if (FakeAudio.played.length > heard.length) {
        heard.push({ line: FakeAudio.last.src, at: i * everyMs });
      }
      vi.advanceTimersByTime(everyMs);
    }
    expect(new Set(heard.map(({ line }) => line)).size).toBe(count);
    // A line counts as repeated if it was said less than 60 seconds or fewer than 3 lines ago. At
    // 61 seconds apart the first condition cannot apply, which leaves the second to be tested
    // alone.
    const repeated = heard.filter(({ line, at }, i) =>
      heard.slice(0, i).some((one, j) => one.line === line && (at - one.at < 60_000 || i - j < 3)),
    );
    expect(repeated).toEqual([]);
  },
);

test('the mentor does not talk over the device that reads a lesson', () => {
  const cancel = vi.fn();
  vi.stubGlobal('speechSynthesis', { cancel });
  Voice.play('correct');
  expect(cancel).toHaveBeenCalled();
});

// The greeting passes a pause of 0, and an unknown kind falls back to `welcome`.
test('a new mentor greets at once, in the own voice', () => {
  Voice.play('welcome');
  vi.stubGlobal('state', { mentor: 'sofia' });
  Voice.greet('no such kind');
  expect(FakeAudio.last.src).toMatch(/sofia_welcome_/);
});

test('an unknown kind, a muted game and a switched-off voice leave other voices alone', () => {
  // Every object inherits this name, so a lookup that accepted inherited keys would take it for a
  // kind.
  Voice.play('toString');
  Voice.setEnabled(false);
  Voice.greet('welcome');
  Voice.setEnabled(true);
  vi.stubGlobal('SoundEngine', { isMuted: () => true, getVolume: () => 1 });
  Voice.play('welcome');
  expect(FakeAudio.played).toHaveLength(0);
  expect(stopNumbers).not.toHaveBeenCalled();
});
