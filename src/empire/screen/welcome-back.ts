/*
 * Compares the city's gold and project index with those noted at the last call, then notes the
 * present ones. When the city is being opened and enough has changed, a delayed message tells of
 * the gain and suggests a building within reach. The message is put together before the delay, so
 * later changes do not alter it.
 */
import { coinText } from '../../shell/ground/hud/coin-text';
import { showDispatch } from '../../shell/ground/hud/toasts';
import { projectName } from '../../shell/ground/standing/projects';
import { state } from '../../shell/ground/state/player-state';
import { saveOwnChange } from '../../shell/ground/state/save';
import { view } from '../../shell/ground/view';
import { EMPIRE_BUILDINGS } from '../catalogue/town-hall';
import { _getTownHallLevel, getBuildingCount } from '../economy/builders';

/** Less is not worth a word. */
const LEAST_COINS = 25;
const COINS_TO_CELEBRATE = 100;
const DELAY_MS = 700;
const CELEBRATION_MS = 2800;

/**
 * Remembers how rich the city is, and greets the player who has just come back to it
 * with what has happened since.
 */
export function _empireWelcomeBack(isOpening = true): void {
  const projects = state.projectIndex || 0;
  // Both differences must be taken before the notes are overwritten below. With no earlier note
  // they are zero. A noted 200 and a present 260 give 60: enough for a greeting, too little to
  // celebrate unless a project was finished. Spending can make the figure negative.
  const earned = state.money - (state.lastEmpireGold ?? state.money);
  const finished = projects - (state.lastEmpireProjectIndex ?? projects);
  state.lastEmpireGold = state.money;
  state.lastEmpireProjectIndex = projects;
  saveOwnChange();
  if (!isOpening || (earned < LEAST_COINS && finished <= 0)) return;

  const message = greeting(earned, finished);
  setTimeout(() => {
    showDispatch(message, finished > 0 ? '🏛' : '👑');
    if (earned >= COINS_TO_CELEBRATE || finished > 0) view.EmpireIso?.celebrate(CELEBRATION_MS);
  }, DELAY_MS);
}

function greeting(earned: number, finished: number): string {
  // The index counts finished projects, so the latest one sits just before it. If several were
  // finished, only that one is named.
  const project = projectName(state.projectIndex - 1).toUpperCase();
  const news = finished > 0 ? `Your villagers finished the ${project}! ` : 'Welcome back! ';
  const income = earned > 0 ? `+${coinText(earned)} earned. ` : '';
  return news + income + advice(earned);
}

function advice(earned: number): string {
  const building = dearestInReach();
  if (building) return `Enough to build a ${building.name}!`;
  return earned > 0 ? 'Keep solving to unlock more!' : '';
}

/** Free buildings need no saving up, so they are never the advice. */
function dearestInReach(): { name: string; cost: number } | undefined {
  // Affordability goes by the whole purse, not by what was just earned. With 300 coins and costs
  // of 100, 250 and 400, the one for 250 wins; of equal costs the earlier row stays.
  return EMPIRE_BUILDINGS.filter(
    ({ id, cost, multi, thLevel }) =>
      id !== 'townhall' &&
      cost > 0 &&
      cost <= state.money &&
      thLevel <= _getTownHallLevel() &&
      (multi || getBuildingCount(id) === 0),
  ).reduce<{ name: string; cost: number } | undefined>(
    (best, row) => (best && best.cost >= row.cost ? best : row),
    undefined,
  );
}
