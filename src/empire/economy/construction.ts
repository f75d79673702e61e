/*
 * Turns right answers into progress on the city's buildings and tells the player about it.
 * `_advanceConstruction` picks the constructions that have a builder, lets `work` change each
 * record in place, then saves, shows one toast and refreshes the map and the strip of progress
 * bars. The strip picks its buildings by the same rule, so after a completion it already shows the
 * next one in line.
 */
import { html, render } from 'lit-html';
import { $ } from '../../shared/element';
import { centerParticles } from '../../shell/ground/hud/effects';
import { showDispatch, showGainToast } from '../../shell/ground/hud/toasts';
import { state } from '../../shell/ground/state/player-state';
import { saveState } from '../../shell/ground/state/save';
import { view } from '../../shell/ground/view';
import { getBuildingData } from '../catalogue/building-data';
import { activeConstructions, getBuilderCount } from './builders';
import type { BuildingItem } from './city-records';

/** Adds work to as many constructions as there are builders; every right answer is one unit. */
export function _advanceConstruction(units: number): void {
  // Fixed before any work is done, so a hut finished in this round brings its builder only at the
  // next call.
  const worked = activeConstructions().slice(0, getBuilderCount());
  if (worked.length === 0) return;
  // Each construction gets the full units; they are not shared out.
  const messages = worked.map(building => work(building, units, Date.now()));
  // None of these was complete when picked, so a complete one was finished just now.
  const isAnyComplete = worked.some(({ status }) => status === 'complete');
  saveState();
  if (isAnyComplete) celebrate();
  if (isAnyComplete) showDispatch(messages.join(' · '), '🏗️');
  else showGainToast(messages.join(' · '), '🔨');
  view.EmpireIso?.refresh(state.empireBuildings);
  renderBuilderProgressHUD();
}

/** Answers what there is to say about it. */
function work(building: BuildingItem, units: number, now: number): string {
  const name = nameOf(building);
  building.progress += units;
  // Units beyond the need are dropped: 5 more on 19 of 20 end at 20, and the other 4 go to no
  // other building.
  if (building.progress < building.totalWork) {
    return `🔨 ${name} ${building.progress}/${building.totalWork}`;
  }
  // Must be read before the status is overwritten below.
  const isUpgrade = building.status === 'upgrading';
  building.progress = building.totalWork;
  building.status = 'complete';
  building.lastCollect = now;
  if (!isUpgrade) return `🏗️ ${name.toUpperCase()} COMPLETE!`;
  building.level = targetLevel(building);
  delete building._upgradingToLevel;
  return `⬆ ${name.toUpperCase()} UPGRADED TO LV ${building.level}!`;
}

const nameOf = ({ id }: BuildingItem): string => getBuildingData(id)?.name ?? id;

/**
 * A record that lacks the field counts as going up by one level.
 */
const targetLevel = ({ level, _upgradingToLevel }: BuildingItem): number =>
  _upgradingToLevel ?? level + 1;

function celebrate(): void {
  view.SoundEngine?.fanfare();
  view.SoundEngine?.sfx('complete');
  view.Haptic?.victory();
  view.LottieEngine?.levelup();
  view.Voice?.play('levelup');
  centerParticles('#10B981', 40);
  centerParticles('#FCD34D', 25);
}

/** Shows on the game screen what the builders work on. */
export function renderBuilderProgressHUD(): void {
  const strip = $('builder-progress-hud');
  if (!strip) return;
  const worked = activeConstructions().slice(0, getBuilderCount());
  strip.hidden = worked.length === 0;
  // Runs for an empty list too, which clears the old bars.
  render(worked.map(progressBar), strip);
}

function progressBar(building: BuildingItem) {
  const { status, progress, level } = building;
  // Keeps a record without any work from dividing by 0.
  const total = building.totalWork || 1;
  const percent = Math.min(100, Math.round((progress / total) * 100));
  const isUpgrade = status === 'upgrading';
  const levels = isUpgrade ? ` Lv${level}→${targetLevel(building)}` : '';
  return html`<p class="builder-task">
    <b>🔨 <span>${isUpgrade ? 'Upgrading' : 'Building'}: </span>${nameOf(building)}${levels}</b>
    ${progress}/${total} (${percent}%)
    <span class="bar"><i style="width:${percent}%"></i></span>
  </p>`;
}
