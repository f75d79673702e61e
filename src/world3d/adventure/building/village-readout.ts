import { html, render } from 'lit-html';
import { $ } from '../../../shared/element';
import { roomPop } from '../../engine/messages';
import { isShown } from '../../engine/visibility';
import { WORKERS } from '../actors/workers';
import { RES } from '../wallet';
import { placedBuildings } from './kingdom';
import { padIsOpen } from './sleeping-buildings';
import {
  type FoodBalance,
  foodBalance,
  type Spirits,
  stepSpirits,
  villageCount,
} from './village-food';

const STEP_MS = 5000;

const spirits: Spirits = { happiness: 100, leanSteps: 0 };

const panel = () => $('vill-stat')!;

export const villageFigures = () => ({
  happiness: Math.round(spirits.happiness),
  homes: placedBuildings.length,
  folk: villageCount(placedBuildings, WORKERS.length),
});

function readout({ folk, income, upkeep, net }: FoodBalance) {
  const { happiness, homes } = villageFigures();
  const face = spirits.happiness > 75 ? '😊' : spirits.happiness > 45 ? '😐' : '😟';
  const tint = net < 0 ? 'bad' : 'good';
  return html`<h2>🏡 The Village</h2>
    <p>${face} Spirits: <b>${happiness}%</b> · 🧑 Folk: <b>${folk}</b> · 🏠 Homes: <b>${homes}</b></p>
    <p>🌾 Harvest <b>+${income.toFixed(1)}</b> · 🍽 Mouths <b>-${upkeep.toFixed(1)}</b> /min</p>
    <p class=${tint}>${net < 0 ? '⚠️ Losing ' : '🌱 Growing +'}${net.toFixed(1)} food/min</p>
    <p>🪵 ${RES.wood} · 🍓 ${RES.food} · 🪙 ${RES.gold} · 🪨 ${RES.stone}</p>
    <p class=${tint}>${net < 0 ? 'Raise a farm or windmill — feed your folk.' : 'The land provides. Your village thrives.'}</p>`;
}

/** It changes no resource and bars nothing: it is a readout and a warning. */
function econTick(): void {
  const balance = foodBalance(placedBuildings, WORKERS.length);
  // The warning comes again; a child at a sum is left in peace.
  if (stepSpirits(spirits, balance.net) && !padIsOpen()) {
    roomPop('💔 The folk grow hungry — build a 🌾 farm or they will wander off.');
  }
  if (!panel().hidden) render(readout(balance), panel());
}

export function installVillageReadout(): void {
  const chip = $('stat-btn');
  chip?.addEventListener('click', () => {
    chip.setAttribute('aria-expanded', String(!panel().toggleAttribute('hidden')));
    econTick();
  });
  setInterval(() => isShown() && econTick(), STEP_MS);
}
