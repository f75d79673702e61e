/*
 * Answers what the building sheet needs to know and carries out upgrades. Both functions look the
 * building up by uid, and both use upgradeCost, so the price on the button is the price taken.
 * BuildingPage is derived from the returned object, so a field added there reaches the sheet's
 * types by itself.
 */
import { missionsFor } from '../../../missions/building-missions';
import { linesPerMinute } from './adjacency';
import { BUILDINGS } from './catalogue';
import { adjacencyOf, incomeOf } from './economy';
import { footOfBuilding } from './positions';
import { type Amounts, toTenths } from './resources';
import type { Building, World } from './world';

export const _buildingByUid = (world: World, uid: string): Building | undefined =>
  world.placed.find(building => building.uid === uid);

/**
 * Level 1 needs 10 XP, level 2 needs 20.
 */
export const xpNeeded = ({ level }: Building): number => level * 10;

const upgradeCost = ({ level }: Building) => ({ gold: level * 60, wood: level * 8 });

export function getBuildingPage(world: World, uid: string) {
  const building = _buildingByUid(world, uid);
  if (!building) return null;
  const { id, level, xp } = building;
  const perMin: Amounts = {};
  // Income is per second and may name a resource more than once, so the amounts are added up.
  for (const [resource, amount] of incomeOf(world, building)) {
    perMin[resource] = toTenths((perMin[resource] ?? 0) + amount * 60);
  }
  // boostUntil is a point in time. Once it is reached the difference is zero or less and the page
  // reports no boost.
  const boostMs = building.boostUntil - world.now();
  // A building without a mastery record counts as 0 of 0.
  const { correct = 0, attempts = 0 } = world.mastery.buildings[uid] ?? {};
  return {
    uid,
    id,
    name: BUILDINGS[id].name,
    desc: BUILDINGS[id].desc,
    level,
    xp,
    xpNeed: xpNeeded(building),
    perMin,
    adjacency: { lines: linesPerMinute(adjacencyOf(world, building).lines, level) },
    assigned: world.units
      .filter(unit => unit.workplace === uid)
      .map(({ name, role }) => ({ name, role })),
    boost: boostMs > 0 ? { pct: building.boostPct, secs: Math.round(boostMs / 1000) } : null,
    upgrade: upgradeCost(building),
    missions: missionsFor(id).map(({ id, title, topic, context }) => ({
      id,
      title,
      topic,
      context,
    })),
    mastery: { correct, attempts, tier: building.mastered },
  };
}
export type BuildingPage = NonNullable<ReturnType<typeof getBuildingPage>>;

/**
 * An unknown uid gives an error, too little gold or wood gives ok: false with the cost, and
 * success gives the new level.
 */
export function upgradeBuilding(world: World, uid: string) {
  const { res, tell } = world;
  const building = _buildingByUid(world, uid);
  if (!building) return { error: 'no building' };
  // Has to be worked out before the level rises: going from 1 to 2 costs 60 gold and 8 wood, from
  // 2 to 3 already 120 and 16.
  const cost = upgradeCost(building);
  if (res.gold < cost.gold || res.wood < cost.wood) {
    tell.toast(`Need ${cost.gold} gold + ${cost.wood} wood to upgrade`);
    return { ok: false, cost };
  }
  res.gold -= cost.gold;
  res.wood -= cost.wood;
  building.level++;
  tell.sparkle(footOfBuilding(building));
  tell.toast(`⬆\uFE0F ${BUILDINGS[building.id].name} upgraded to level ${building.level}!`);
  tell.resourcesChanged();
  // Comes last so that payment and level are both in place when saving is asked for.
  tell.worthSaving();
  return { ok: true, level: building.level };
}
