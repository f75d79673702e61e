import { isPage } from './is-page';

/**
 * The way to every file that a view needs after its first screen. A bad line delays a file and never
 * loses it: it is asked for until it comes, and whoever waits for it need not know.
 */

/** Between two tries, while nothing comes. */
const PAUSES_MS = [1000, 2000, 4000, 8000, 15_000];
/**
 * When no part of any file has come between this many looks, the line is dead, though nobody has cut
 * it. Time alone would not tell: a busy page hears nothing while it works, nor a phone that sleeps.
 */
const SILENT_LOOKS = 5;
const LOOK_EVERY_MS = 3000;

export interface Means {
  fetch(address: string, settings: RequestInit): Promise<Response>;
  /** Answers how to call it off. */
  after(delayMs: number, action: () => void): () => void;
  /** Tells when the browser is online again. Outside a page nobody does. */
  page: Partial<Pick<EventTarget, 'addEventListener'>>;
}

/** `onDelay` hears once that the file does not come at the first try. */
export interface FileSettings extends RequestInit {
  onDelay?: () => void;
}

export function makeFileLine({ fetch, after, page }: Means) {
  /** Those whose last try has failed, in the order in which they go again. */
  const waiting: (() => void)[] = [];
  let scouts = 0;
  let callOffScout = () => {};
  let isResting = false;
  let partsHeard = 0;

  /** Only one of all who wait tries the line, so that a dead one does not keep the page busy. */
  function planScout(): void {
    callOffScout();
    if (isResting || waiting.length === 0) return;
    callOffScout = after(PAUSES_MS[scouts] ?? PAUSES_MS.at(-1)!, () => {
      scouts++;
      waiting.shift()?.();
      planScout();
    });
  }

  function askForAll(): void {
    if (isResting) return;
    callOffScout();
    for (const askAgain of waiting.splice(0)) askAgain();
  }

  /** Tries until `ask` does not throw. */
  async function insist<Answer>(
    ask: (isAgain: boolean) => Promise<Answer>,
    onDelay?: () => void,
  ): Promise<Answer> {
    for (let isAgain = false; ; isAgain = true) {
      try {
        const answer = await ask(isAgain);
        if (isAgain) askForAll();
        return answer;
      } catch {
        // The browser has written down why. Nobody can do more about it than to wait.
        if (!isAgain) {
          scouts = 0;
          onDelay?.();
        }
        page.addEventListener?.('online', askForAll);
        await new Promise<void>(askAgain => {
          waiting.push(askAgain);
          planScout();
        });
      }
    }
  }

  /** Ends a request as soon as the whole line is silent. Answers how to stop watching. */
  function watchSilence(request: AbortController): () => void {
    let silentLooks = 0;
    let partsBefore = partsHeard;
    const look = () => {
      silentLooks = partsHeard === partsBefore ? silentLooks + 1 : 0;
      partsBefore = partsHeard;
      if (silentLooks < SILENT_LOOKS) stop = after(LOOK_EVERY_MS, look);
      else request.abort();
    };
    let stop = after(LOOK_EVERY_MS, look);
    return () => stop();
  }

  async function read({ body, headers }: Response): Promise<Blob> {
    const parts: BlobPart[] = [];
    const reader = body?.getReader();
    for (let part = await reader?.read(); part?.value; part = await reader?.read()) {
      partsHeard++;
      parts.push(part.value);
    }
    return new Blob(parts, { type: headers.get('Content-Type') ?? '' });
  }

  /** Answers null where the server has no such file; that alone is not asked again. */
  const fetchFile = (
    address: string,
    { onDelay, ...settings }: FileSettings = {},
  ): Promise<Blob | null> =>
    insist(async isAgain => {
      const request = new AbortController();
      const stopWatching = watchSilence(request);
      try {
        const answer = await fetch(address, {
          ...settings,
          signal: request.signal,
          // What came in its place the first time may lie in the browser's cache.
          ...(isAgain && { cache: 'reload' }),
        });
        if (isPage(answer.headers.get('Content-Type'))) throw new Error('a page in its place');
        if (answer.status === 404) return null;
        if (!answer.ok) throw new Error(`status ${answer.status}`);
        return await read(answer);
      } finally {
        stopWatching();
      }
    }, onDelay);

  return {
    fetchFile,
    insist,
    /** A view that is put away asks for nothing more. */
    restFiles(): void {
      isResting = true;
      callOffScout();
    },
    /** What a view still lacks is asked for at once when it shows again. */
    resumeFiles(): void {
      isResting = false;
      askForAll();
    },
  };
}

export const { fetchFile, insist, restFiles, resumeFiles } = makeFileLine({
  fetch: (address, settings) => fetch(address, settings),
  after(delayMs, action) {
    const timer = setTimeout(action, delayMs);
    return () => clearTimeout(timer);
  },
  page: globalThis,
});

/** What a file of data holds; null where there is none, or a broken one. */
export async function fetchJson(address: string, settings?: FileSettings): Promise<unknown> {
  const file = await fetchFile(address, settings);
  try {
    return file && JSON.parse(await file.text());
  } catch {
    return null;
  }
}

/** A picture that is ready to be drawn; null where there is none, or a broken one. */
export async function fetchPicture(
  address: string,
  settings?: FileSettings,
): Promise<HTMLImageElement | null> {
  const file = await fetchFile(address, settings);
  if (!file) return null;
  const image = new Image();
  image.src = URL.createObjectURL(file);
  try {
    await image.decode();
    return image;
  } catch {
    return null;
  } finally {
    URL.revokeObjectURL(image.src);
  }
}
