/*
 * Shows the icon candidates as cards on a background that can be switched. The candidate list, the
 * chosen background and the set of lost pictures are shared state, and the cards are drawn anew
 * from it after a change. The page starts with a loading message, which gives way to the cards, or
 * to another message when the list is empty or cannot be read.
 */
import { html, nothing, render } from 'lit-html';
import { messageOf, part, switchOf } from '../page';
import {
  CANDIDATE_FOLDER,
  type Candidate,
  installCommand,
  MAKE_COMMAND,
  readCandidates,
} from './candidates';

const CELL_CLASSES = { Checker: '', Dark: 'cell-dark', Light: 'cell-light' };
type Background = keyof typeof CELL_CLASSES;
const BACKGROUNDS = Object.keys(CELL_CLASSES) as Background[];

/**
 * Taken once per visit: a new time at each drawing would change the addresses and load all the
 * pictures again.
 */
const openedAt = Date.now();
/**
 * Holds the candidate objects themselves, not their ids, so a lookup works only with the same
 * objects that were drawn.
 */
const missing = new Set<Candidate>();
let candidates: Candidate[] = [];
let background: Background = 'Checker';

function picture(candidate: Candidate) {
  const { ok, file, label, error } = candidate;
  // An entry that is marked ok but names no file counts as failed too.
  if (!ok || !file) return error ? `Generation failed\n\n${error}` : 'Generation failed';
  if (missing.has(candidate)) return 'Image file missing';
  const lost = () => {
    missing.add(candidate);
    drawCards();
  };
  return html`<img src="${CANDIDATE_FOLDER}${file}?t=${openedAt}" alt=${label} @error=${lost}>`;
}

function card(candidate: Candidate) {
  const { id, ok, label, api, model, description, error } = candidate;
  return html`
    <article class="panel" data-id=${id}>
      <div class="cell checker ${CELL_CLASSES[background]}">${picture(candidate)}</div>
      <h2>${label}</h2>
      <span class="badge" data-api=${api}>${api.toUpperCase()}</span>
      ${model ? html`<small class="mono">${model}</small>` : nothing}
      ${description ? html`<p>${description}</p>` : nothing}
      ${error && !ok ? html`<p class="fault">${error}</p>` : nothing}
      ${ok ? html`<code>$ ${installCommand(candidate)}</code>` : nothing}
    </article>`;
}

const drawCards = () => render(candidates.map(card), part('grid'));
const drawSwitch = () => render(switchOf(BACKGROUNDS, background, choose), part('backgrounds'));
const drawMessage = (text: string, look = '') =>
  render(html`<p class=${look}>${text}</p>`, part('grid'));

function choose(chosen: Background): void {
  // Without candidates the grid holds a message, and drawing an empty list would wipe it out.
  if (candidates.length === 0) return;
  background = chosen;
  drawSwitch();
  drawCards();
}

function show(found: Candidate[]): void {
  candidates = found;
  if (found.length === 0) {
    drawMessage(`No options yet. Run "${MAKE_COMMAND}" in the project's root folder.`);
    return;
  }
  // The set names each maker once, in the order of first appearance.
  const makers = [...new Set(found.map(({ api }) => api))].join(', ');
  part('makers').textContent = `Candidates: ${found.length}, from the art kit (${makers}).`;
  drawCards();
}

drawSwitch();
drawMessage('Loading…');
readCandidates().then(show, error => drawMessage(messageOf(error), 'fault'));
