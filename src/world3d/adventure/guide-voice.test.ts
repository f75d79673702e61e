import { beforeEach, expect, test, vi } from 'vitest';

class FakeAudio extends EventTarget {
  src = '';
  paused = true;
  async play() {
    this.paused = false;
    // The guide reuses one element for his lines; listed twice, it would be heard twice.
    if (!clips.includes(this)) clips.push(this);
  }
  pause() {
    this.paused = true;
  }
}

let clips: FakeAudio[];
let voice: typeof import('./guide-voice');

const heard = () =>
  clips.filter(clip => !clip.paused).map(clip => clip.src.replace('audio/guide/', ''));

function finishLine(): void {
  const clip = clips.find(each => !each.paused);
  // Paused before the event, because the listener starts the next line only if nobody is speaking.
  clip?.pause();
  clip?.dispatchEvent(new Event('ended'));
}

beforeEach(async () => {
  clips = [];
  vi.resetModules();
  vi.stubGlobal('Audio', FakeAudio);
  vi.stubGlobal('fetch', async () => Response.json({ praise: 'a', lore: 'b', call: 'c' }));
  voice = await import('./guide-voice');
  await voice.loadGuideManifest();
});

test('a new line cuts off the last, one spoken in turn waits, and an unrecorded one does nothing', () => {
  voice.speak('praise');
  voice.speak('lore');
  voice.speak('call', true);
  // Every plain object inherits a `constructor`, so the lookup finds a function here, which must
  // not pass for a file.
  voice.speak('constructor');
  expect(heard()).toEqual(['b']);
  finishLine();
  expect(heard()).toEqual(['c']);
});

test('the guide lets the narrator finish, and then says only his latest line', () => {
  voice.takeTheWord(Object.assign(new Audio(), { src: 'narration' }), true);
  voice.speak('praise');
  voice.speak('lore');
  expect(heard()).toEqual(['narration']);
  finishLine();
  expect(heard()).toEqual(['b']);
  finishLine();
  expect(heard()).toEqual([]);
});

test('switching the voice off ends the line and those that wait', () => {
  voice.speak('praise');
  voice.speak('call', true);
  voice.setGuideVoice(false);
  voice.speak('lore');
  voice.setGuideVoice(true);
  expect(heard()).toEqual([]);
  voice.speak('lore', true);
  expect(heard()).toEqual(['b']);
});
