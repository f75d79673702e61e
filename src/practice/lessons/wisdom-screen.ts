import { $ } from '../../shared/element';
import { unbroken } from '../../shared/unbroken';
import { getActiveScreen, showScreen } from '../../shell/ground/screens/show-screen';
import { speakText } from './speak-text';
import { WISDOM_LIBRARY, type WisdomCard } from './wisdom-library';

const READ_AFTER_MS = 600;

/** The next card of each topic that was asked for; every start of the app begins anew. */
export const wisdomIdx: Record<string, number> = {};

/** The topic's next card; every call moves on to the following one. */
export function pickWisdom(topic: string): WisdomCard {
  const cards = WISDOM_LIBRARY[topic] ?? (WISDOM_LIBRARY['multiply'] as readonly WisdomCard[]);
  const next = (wisdomIdx[topic] ?? 0) % cards.length;
  wisdomIdx[topic] = next + 1;
  return cards[next] as WisdomCard;
}

/** Shows the topic's next card on its own screen and reads it aloud. */
export function showWisdom(topic: string): void {
  const { title, tag, body } = pickWisdom(topic);
  for (const [id, text] of [
    ['wisdom-title', title],
    ['wisdom-body', body],
    ['wisdom-tag', tag],
  ] as const) {
    const element = $(id);
    if (element) element.textContent = unbroken(text);
  }
  showScreen('wisdom');
  setTimeout(() => {
    if (getActiveScreen() === 'wisdom') speakText(`${title}. ${body}`);
  }, READ_AFTER_MS);
}
