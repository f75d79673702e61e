/*
 * Checks the building rules on a world made by testWorld, from placing and construction through
 * income and upgrades to missions. Time moves when a test calls pass, so finishing times can be
 * checked exactly. Toasts and saves are collected in arrays, which lets the tests compare what the
 * player is told and what is stored.
 */
import { describe, expect, test } from 'vitest';
import type { TerrainType } from '../map/terrain';
import { testWorld } from '../test-world';
import { BUILDINGS, type BuildingId } from './catalogue';
import { _economyTick } from './economy';
import { placementPreview, tryPlace } from './placement';

/**
 * Corner of a 2×2 plot that covers x 29 to 30 and y 34 to 35.
 */
const OPEN = { x: 29, y: 34 };

describe('placing', () => {
  // Each refusal must give exactly one toast and leave gold and buildings alone. The 39.9 row sits
  // just under the farm's price of 40, so rounding up before the comparison would fail here.
  test.each([
    ['in the fog', { x: 40, y: 2 }, 500, 'Can’t build there'],
    ['on a road', { x: 32, y: 33 }, 500, 'Can’t build there'],
    ['off the map', { x: -3, y: 70 }, 500, 'Can’t build there'],
    ['without the gold', { x: 33, y: 29 }, 39.9, 'Not enough gold'],
    ['nowhere', undefined, 500, 'Move it onto open ground'],
  ])('%s is refused and costs nothing', (_where, at, gold, reason) => {
    const { world, toasts } = testWorld();
    world.res.gold = gold;
    expect(tryPlace(world, BUILDINGS.farm, at)).toBe(false);
    expect([toasts, world.res.gold, world.placed]).toEqual([[reason], gold, []]);
  });

  test('a farm is paid, saved, keeps the hero busy for 12 s and then brings a farmer', () => {
    const { world, api, toasts, saves, pass } = testWorld();
    // 65 less the price of 40 leaves the 25 expected in the save.
    world.res.gold = 65;
    expect(tryPlace(world, BUILDINGS.farm, { x: 33, y: 29 })).toBe(true);
    expect(saves[0].res.gold).toBe(25);
    expect(saves[0].placed).toMatchObject([{ uid: 'farm_0_33x29', built: false, remain: 12_000 }]);
    // The hero is the one builder at this point and is busy, so a second building is refused.
    expect(api.devBuild('cottage')).toBe('no free builder');

    // 11,950 ms is just short of the 12 s build time. The 50 ms below land exactly on the end,
    // which must already count as finished.
    pass(11_950);
    expect(world.units).toMatchObject([{ state: 'working', task: 'building the farm', xp: 0 }]);
    pass(50);
    const [hero, farmer] = world.units;
    // The 2 XP come from completing the job, which also sets the hero free.
    expect([hero.xp, api.getBuilders().free]).toEqual([2, 1]);
    expect(toasts).toEqual([`🎉 Farmer ${farmer.name} has joined your kingdom!`]);
    expect(api.getBuildingPage('farm_0_33x29')?.assigned).toHaveLength(1);
  });

  test('right answers bring builders and buildings, and nobody leaves again', () => {
    const { api, player, toasts } = testWorld({ progress: 20 });
    const after = (progress: number) => {
      player.progress = progress;
      api.refreshBuilders();
      return [api.getBuilders().total, api.getTech().unlocked.market];
    };
    expect([after(29), toasts]).toEqual([[2, false], []]);
    // Going from 2 builders to 5 makes three toasts. Dropping to 0 locks the market again but
    // keeps all five builders.
    expect([30, 60, 9000, 0].map(after)).toEqual([
      [2, true],
      [3, true],
      [5, true],
      [5, false],
    ]);
    expect(toasts).toEqual(Array(3).fill('👷 New builder unlocked!'));
  });
});

