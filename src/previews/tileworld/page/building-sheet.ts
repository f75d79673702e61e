/*
 * Draws the detail sheet of one building from the page object the world returns for its uid.
 * showBuilding fetches a new page each time it runs, so an upgrade or a finished mission becomes
 * visible by calling it again with the same uid. The functions above it each take the page and
 * return one section of the template.
 */
import { html } from 'lit-html';
import { link } from '../page-link';
import { buildingPicture } from '../pictures';
import type { BuildingPage } from '../rules/building-page';
import { amountsIn } from '../rules/resources';
import { isOpen } from './controls';
import { showMission } from './mission-dialog';
import { iconOf } from './resource-bar';
import { closeButton, openSheet } from './sheets';

/**
 * A building without income has no entries in perMin and gets the fallback chip instead. boost is
 * null while none is running, and lit-html draws null as nothing.
 */
const production = ({ perMin, boost }: BuildingPage) => html`
  <p class="chips">
    ${amountsIn(perMin).map(([res, amount]) => html`<span class="chip">${iconOf(res)} ${amount}/min</span>`)}
    ${amountsIn(perMin).length === 0 ? html`<span class="chip">Heart of the empire</span>` : ''}
    ${boost && html`<span class="chip boost">⚡ +${boost.pct}% (${boost.secs}s)</span>`}
  </p>`;

const workers = ({ assigned }: BuildingPage) =>
  assigned.length > 0
    ? `👷 ${assigned.map(({ name, role }) => `${name} (${role})`).join(', ')}`
    : 'No villagers assigned yet — they wander in to help.';

/**
 * Before the first attempt the divisor is 1 instead of 0, so the bar gets 0% and not NaN. With 3
 * correct out of 4 attempts it stands at 75%.
 */
function mastery({ mastery: { correct, attempts, tier } }: BuildingPage) {
  const percent = Math.min(100, Math.round((100 * correct) / Math.max(1, attempts)));
  return html`
    <p class="mastery">
      <span>🎓 Mastery: ${correct} solved${tier > 0 ? ` · Tier ${tier}` : ''}</span>
      <span class="bar"><i style="width: ${percent}%"></i></span>
    </p>`;
}

function missionCards({ uid, missions }: BuildingPage) {
  if (missions.length === 0) return 'No missions for this building yet.';
  // Runs when the mission dialog closes. The check matters because showBuilding would open the
  // sheet again if it had been closed meanwhile.
  const redraw = () => isOpen('buildingpage') && showBuilding(uid);
  return missions.map(
    ({ id, title, topic, context }) => html`
      <button type="button" class="tile mission" data-id=${id} @click=${() => showMission(uid, id, redraw)}>
        <b>${title}</b><span class="badge">${topic}</span><small>${context}</small>
      </button>`,
  );
}

function upgrade(uid: string): void {
  // A refused upgrade has no true `ok`, so the sheet stays as it is.
  if (link.ZQWorld?.upgradeBuilding(uid).ok) showBuilding(uid);
}

export function showBuilding(uid: string): void {
  const page = link.ZQWorld?.getBuildingPage(uid);
  if (!page) return;
  const { gold, wood } = page.upgrade;
  openSheet(
    'buildingpage',
    html`
      <div class="head">
        <span class="niche"><img src=${buildingPicture(page.id)} alt=""></span>
        <div><h2>${page.name}</h2><small>Level ${page.level}  ·  XP ${page.xp}/${page.xpNeed}</small></div>
        ${closeButton('bp2-close', 'buildingpage')}
      </div>
      <div class="content">
        ${production(page)}
        <p>${workers(page)}</p>
        ${mastery(page)}
        <h3>⚔ WORK & STUDY MISSIONS</h3>
        <div class="pair">${missionCards(page)}</div>
        <button type="button" class="tile leaf" id="bp2-upgrade" @click=${() => upgrade(uid)}>⬆ Upgrade (${gold} 🪙 + ${wood} 🪵)</button>
      </div>`,
  );
}
