/*
 * Checks that a saved island comes back the same and that a damaged save still gives one that can
 * be played. testWorld builds an island from player settings and an optional save, and pass lets
 * time go by in milliseconds. The tests that go both ways save one island, load the record into a
 * second and compare them. The others load a record written by hand.
 */
import { expect, test } from 'vitest';
import { testWorld } from '../test-world';
import { _economyTick } from './economy';
import { saveRecord } from './save-record';

test('a world comes back as it was left, and its building site goes on', () => {
  const left = testWorld({ progress: 20, name: 'Mira' });
  left.api.devBuild('cottage');
  left.api.devCompleteBuilds();
  left.api.startMission(left.world.placed[0].uid, 'sch_times');
  left.api.devSolveMission();
  left.api.debugRevealMap();
  left.api.assignVillager('v3', 'rest');
  left.api.devBuild('farm');
  left.pass(5000);
  // Going through JSON leaves plain data, cut off from the objects of the first island.
  const saved = JSON.parse(JSON.stringify(saveRecord(left.world)));

  const { world, api, toasts, pass } = testWorld({ progress: 20 }, saved);
  // Units are put back on whole tiles, so one saved in mid-step cannot match exactly. The second
  // island is already loaded here and has seen the real positions.
  for (const unit of saved.villagers)
    Object.assign(unit, { gx: expect.any(Number), gy: expect.any(Number) });
  expect(saveRecord(world)).toEqual(saved);
  // No toast means that sites found before are not announced or paid again. One free builder out
  // of two shows that the farm is still being built.
  expect([toasts, api.getBuilders().free]).toEqual([[], 1]);
  pass(7000);
  expect(world.units.map(unit => unit.role)).toEqual(['hero', 'builder', 'explorer', 'farmer']);
});

test('what is damaged is left out, and what follows it is kept', () => {
  // Listed twice below: the second copy finds its ground taken and is dropped.
  const farm = { id: 'farm', ox: 33, oy: 29, level: 3 };
  const { world, api } = testWorld(
    {},
    {
      res: { gold: 'many', food: 7, wood: null },
      mastery: { topics: { mult: null, divide: { correct: 2, attempts: 3 } } },
      discovered: 12,
      discoveryLog: [null, { title: 'Ore Vein' }],
      placed: [null, { id: 'constructor', ox: 1, oy: 1 }, { ...farm, ox: 'x' }, farm, farm],
      villagers: [null, { role: 'toString', gx: 'far' }, { name: 'Ivo', gx: 30.4, gy: 29.6 }],
    },
  );
  expect(world.res).toMatchObject({ gold: 500, food: 7, wood: 30 });
  expect(api.getMastery()).toEqual({
    topics: { divide: { correct: 2, attempts: 3 } },
    buildings: {},
    roles: {},
  });
  expect(api.getDiscoveryLog()).toMatchObject([{ title: 'Ore Vein' }]);
  // The 3 is the entry's place in the saved list, with the three damaged ones before it counted.
  expect(api.getBuildings()).toEqual([{ uid: 'farm_saved_3', id: 'farm', name: 'Farm', level: 3 }]);
  // An unknown role is kept, even one that is also the name of an object method. A position that
  // cannot be read leads to the village, and 30.4, 29.6 rounds to 30, 30.
  expect(world.units).toMatchObject([
    { role: 'toString', gx: 32, gy: 33 },
    { role: 'farmer', name: 'Ivo', gx: 30, gy: 30 },
    { isHero: true },
  ]);
  api.devTick();
  expect(world.units.every(unit => Number.isFinite(unit.gx))).toBe(true);
});

test.each([
  ['a hero who is not marked as one', { villagers: [{ role: 'hero', name: 'Mira' }] }],
  ['other people only', { villagers: [{ role: 'farmer' }] }],
  [
    'a site that takes centuries',
    { placed: [{ id: 'farm', ox: 33, oy: 29, built: false, remain: 9e12 }] },
  ],
])('an island saved with %s has one hero, who is soon free to build', (_, saved) => {
  const { world, api, pass } = testWorld({}, saved);
  // Long enough for a farm built from the start, since a saved job is cut down to the building's
  // full build time.
  pass(13_000);
  expect(api.devBuild('cottage')).toMatchObject({ ox: expect.any(Number) });
  expect(world.units.filter(unit => unit.isHero)).toHaveLength(1);
});

test('an explorer who was saved on the first stop of the tour walks on to the next', () => {
  const left = testWorld({}, { villagers: [{ role: 'explorer' }] });
  // At this moment the explorer has just reached the first stop. After loading, the tour begins
  // with that stop again, so the path is empty and only counting it as an arrival gets the
  // explorer going.
  left.until(() => left.world.units[0].wp === 1);
  const { world, pass } = testWorld({}, saveRecord(left.world));
  const [explorer] = world.units;
  const { gx, gy } = explorer;
  pass(20_000);
  // Pausing or roaming close by would not take a unit this far.
  expect(Math.hypot(explorer.gx - gx, explorer.gy - gy)).toBeGreaterThan(15);
});

test('numbers beyond all play leave the sums of an island sound', () => {
  // Close to the largest number there is, so multiplying it would give Infinity. JSON writes that
  // as null, which loads as the starting amount, and the last comparison would fail.
  const farm = { id: 'farm', ox: 33, oy: 29, uid: 'farm', level: 1e308, xp: 1e308 };
  const { world, api } = testWorld({}, { res: { gold: 1e308 }, placed: [farm] });
  api.startMission('farm', 'farm_area');
  expect(world.mission?.problem.answer).toBeLessThan(1e8);
  _economyTick(world);
  const again = testWorld({}, JSON.parse(JSON.stringify(saveRecord(world))));
  expect(again.world.res).toEqual(world.res);
});