describe('earning', () => {
  /** Lays the given ground on the ring round the open plot, and bare earth on the rest of it. */
  function withRing(ground: TerrainType[]) {
    const made = testWorld();
    // The centre of the plot lies half a tile from OPEN on both axes. Tiles whose larger distance
    // from it is 1.5 form the ring of 12, corners included.
    const ring = made.world.grid.tiles.filter(
      ({ x, y }) => Math.max(Math.abs(x - OPEN.x - 0.5), Math.abs(y - OPEN.y - 0.5)) === 1.5,
    );
    // The ground is dealt out in the order of the tiles. Dirt fills the rest because no adjacency
    // rule names it.
    for (const [i, { x, y }] of ring.entries())
      made.world.grid.setTerrain(x, y, ground[i] ?? 'dirt');
    return made;
  }

  // Figures are count × per × 60, as in 2 × 0.6 × 60 = 72 for the farm's water. Mountains serve
  // two rules of the mine: two of them give gold, and together with the stone they make three for
  // tools. A path means nothing to a school, so its list is empty.
  test.each<[BuildingId, TerrainType[], string[]]>([
    ['farm', ['river', 'water', 'meadow'], ['2 riverside irrigation 72', '1 rich meadow 24']],
    ['mine', ['mountain', 'mountain', 'stone'], ['2 gold veins 60', '3 rich rock 72']],
    ['cottage', Array(12).fill('grass'), ['12 green surroundings 144']],
    ['school', ['path'], []],
  ])('a %s among %j is promised %j', (id, ground, lines) => {
    const preview = placementPreview(withRing(ground).world, BUILDINGS[id], OPEN);
    expect(preview.lines.map(line => `${line.count} ${line.label} ${line.perMin}`)).toEqual(lines);
  });

  test('a neighbour counts once, and a boost raises the yield but not the bonus', () => {
    const { world, api, stand, pass } = withRing([]);
    const market = Object.assign(stand('market', OPEN.x, OPEN.y), {
      level: 2,
      boostPct: 50,
      boostUntil: 100,
    });
    // Touches the market's ring with two tiles, yet has to count as one neighbour.
    stand('cottage', OPEN.x + 2, OPEN.y);
    _economyTick(world);
    expect(world.res.gold).toBe(505.9); // 1.6 × 2 × 1.5 + 0.4 × 2, and the cottage's 0.3
    // (4.8 + 0.8) × 60 = 336. After the boost it is (3.2 + 0.8) × 60 = 240.
    expect(api.getBuildingPage(market.uid)?.perMin).toEqual({ gold: 336 });
    // Reaches boostUntil exactly, the first moment at which the boost is over.
    pass(100);
    expect(api.getBuildingPage(market.uid)).toMatchObject({ perMin: { gold: 240 }, boost: null });
  });

  test('knowledge never falls below the right answers', () => {
    const { world } = testWorld({ progress: 300 });
    // Nothing has been built, so the 300 comes from the right answers and not from income.
    _economyTick(world);
    expect(world.res.knowledge).toBe(300);
  });

  test('an upgrade takes gold and wood, or says what it needs', () => {
    const { world, api, stand, toasts } = testWorld();
    const { uid } = stand('farm', OPEN.x, OPEN.y);
    // The first two cost 60 + 120 gold and 8 + 16 wood. The third fails for wood alone, with 6
    // left of the 24 it needs.
    const results = [1, 2, 3].map(() => api.upgradeBuilding(uid).ok);
    expect([results, world.res.gold, world.res.wood]).toEqual([[true, true, false], 320, 6]);
    expect(toasts.at(-1)).toBe('Need 180 gold + 24 wood to upgrade');
  });
});

describe('missions', () => {
  test('a miss keeps the problem, and the right answer pays once, up to the cap', () => {
    const { world, api, stand, saves } = testWorld();
    // Level 1 needs 10 XP, so starting at 8 lets one reward reach level 2 with 2 XP left over.
    const farm = Object.assign(stand('farm', OPEN.x, OPEN.y), { xp: 8 });
    api.startMission(farm.uid, 'farm_harvest');
    // Fixes the answer, so the test does not depend on the problem that was drawn.
    world.mission!.problem.answer = 120;
    // A refused start must leave the running problem in place, as 120 is still accepted below.
    expect(api.startMission(farm.uid, 'sch_times')).toBeNull();
    // Text that is no number and an empty answer both count as tries, while spaces and a trailing
    // .0 do not spoil a right one.
    expect(['120a', ''].map(text => api.submitMission(text).tries)).toEqual([1, 2]);
    expect(api.submitMission(' 120.0 ')).toMatchObject({ reward: { amount: 90 }, level: 2 });
    expect(api.submitMission(120)).toEqual({ error: 'no active mission' });
    expect(saves.map(save => save.res.food)).toEqual([110]);
    expect(api.getBuildingPage(farm.uid)).toMatchObject({
      xp: 2,
      boost: { pct: 4, secs: 300 },
      mastery: { correct: 1, attempts: 3, tier: 0 },
    });
  });

  test('every fifth one raises the tier, and the worker learns along', () => {
    const { world, api } = testWorld();
    api.devBuild('school');
    api.devCompleteBuilds();
    const { uid } = world.placed[0];
    const tiers = Array.from({ length: 10 }, () => {
      api.startMission(uid, 'sch_basics');
      api.devSolveMission();
      return api.getBuildingPage(uid)?.mastery.tier;
    });
    // One digit per solved mission: tier 1 starts with the fifth, tier 2 with the tenth.
    expect(tiers.join('')).toBe('0000111112');
    expect(api.getVillagers()[1]).toMatchObject({ role: 'scholar', level: 5, productivity: 4.5 });
  });
});
