/*
 * Runs one maths mission at a time, held in world.mission. startMission poses a problem for a
 * placed building, and submitMission checks the answer against it. A wrong answer leaves the
 * mission open for another try. A right one pays resources, boosts the building, gives experience
 * to it and a worker, and closes the mission.
 */
import { findMission } from '../../../missions/building-missions';
import { _buildingByUid, xpNeeded } from './building-page';
import { BUILDINGS } from './catalogue';
import { footOfBuilding } from './positions';
import { roleOf } from './roles';
import { _gainXp } from './villagers';
import type { Building, Tallies, World } from './world';

const SOLVED_PER_TIER = 5;

/** Takes the place of any mission that was left unsolved. */
export function startMission(world: World, uid: string, missionId: string) {
  const building = _buildingByUid(world, uid);
  const def = building && findMission(building.id, missionId);
  // With an unknown building or mission the one already running stays as it is.
  if (!building || !def) return null;
  const problem = def.gen(building.level, world.random);
  world.mission = { building, def, problem, tries: 0 };
  return {
    title: def.title,
    topic: def.topic,
    context: def.context,
    story: problem.story,
    building: BUILDINGS[building.id].name,
    hint: problem.hint,
  };
}

/** Answers how many attempts were right so far. */
function _mastery(tallies: Tallies, key: string, right: boolean): number {
  // A key that was never tried starts from zero, so tallies need no setting up.
  const { correct = 0, attempts = 0 } = tallies[key] ?? {};
  tallies[key] = { correct: correct + Number(right), attempts: attempts + 1 };
  return tallies[key].correct;
}

function gainBuildingXp(world: World, building: Building, xp: number): void {
  building.xp += xp;
  if (building.xp < xpNeeded(building)) return;
  // The price is taken off before the level rises, because xpNeeded is asked about the building as
  // it stands. What is left over is kept: 120 points with 100 needed leaves 20. One call raises at
  // most one level.
  building.xp -= xpNeeded(building);
  building.level++;
  world.tell.sparkle(footOfBuilding(building));
}

/**
 * Prefers a unit that chose this very building, then takes one whose role belongs to this kind.
 * There may be neither.
 */
const workerOf = ({ units }: World, { id, uid }: Building) =>
  units.find(unit => unit.workplace === uid) ??
  units.find(unit => roleOf(unit.role).workplace === id);

export function submitMission(world: World, value: string | number | undefined) {
  const { mission, mastery, tell } = world;
  if (!mission) return { error: 'no active mission' };
  const { building, def, problem } = mission;
  // Typed text is accepted, as "12" becomes 12. A missing value becomes NaN, which equals nothing
  // and counts as a wrong try.
  const right = Number(value) === problem.answer;
  mission.tries++;
  _mastery(mastery.topics, def.mastery, right);
  const solved = _mastery(mastery.buildings, building.uid, right);
  if (!right) return { correct: false, hint: problem.hint, tries: mission.tries };

  const { resKey, boostPct, boostSecs, vXp, bXp } = def;
  // The answer itself is the payment, up to the cap: 144 with a cap of 50 pays 50.
  const amount = Math.min(problem.answer, def.cap);
  world.res[resKey] += amount;
  // A new boost replaces the one still running. They do not add up.
  building.boostPct = boostPct;
  building.boostUntil = world.now() + boostSecs * 1000;
  gainBuildingXp(world, building, bXp);
  const worker = workerOf(world, building);
  if (worker) _gainXp(world, worker, vXp);
  // Counts right answers for this building, this one included, so the 5th, 10th and 15th each add
  // one.
  if (solved % SOLVED_PER_TIER === 0) building.mastered++;
  world.mission = null;
  world._fogDirty = true;
  tell.resourcesChanged();
  tell.worthSaving();
  return {
    correct: true,
    explanation: problem.explain,
    reward: { resKey, amount, boostPct, boostSecs, vXp, bXp },
    level: building.level,
  };
}
