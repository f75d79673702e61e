import { html, render, type TemplateResult } from 'lit-html';
import { view } from '../../shell/ground/view';
import { ACCENT, type Category } from '../cabinets';
import { walkButtons } from './controls';
import { type Ending, header, overCard } from './pieces';
import { type ArcadeProblem, genProblem } from './problems';
import { isEasy } from './scores';
import { nextSession, openScreen, type Session } from './session';

/** A child who is still hammering on the game gets to see the result before a tap takes it away. */
const CARD_DEAF_MS = 500;

/** What every game stands on: its page under the awning, its questions and its end. */
export interface Stall extends Session {
  page: HTMLElement;
  category: Category;
  accent: string;
  easy: boolean;
  ask(level: number): ArcadeProblem;
  /** `tally` stands on the right of the awning. */
  draw(tally: string, game: TemplateResult, foot: string): void;
  /** An element that the game has drawn. */
  part(selector: string): HTMLElement;
  /** Ends the session, so that nothing of the game runs on, and shows the result. */
  finish(ending: Ending): void;
}

export type StartGame = (category: Category, label: string) => void;

/** `id` chooses the scenery, `suffix` ends the title. */
export function defineGame(id: string, suffix: string, play: (stall: Stall) => void): StartGame {
  return function start(category, label) {
    const session = openScreen();
    if (!session) return;
    const page = freshPage(session.host, 'arc-game', category);
    page.dataset.game = id;
    const easy = isEasy();
    const draw: Stall['draw'] = (tally, game, foot) =>
      render(html`${header(label, suffix, tally)}${game}<p class="arc-foot">${foot}</p>`, page);

    play({
      ...session,
      page,
      category,
      accent: ACCENT[category],
      easy,
      ask: level => genProblem(category, level, easy, Math.random),
      draw,
      part: selector => page.querySelector(selector) as HTMLElement,
      finish(ending) {
        if (session.alive()) showResult(session.host, page, ending, () => start(category, label));
      },
    });
    view.ArcadeFX?.mount(page);
    page.querySelector('h1')?.focus();
  };
}

export function freshPage(host: HTMLElement, className: string, category: Category): HTMLElement {
  const page = Object.assign(document.createElement('div'), { className });
  page.style.setProperty('--c', ACCENT[category]);
  host.replaceChildren(page);
  return page;
}

function showResult(host: HTMLElement, page: HTMLElement, ending: Ending, again: () => void): void {
  const session = nextSession(host);
  for (const child of page.children) child.setAttribute('inert', '');

  const card = page.appendChild(document.createElement('div'));
  card.className = 'arc-over landing';
  card.tabIndex = -1;
  card.setAttribute('role', 'dialog');
  card.setAttribute('aria-labelledby', 'arc-over-title');
  card.setAttribute('aria-describedby', 'arc-over-result');
  render(overCard(ending, again), card);
  card.focus({ preventScroll: true });
  session.addTimer(CARD_DEAF_MS, () => {
    card.classList.remove('landing');
    card.querySelector('button')?.focus({ preventScroll: true });
    walkButtons(session, '.arc-over button', 1);
  });
}
