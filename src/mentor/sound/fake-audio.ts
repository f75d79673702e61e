/** Stands in for the browser's clip player in tests, which say how each clip fares. */
export class FakeAudio {
  static played: FakeAudio[] = [];
  /** The clips in the order in which they were started; one player can have several. */
  static clips: string[] = [];
  static get last(): FakeAudio {
    return FakeAudio.played.at(-1) as FakeAudio;
  }

  volume = 1;
  muted = false;
  currentTime = 0;
  paused = true;
  ended = false;
  preload = '';
  onended: (() => void) | null = null;
  onerror: (() => void) | null = null;
  private refuse: (reason: Error) => void = () => {};

  constructor(public src = '') {}

  play(): Promise<void> {
    FakeAudio.played.push(this);
    FakeAudio.clips.push(this.src);
    this.paused = false;
    this.ended = false;
    return new Promise((_, reject) => {
      this.refuse = reject;
    });
  }

  pause(): void {
    this.paused = true;
  }

  finish(): void {
    this.paused = true;
    this.ended = true;
    this.onended?.();
  }

  /** The file is missing: the browser reports it twice, first as an error, then as a refused start. */
  async fail(): Promise<void> {
    const refuse = this.refuse;
    this.onerror?.();
    refuse(Object.assign(new Error('no source'), { name: 'NotSupportedError' }));
    await settled();
  }

  /** The browser wants a tap first. */
  async forbid(): Promise<void> {
    this.refuse(Object.assign(new Error('no gesture'), { name: 'NotAllowedError' }));
    await settled();
  }
}

/** Lets the callbacks of settled promises run, also while timers are stopped. */
export async function settled(): Promise<void> {
  for (let i = 0; i < 5; i++) await Promise.resolve();
}
