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

test('no line is one of the last two of its kind', () => {
  for (let i = 0; i < 200; i++) {
    Voice.play('streak3');
    vi.advanceTimersByTime(8000);
  }
  const lines = FakeAudio.played.map(clip => clip.src);
  expect(lines).toHaveLength(200);
  expect(new Set(lines).size).toBe(4);
  lines.forEach((line, i) => {
    expect(lines.slice(Math.max(0, i - 2), i)).not.toContain(line);
  });
});

test('a new mentor greets at once, in the own voice', () => {
  Voice.play('welcome');
  vi.stubGlobal('state', { mentor: 'sofia' });
  Voice.greet('no such kind');
  expect(FakeAudio.last.src).toMatch(/sofia_welcome_/);
});

test('an unknown kind, a muted game and a switched-off voice leave other voices alone', () => {
  Voice.play('toString');
  Voice.setEnabled(false);
  Voice.greet('welcome');
  Voice.setEnabled(true);
  vi.stubGlobal('SoundEngine', { isMuted: () => true, getVolume: () => 1 });
  Voice.play('welcome');
  expect(FakeAudio.played).toHaveLength(0);
  expect(stopNumbers).not.toHaveBeenCalled();
});
