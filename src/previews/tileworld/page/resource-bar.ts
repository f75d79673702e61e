/*
 * Draws the top bar with the six resources and the builder count. Both entry points store what
 * they are given and then redraw the whole bar, so news about builders keeps the last known
 * amounts and the other way round.
 */
import { html, render } from 'lit-html';
import { type Amounts, type Resource, START_RESOURCES } from '../rules/resources';
import { part } from './controls';

/**
 * The order here is the order of the chips in the bar.
 */
const CHIPS: { res: Resource; icon: string; tip: string }[] = [
  { res: 'gold', icon: '🪙', tip: 'Gold' },
  { res: 'food', icon: '🥖', tip: 'Food' },
  { res: 'wood', icon: '🪵', tip: 'Wood / materials' },
  { res: 'stone', icon: '🪨', tip: 'Stone' },
  { res: 'tools', icon: '🔧', tip: 'Tools / production' },
  { res: 'knowledge', icon: '📚', tip: 'Knowledge' },
];

/** The page's copy of what the world last reported. */
export const shown = { ...START_RESOURCES };
let builders = '1/1';

export const iconOf = (res: Resource): string => CHIPS.find(chip => chip.res === res)?.icon ?? '';

const chip = (name: string, icon: string, tip: string, value: number | string) =>
  html`<li title=${tip}><span role="img" aria-label=${tip}>${icon}</span><b id="r-${name}">${value}</b></li>`;

/**
 * Resources not named keep their last amount. Rounding down happens for display alone: 39.9 gold
 * shows as 39, which does not suggest that a price of 40 can be paid.
 */
export function showResources(amounts: Amounts = {}): void {
  Object.assign(shown, amounts);
  const chips = CHIPS.map(({ res, icon, tip }) => chip(res, icon, tip, Math.floor(shown[res])));
  render([...chips, chip('builders', '👷', 'Free / total builders', builders)], part('topbar'));
}

export function showBuilders(free: number, total: number): void {
  builders = `${free}/${total}`;
  showResources();
}
