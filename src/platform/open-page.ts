import { fetchFile } from '../shared/file-line';
import { isPhoneApp } from './phone-plugin';

/** Every page of the game is called so; a Wi-Fi's login page and a proxy's excuse are not. */
const OWN_TITLE = /<title>Calcarion( [·—] [^<]*)?<\/title>/;

/** What comes sooner needs no word. */
const SLOW_MS = 1500;
const SILENT_MS = 15_000;
/** The second half of a double tap would close the card unread. */
const DOUBLE_TAP_MS = 400;
const LONGEST_ANSWER_MS = 30_000;
const ASK_AGAIN_MS = 3000;

type Words = readonly [title: string, text: string];

const SLOW: Words = ['ONE MOMENT…', 'This takes a little while.'];
const SILENT: Words = [
  'STILL WAITING…',
  'Is the internet on? You can wait, or play on here and try again later.',
];
const FAILED: Words = [
  "WE CAN'T GET THERE NOW",
  'The way there needs the internet. Your game is safe: play on here, and try again later.',
];
const SHUT: Words = ['WAITING FOR THE INTERNET…', 'The game starts again as soon as it is back.'];

const pause = (ms: number) => new Promise<void>(resolve => setTimeout(resolve, ms));

/** Whether a page of the game would open now. A slow line may take its time. */
export async function isPageThere(address: string, signal?: AbortSignal): Promise<boolean> {
  // The phone app brings its pages along, and what another host answers nobody may read.
  if (isPhoneApp() || new URL(address, location.href).origin !== location.origin) return true;
  try {
    const answer = await fetch(address, { cache: 'no-cache', signal });
    return answer.ok && OWN_TITLE.test(await answer.text());
  } catch {
    return false;
  }
}

/** A card over all else. It works on every page, also where most of the scripts have not come. */
function makeCard(...controls: HTMLElement[]) {
  const card = document.createElement('dialog');
  card.id = 'way-card';
  card.setAttribute('aria-labelledby', 'way-title');
  const title = Object.assign(document.createElement('h1'), { id: 'way-title' });
  const text = document.createElement('p');
  card.append(title, text, ...controls);
  const say = (words: Words): void => {
    [title.textContent, text.textContent] = words;
    if (!card.isConnected) document.body.append(card);
    if (!card.open) card.showModal();
  };
  return { card, say };
}

/**
 * Waits with the player for what a tap has asked for. Answers false when it does not come, which the
 * player is told, and when the player would rather play on.
 */
export async function waitWithPlayer(arrival: Promise<boolean>, failed = FAILED): Promise<boolean> {
  const stay = document.createElement('button');
  stay.className = 'tile';
  stay.textContent = 'KEEP PLAYING';
  const { card, say } = makeCard(stay);
  stay.onclick = () => card.close();
  const isLeft = new Promise<'left'>(resolve => {
    card.onclose = () => {
      card.remove();
      resolve('left');
    };
  });

  const words = [setTimeout(say, SLOW_MS, SLOW), setTimeout(say, SILENT_MS, SILENT)];
  const outcome = await Promise.race([arrival, isLeft]);
  for (const timer of words) clearTimeout(timer);
  if (outcome === false) {
    if (!card.open) await pause(DOUBLE_TAP_MS);
    stay.classList.add('gold');
    say(failed);
  } else card.remove();
  return outcome === true;
}

let isOpening = false;

/** The one way to another page of the game: the browser's own error page would be a dead end. */
export async function openPage(
  address: string,
  how: 'assign' | 'replace' = 'assign',
): Promise<void> {
  if (isOpening) return;
  isOpening = true;
  if (await waitWithPlayer(isPageThere(address))) location[how](address);
  isOpening = false;
}

/** For a page that can also be played on as it is. */
export async function reloadIfThere(): Promise<void> {
  if (await isPageThere(location.href)) location.reload();
}

let isStartingAnew = false;

/**
 * Loads this page again, which must not be played on as it is, as soon as it answers, and with it
 * the part that it lacks. It takes long enough that a player reads why, should it come to that again.
 */
export async function startAnew(part?: string): Promise<void> {
  if (isStartingAnew) return;
  isStartingAnew = true;
  const { card, say } = makeCard();
  // Escape closes any such card.
  card.onclose = () => card.showModal();
  const word = setTimeout(say, SLOW_MS, SHUT);
  if (part) await Promise.all([fetchFile(part), pause(ASK_AGAIN_MS)]);
  while (!(await isPageThere(location.href, AbortSignal.timeout(LONGEST_ANSWER_MS)))) {
    await pause(ASK_AGAIN_MS);
  }
  clearTimeout(word);
  location.reload();
}
