/*
 * Draws the buttons for choosing a mentor, in a container handed in or in a dialog of its own. A
 * tap stores the choice at once through select and draws the same grid again, so that the mark
 * moves. The dialog's button only closes it and reports whoever is chosen by then. All grids share
 * the time of the last tap.
 */
import { html, render } from 'lit-html';
import { $ } from '../../shared/element';
import { view } from '../../shell/ground/view';
import { getSelected, select } from './mentor-choice';
import { mentorPortrait } from './mentor-portrait';
import { MENTORS, type MentorRecord } from './mentor-table';

/** One tap can arrive twice, as a touch and as a click. */
const TAP_PAUSE_MS = 500;

/**
 * Minus infinity lets the first tap through, however soon after the page's start it comes.
 */
let lastTapAt = Number.NEGATIVE_INFINITY;

export function renderSelector(container: HTMLElement | null | undefined): void {
  if (!container) return;
  // A grid that is there already is drawn into again, so its buttons stay the same elements and a
  // tapped one keeps the focus.
  let grid = container.querySelector<HTMLElement>('.mentor-grid');
  if (!grid) {
    grid = document.createElement('div');
    grid.className = 'mentor-grid';
    container.replaceChildren(grid);
  }
  const mentors = Object.values(MENTORS);
  grid.style.setProperty('--columns', mentors.length > 2 ? '3' : '2');
  render(
    mentors.map(mentor => mentorButton(mentor, container)),
    grid,
  );
}

function mentorButton(mentor: MentorRecord, container: HTMLElement) {
  // Comparing the objects is enough, as getSelected returns a record of MENTORS itself and not a
  // copy.
  const chosen = mentor === getSelected();
  return html`
    <button class="mentor-pick ${chosen ? 'active' : ''}" aria-pressed=${chosen}
      data-mentor-id=${mentor.id} style="--c:${mentor.border};--bg:${mentor.bg}"
      @click=${() => _mentorTap(mentor.id, container)}>
      <span class="niche">${mentorPortrait(mentor)}</span>
      <i>${mentor.emoji}</i>
      <b>${mentor.name.toUpperCase()}</b>
      <small>${mentor.title}</small>
      <em>${chosen ? '✓ SELECTED' : 'TAP TO PICK'}</em>
    </button>`;
}

function _mentorTap(id: string, container: HTMLElement): void {
  const now = performance.now();
  // An ignored tap leaves lastTapAt as it was: after a tap at 1000 ms, one at 1300 is dropped and
  // one at 1500 counts.
  if (now - lastTapAt < TAP_PAUSE_MS) return;
  lastTapAt = now;
  view.Haptic?.correct();
  select(id);
  renderSelector(container);
  $('mentor-intro-ok')?.classList.add('gold');
  renameInSettings();
}

/** The open settings sheet names the mentor in a heading. It keeps hold of the text there, so only the words change. */
function renameInSettings(): void {
  const { name, emoji } = getSelected();
  for (const title of $('settings-overlay')?.querySelectorAll('.stat-section-title') ?? []) {
    for (const node of title.childNodes) {
      // The new text contains the searched words again, so the next choice still finds this node.
      if (!(node instanceof Text) || !node.data.includes('YOUR MENTOR')) continue;
      node.data = `🧙 YOUR MENTOR — ${name.toUpperCase()} ${emoji}`;
      return;
    }
  }
}

/** The first choice of a mentor. The callback hears of it only when the player confirms. */
export function showIntro(onConfirm?: (id: string) => void): void {
  // A dialog left open would put the same ids on the page twice.
  $('mentor-intro-modal')?.remove();
  const modal = document.createElement('div');
  modal.id = 'mentor-intro-modal';
  modal.role = 'dialog';
  modal.ariaModal = 'true';
  modal.setAttribute('aria-labelledby', 'mentor-intro-title');
  const close = () => {
    view.releaseFocus?.(modal);
    modal.remove();
  };
  // Who taps no mentor confirms the one that was marked from the start.
  const confirm = () => {
    close();
    onConfirm?.(getSelected().id);
  };
  render(
    html`
      <div class="dialog mentor-intro">
        <h1 id="mentor-intro-title">CHOOSE YOUR GUIDE</h1>
        <p>You can switch any time from Settings.</p>
        <div id="mentor-intro-grid"></div>
        <button id="mentor-intro-ok" class="tile big" @click=${confirm}>LET'S GO</button>
      </div>`,
    modal,
  );
  document.body.append(modal);
  // Has to follow the append: the grid is looked up by its id, and without a container
  // renderSelector draws nothing.
  renderSelector($('mentor-intro-grid'));
  // The main script keeps track of which layer lies on top.
  view.holdFocus?.(modal, close);
  modal.querySelector<HTMLElement>('.mentor-pick.active')?.focus();
}
