/*
 * Lays a teaser for the 3D world over the page, made of preview panels and a launch card. The
 * overlay is built with lit-html and kept for later openings as long as it is still in the page;
 * moving between panels then only switches classes and attributes on its elements. Opening hides
 * the banner and takes the focus, and closing gives both back. The module holds the overlay and
 * the entrance timers, so there is one teaser at a time.
 */
import { html, render } from 'lit-html';
import { readStored, writeStored } from '../../../shared/stored';
import { view } from '../../ground/view';
import { PREVIEW_PANELS } from './teaser-panels';

/**
 * The launch card is built after the previews, so its index equals their number.
 */
const LAUNCH_CARD = PREVIEW_PANELS.length;

let overlay: HTMLElement | undefined;
let timers: ReturnType<typeof setTimeout>[] = [];

/** Opens on the launch card; the previews are reached from there. */
function show(): void {
  // The watchdog takes away overlays that stay open too long.
  if (!overlay?.isConnected) overlay = build();
  overlay.classList.add('open');
  goTo(LAUNCH_CARD);
  playEntrance(overlay);
  // The main script keeps track of which layer lies on top.
  view.holdFocus?.(overlay, hide);
  view.SoundEngine?.playClip('audio/empire_open.mp3', 0.55);
  view.API?.hideBanner();
}

function hide(): void {
  if (!overlay) return;
  // Read before the class goes: the banner comes back only if the teaser was open, so a second
  // call to hide does not show it again.
  const wasOpen = overlay.classList.contains('open');
  overlay.classList.remove('open');
  // Parts that are still waiting would otherwise come in on a closed card.
  stopTimers();
  view.releaseFocus?.(overlay);
  if (wasOpen) view.API?.showBanner();
}

/** For developers: go past the teaser. */
function shouldBypass(): boolean {
  // Either is enough: empire=1 in the page's query for one visit, or the stored flag, which lasts.
  return (
    new URLSearchParams(location.search).get('empire') === '1' || readStored('empire_dev') === '1'
  );
}

function build(): HTMLElement {
  const element = document.createElement('div');
  element.id = 'empire-teaser-overlay';
  element.setAttribute('role', 'dialog');
  element.setAttribute('aria-label', 'Coming Soon');
  render(
    html`<button type="button" id="emt-close" class="round" aria-label="Back to your kingdom" @click=${hide}>×</button>
      <button type="button" id="emt-skip" class="tile" @click=${() => goTo(LAUNCH_CARD)}>Skip ▸</button>
      <div class="emt-stage">${PREVIEW_PANELS.map(previewPanel)}${launchCard()}</div>
      <div id="emt-progress" aria-hidden="true">
        ${Array.from({ length: LAUNCH_CARD + 1 }, () => html`<i class="emt-dot"></i>`)}
      </div>`,
    element,
  );
  document.body.append(element);
  return element;
}

/**
 * These pictures belong to the previews and load lazily, as the teaser opens on the launch card,
 * whose skyline has no such delay.
 */
const picture = (name: string, className = '') =>
  html`<img class=${className} src="img/teaser/${name}.webp" alt="" loading="lazy" decoding="async">`;

/**
 * A panel with an upgrade shows the stages of its subject; one without shows the fixed ecosystem
 * pictures. The file names count from 1 and --i from 0, so the first stage has the picture ending
 * in -1 and --i:0.
 */
const previewPanel = ({ title, subtitle, upgrade }: (typeof PREVIEW_PANELS)[number]) => html`
  <figure class="emt-panel ${upgrade ? 'emt-upgrade' : 'emt-ecosystem'}" @click=${() => goTo(LAUNCH_CARD)}>
    ${
      upgrade
        ? html`${picture(`${upgrade.subject}-title`, 'emt-title')}
          <div class="emt-stages">
            ${upgrade.stages.map(
              (label, i) => html`<div class="emt-up-stage" style="--i:${i}">
                ${picture(`${upgrade.subject}-${i + 1}`)}<span>${label}</span>
              </div>`,
            )}
          </div>`
        : html`${picture('ecosystem-title', 'emt-title')}${picture('ecosystem-diagram')}
          ${picture('ecosystem-tower', 'emt-hero')}${picture('ecosystem-buildings')}`
    }
    <figcaption><b>${title}</b><span>${subtitle}</span></figcaption>
  </figure>`;

/**
 * The direct children of this section are the parts that playEntrance raises, in this order. A new
 * child lengthens the entrance by one step.
 */
const launchCard = () => html`
  <section class="emt-panel emt-launch">
    <img class="emt-skyline" src="img/teaser/skyline.webp" alt="">
    <p class="emt-eyebrow">— Empire Phase —</p>
    <h1>Coming Soon</h1>
    <p class="emt-line">The kingdom is rising…</p>
    <div id="emt-countdown"></div>
    <p><b class="badge">✨ FULL 3D</b> Your empire arrives as a real 3D world you can walk through.</p>
    <p class="emt-blurb">Every problem you solve builds it. Every villager you unlock works it. The math kingdom you're already building is just the beginning.</p>
    <div class="emt-buttons">
      <button type="button" id="emt-notify" class="tile gold" @click=${notify}>🔔 Notify me at launch</button>
      <button type="button" id="emt-back" class="tile" @click=${hide}>Back to your kingdom</button>
    </div>
  </section>`;

/**
 * Takes an index from 0 to LAUNCH_CARD. With 3 previews, goTo(3) makes the launch card active,
 * lets panel 2 exit, marks dots 0 to 2 as done and hides Skip, which would lead nowhere new.
 */
function goTo(index: number): void {
  const onLaunch = index === LAUNCH_CARD;
  overlay?.querySelectorAll('.emt-panel').forEach((panel, i) => {
    panel.classList.toggle('active', i === index);
    panel.classList.toggle('exiting', i === index - 1);
  });
  overlay?.querySelectorAll('.emt-dot').forEach((dot, i) => {
    dot.classList.toggle('active', i === index);
    dot.classList.toggle('done', i < index);
  });
  overlay?.querySelector('.emt-stage')?.classList.toggle('on-launch', onLaunch);
  overlay?.querySelector('#emt-skip')?.toggleAttribute('hidden', onLaunch);
}

/** The parts of the launch card rise into place one after the other. */
function playEntrance(teaser: HTMLElement): void {
  // Timers left from an opening just before would bring parts in too early.
  stopTimers();
  const parts = [...teaser.querySelectorAll<HTMLElement>('.emt-launch > *')];
  parts.forEach((part, i) => {
    // The overlay is used again, so the class from the last opening must go for the parts to rise
    // once more.
    part.classList.remove('emt-in');
    // The first part comes after 200 ms, the second after 380 ms, and the last of the eight after
    // 200 + 180 × 7 = 1460 ms.
    timers.push(setTimeout(() => part.classList.add('emt-in'), 200 + 180 * i));
  });
}

function stopTimers(): void {
  timers.forEach(clearTimeout);
  timers = [];
}

function notify(event: Event): void {
  writeStored('empire_notify_signup', '1');
  const button = event.currentTarget as HTMLButtonElement;
  // The overlay outlives its closing, so the button stays used on the next opening, until a new
  // overlay has to be built.
  button.disabled = true;
  button.classList.add('emt-btn-done');
  button.textContent = "✓ We'll let you know";
  view.showDispatch?.('We will let you know when the Empire opens!', '🔔');
}

/** Stands in for the 3D world on a page that has no place for it. */
export const EmpireTeaser = { show, hide, shouldBypass };
