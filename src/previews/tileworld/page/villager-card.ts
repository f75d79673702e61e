/*
 * Draws the card of one villager with a button for each task. A press passes the villager's id and
 * the task key to the world; the card itself changes when showVillager is called with a newer
 * view.
 */
import { html } from 'lit-html';
import { link } from '../page-link';
import type { VillagerView } from '../rules/villagers';
import { closeButton, openSheet } from './sheets';

/**
 * A role without an entry here falls back to 🧑 on the card.
 */
const ROLE_ICONS = new Map([
  ['explorer', '🧭'],
  ['builder', '👷'],
  ['farmer', '🌾'],
  ['scholar', '📖'],
  ['miner', '⛏\uFE0F'],
  ['merchant', '🪙'],
  ['teacher', '🧑\u200D🏫'],
]);
/**
 * The keys go to assignVillager and are compared with the villager's assignment, so they must
 * match the world's own words. The values are labels and can be changed freely.
 */
const TASKS = { explore: '🧭 Explore', work: '🔨 Work', study: '📚 Study', rest: '💤 Rest' };

const taskButton = ({ id, assignment }: VillagerView, task: string, label: string) => html`
  <button type="button" class="tile ${task === assignment ? 'on' : ''}" data-task=${task}
    aria-pressed=${task === assignment} @click=${() => link.ZQWorld?.assignVillager(id, task)}>${label}</button>`;

export function showVillager(villager: VillagerView | null): void {
  // Null leaves a card that is already open untouched.
  if (!villager) return;
  openSheet(
    'villagercard',
    html`
      <div class="head">
        <span class="niche">${ROLE_ICONS.get(villager.role) ?? '🧑'}</span>
        <div><h2>${villager.name}</h2><small>${villager.roleLabel} · Lv ${villager.level}</small></div>
        ${closeButton('vc-close', 'villagercard')}
      </div>
      <div class="content">
        <p class="speech">“${villager.task || 'idle'}”</p>
        <p class="chips">
          <span class="chip" title="Happiness">😊 ${villager.happiness}</span>
          <span class="chip" title="Stamina">⚡ ${villager.stamina}</span>
          <span class="chip" title="Productivity">📈 x${villager.productivity}</span>
          ${villager.workplace && html`<span class="chip" title="Workplace">🏠 ${villager.workplace}</span>`}
        </p>
        <div class="pair">${Object.entries(TASKS).map(([task, label]) => taskButton(villager, task, label))}</div>
      </div>`,
  );
}
