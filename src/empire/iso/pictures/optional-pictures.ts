import { fetchPicture } from '../../../shared/file-line';
import { isShipped } from '../../../shared/shipped-pictures';

/**
 * The city is complete without any picture. Whoever supplies one under the name that a
 * painter asks for sees it in place of the drawn art. Mostly there are none. One that the build
 * has found is asked for only once, when the first thing that could show it is drawn.
 */
const pictures = new Map<string, HTMLImageElement | null>();

/** The rest of the game needs the line to the server more. */
const AT_ONCE = 2;
const waiting: string[] = [];
let underWay = 0;

let hasNew = false;
let onArrival = (): void => {};

/** Calls whenever pictures have arrived and no more are on their way. */
export function onNewPictures(call: () => void): void {
  onArrival = call;
}

/** The picture with this address, once it is here. */
export function picture(file: string): HTMLImageElement | undefined {
  const known = pictures.get(file);
  if (known === undefined) {
    pictures.set(file, null);
    if (isShipped(file)) waiting.push(file);
    void askForNext();
  }
  return known ?? undefined;
}

async function askForNext(): Promise<void> {
  const file = underWay < AT_ONCE ? waiting.shift() : undefined;
  if (!file) return;
  underWay++;
  const image = await fetchPicture(file);
  underWay--;
  pictures.set(file, image);
  hasNew ||= image !== null;
  void askForNext();
  if (underWay > 0 || !hasNew) return;
  hasNew = false;
  onArrival();
}
