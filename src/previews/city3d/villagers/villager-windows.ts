/*
 * Draws the two windows for villagers: one to recruit them, one to give them work, send them
 * wandering or dismiss them. Both read the city afresh each time they open and do not redraw
 * themselves afterwards. Every choice closes its window first and then calls into `Villagers`,
 * which changes the list and checks again whether the request still holds.
 */
import { html, nothing } from 'lit-html';
import { type CatalogEntry, catalogEntry } from '../buildings/catalogue';
import type { City, Villager } from '../city';
import { boostOfRole } from '../economy/production';
import { percent, YIELD_ICONS } from '../economy/yields';
import { closeOverlay, draw, openOverlay, row, setText } from '../page/overlays';
import { ROLES, type Role, VILLAGER_TYPES } from './roles';
import { _villagerCap, refundOf, refusalOf } from './staff';
import type { Villagers } from './villagers';

const REFUSAL_MARKS = { full: '🏛', poor: '🔒' };

export function makeRecruitWindow(city: City, villagers: Villagers) {
  const closeRecruit = () => closeOverlay('recruit-overlay');

  function rowOf(role: Role) {
    const { icon, label, cost, boost } = VILLAGER_TYPES[role];
    // This only decides how the row looks and whether it can be chosen. Gold and room may change
    // before the tap, and recruiting asks the same question again. A full hall outweighs a lack of
    // gold, so every row then bears the hall's mark.
    const refusal = refusalOf(city, role);
    const choose = () => {
      closeRecruit();
      villagers.spawnVillager(role);
    };
    return row({
      look: refusal ? 'locked' : 'affordable',
      picture: icon,
      title: label,
      lines: [
        boost ? `+25% ${YIELD_ICONS[boost]} to assigned building` : 'garrison support',
        `cost: ${cost} 💰${refusal === 'full' ? ' · 🏛 Town Hall full' : ''}`,
      ],
      mark: refusal ? REFUSAL_MARKS[refusal] : '→',
      choose: refusal ? undefined : choose,
    });
  }

  function openRecruit(): void {
    const [count, cap] = [city._villagers.length, _villagerCap(city)];
    // With 5 villagers and a cap of 6 this reads "1 free slot"; at zero or below the warning takes
    // its place.
    const free = cap - count;
    const room =
      free > 0
        ? `${free} free slot${free === 1 ? '' : 's'}`
        : html`<span class="warning">no room — upgrade Town Hall</span>`;
    draw(
      'recruit-subtitle',
      html`Population <b>${count} / ${cap}</b> · ${room} · each villager boosts an assigned building +25%`,
    );
    draw('recruit-list', ROLES.map(rowOf));
    openOverlay('recruit-overlay');
  }

  return { openRecruit, closeRecruit };
}

export function makeAssignWindow(city: City, { entries }: Villagers) {
  const closeAssign = () => closeOverlay('assign-overlay');

  /** The list may change while the window is open, so the villager's place in it is looked up at the tap. */
  const order = (villager: Villager, give: (index: number) => void) => () => {
    // A villager who has left the list gives -1. No entry stands at that index, so the actions
    // return without doing anything.
    closeAssign();
    give(city._villagers.indexOf(villager));
  };

  function workplaceRow(
    villager: Villager,
    { key, icon, title, subtitle, preferredVillager }: CatalogEntry,
  ) {
    const isOwn = villager.assignedKey === key;
    // The current workplace outranks a good fit in the row's look, but the line below still names
    // the fit. It has no `choose`, as the villager is already assigned there.
    const fits = preferredVillager === villager.role;
    const boost = percent(boostOfRole(villager.role, key));
    return row({
      look: `affordable ${isOwn ? 'built' : fits ? 'perfect' : ''}`,
      picture: icon,
      title: isOwn ? `${title} (current)` : title,
      lines: [html`${subtitle} · +${boost} boost${fits ? html` ⭐ <b>PERFECT FIT</b>` : nothing}`],
      mark: isOwn ? '✓' : '→',
      choose: isOwn ? undefined : order(villager, index => entries.assignVillager(index, key)),
    });
  }

  function openVillagerAssign(villager: Villager): void {
    // Whoever opens this may hold a villager who has since been dismissed.
    if (!city._villagers.includes(villager)) return;
    const { role, assignedKey } = villager;
    const { icon, label } = VILLAGER_TYPES[role];
    const doing = assignedKey
      ? `working at ${catalogEntry(assignedKey)?.title ?? 'building'}`
      : 'wandering';
    setText('assign-subtitle', `${icon} ${label} — currently ${doing}`);
    // A building without a catalogue entry yields an empty list, which `flatMap` drops, so no row
    // is made for it.
    const workplaces = city._builtBuildings.flatMap(({ key }) => catalogEntry(key) ?? []);
    draw('assign-list', [
      row({
        look: 'affordable',
        picture: '🚶',
        title: 'Send wandering',
        lines: ['Unassign — villager strolls the empire'],
        mark: '→',
        choose: order(villager, entries.unassignVillager),
      }),
      row({
        look: 'dismiss',
        picture: '💀',
        title: 'Dismiss villager',
        lines: [`Recover ${refundOf(role)} 💰 (50% refund)`],
        mark: '✕',
        choose: order(villager, entries.dismissVillager),
      }),
      ...workplaces.map(entry => workplaceRow(villager, entry)),
    ]);
    openOverlay('assign-overlay');
  }

  return { openVillagerAssign, closeAssign };
}
