import { expect, test } from 'vitest';
import { VILLAGE } from '../map/zones';
import { testWorld } from '../test-world';
import { _updateVillagers } from './daily-life';
import { _economyTick } from './economy';
import { _spawnVillager } from './villagers';

test.each([
  [{}, { name: 'Hero', heroAvatarId: 'peasant', stage: 1 }],
  [
    { progress: 160, female: true, name: 'Mira' },
    { name: 'Mira', heroAvatarId: 'knight_f', stage: 3 },
  ],
])('the player %j begins as %j, and sees the clearing', (player, hero) => {
  const { api } = testWorld(player);
  expect(api.getVillagers()[0]).toMatchObject(hero);
  expect(api.getDiscovery()).toEqual({ hidden: 4096 - 149, total: 4096, discoveredPct: 4 });
});

test('a newcomer pauses first, and a long frame carries nobody farther than 50 ms would', () => {
  const { world, api } = testWorld();
  const [hero] = world.units;
  _updateVillagers(world, 200);
  expect([hero.gx, hero.gy]).toEqual([32, 33]);
  api.assignVillager(hero.id, 'explore');
  _updateVillagers(world, 200);
  expect(Math.hypot(hero.gx - 32, hero.gy - 33)).toBeCloseTo(1.7 * 0.05);
});

test('a farmer looks for work, earns food even at school, and does one stint', () => {
  const { world, api, stand, pass, until } = testWorld();
  const farmer = _spawnVillager(world, 'farmer', VILLAGE);
  expect(farmer.task).toBe('looking for work');
  stand('school', 33, 29);
  expect(api.assignVillager(farmer.id, 'study')).toMatchObject({ workplace: 'Schoolhouse' });
  until(() => farmer.task === 'studying at the schoolhouse');
  _economyTick(world);
  pass(30_000);
  _economyTick(world);
  expect([world.res.food, farmer.xp]).toEqual([20.5, 1]);

  farmer.stamina = 10;
  api.assignVillager(farmer.id, 'rest');
  until(() => farmer.task === 'resting at home');
  pass(3000);
  expect(farmer.stamina).toBeGreaterThan(30);
});

test('a builder stays at a job; the hero may leave one, and it is finished all the same', () => {
  const { world, api, toasts, pass } = testWorld({ progress: 20 });
  api.devBuild('townhall');
  api.devBuild('townhall');
  const [hero, builder] = world.units;
  expect(api.assignVillager(builder.id, 'rest')?.assignment).toBe('auto');
  expect(toasts).toEqual([`${builder.name} is busy building`]);
  expect(api.assignVillager(hero.id, 'explore')?.task).toBe('scouting the frontier');
  pass(20_000);
  expect([api.jobsActive(), api.getBuilders().free, world.units.length]).toEqual([0, 2, 2]);
});

test('the tour lifts the fog for good, and every find pays once', () => {
  const { world, api, toasts } = testWorld();
  api.assignVillager('v1', 'explore');
  const hidden = Array.from({ length: 400 }, () => api.devTick(15).hidden);
  expect(hidden).toEqual([...hidden].sort((a, b) => b - a));
  expect(toasts).toEqual(
    expect.arrayContaining(['🔎 Buried Treasure — +60 gold', '🔎 Math Shrine — +15 knowledge']),
  );

  expect([api.debugRevealMap(), api.debugRevealMap()]).toEqual(
    Array(2).fill('12 discoveries found'),
  );
  expect(world.res).toMatchObject({ gold: 665, food: 40, wood: 70, tools: 17, knowledge: 50 });
  expect(api.assignVillager('v1', 'explore')?.task).toBe('roaming home');
});
