/*
 * Starts the city page and ties its parts together. It reads level and rank from the address,
 * builds the stage and the land, and then the parts through which the player builds, studies and
 * assigns villagers. These share one city object and report changes through callbacks that save or
 * redraw. The saved city is restored later, after the handlers are in place, while the frame loop
 * starts at once and picks up models as they arrive.
 */
import './city3d.css';
import { openPage } from '../../platform/open-page';
import { $ } from '../../shared/element';
import { byFirstTouch } from '../../shared/first-touch';
import { readStored, removeStored } from '../../shared/stored';
import { addBirds } from './ambient/birds';
import { addClouds, addGlyphs, addSparks } from './ambient/sprites';
import { _wireHammerButton, makeBuildMenu } from './buildings/build-menu';
import { loadTownHall, makeBuildings } from './buildings/building-models';
import { makeBuildingPanel } from './buildings/building-panel';
import { makePlacement } from './buildings/placement';
import { makeThumbnails } from './buildings/thumbnails';
import { makeCity } from './city';
import { drawYields, makeEconomyTick, popYieldSprite } from './economy/economy-tick';
import { earnByClock } from './economy/production';
import { type Hero, loadAnimatedHero, moveHeroes } from './hero/hero';
import { ENDGAME_RANK_IDX, HERO_RANKS, type HeroRank } from './hero/ranks';
import { addForest } from './land/forest';
import { addSky } from './land/sky';
import { _terrainHeightAt, addTerrain } from './land/terrain';
import { readAddress, withNextLevel, withNextRank, withoutReset } from './page/address';
import { type Entries, entries, notify } from './page/entries';
import { setText } from './page/overlays';
import { keepCity } from './save/keeper';
import { CITY_KEY, savedBuildings } from './save/records';
import { runFrames } from './scene/frame-loop';
import { addLights } from './scene/lights';
import { makeMinimap } from './scene/minimap';
import { makeStage } from './scene/stage';
import { pickerOf, wireTaps } from './scene/taps';
import { makeStudyCard } from './study/study-card';
import { makeAssignWindow, makeRecruitWindow } from './villagers/villager-windows';
import { makeVillagers } from './villagers/villagers';

const address = readAddress(location.search);
/**
 * Ranks count from 1 in the address and from 0 in the table, so rank 5 is the emperor in row 4.
 */
const heroRank = HERO_RANKS[address.rank - 1] as HeroRank;
setText('rank-label', `RANK ${address.rank} · ${heroRank.label.toUpperCase()}`);
setText('rank-badge', heroRank.icon);

// The land, and what lives on it.
const stage = makeStage($('stage')!);
const city = makeCity(address.level);
/**
 * Starts empty and is filled when the figure has loaded. The mover and the minimap hold this same
 * array, so it must not be replaced by a new one.
 */
const heroes: Hero[] = [];
const moveSun = addLights(stage);
addSky(stage.scene);
/**
 * One promise for the town hall, the woods and the buildings, which all stand on the ground.
 */
const relief = addTerrain(stage.scene);
loadTownHall(city, stage, relief);
loadAnimatedHero(stage, heroRank, heroes);
/**
 * Players who ask for less motion get no clouds, sparks, glyphs or birds, and new buildings appear
 * without their animation.
 */
const isCalm = matchMedia('(prefers-reduced-motion: reduce)').matches;
const ambience = isCalm ? [] : [addClouds, addSparks, addGlyphs, addBirds].map(add => add(stage));
// Reads the stored buildings directly, because the city itself is still empty until restore has
// run.
addForest(stage.scene, savedBuildings(readStored(CITY_KEY)), relief);

// What the player does there.
const earnUntilNow = earnByClock(city);
const keeper = keepCity(city, earnUntilNow);
const buildings = makeBuildings(city, stage, relief);
/**
 * The reward floats up from the building that was studied, and the city is saved straight after.
 */
const study = makeStudyCard(city, ({ root }, amount, type) => {
  popYieldSprite(stage, root.position, String(amount), type);
  keeper.saveEmpire();
});
const panel = makeBuildingPanel(city, study.openMath);
/**
 * The model used while placing is handed on to become the building, and the new state is saved.
 */
const placement = makePlacement(city, stage, (built, model) => {
  buildings.loadKitbashBuilding(built, { animate: !isCalm, model });
  keeper.saveEmpire();
});
/**
 * An open building panel is closed before placing starts, so the two do not overlap.
 */
const buildMenu = makeBuildMenu(city, makeThumbnails(stage.renderer), entry => {
  panel.entries.closeBuildingPanel();
  placement.startPlacement(entry);
});
const villagers = makeVillagers(city, stage, () => {
  keeper.saveEmpire();
  drawYields(city);
});
const assignWindow = makeAssignWindow(city, villagers);
wireTaps(stage, [
  placement.isPlacing,
  pickerOf(villagers._villagerPickables, assignWindow.openVillagerAssign),
  pickerOf(buildings.tappable, panel.openBuildingPanel),
]);
_wireHammerButton();

// The functions that the rest of the page calls by name. The type check reports any that is
// missing, apart from the three named in the Omit.
Object.assign(entries, {
  ...buildMenu,
  ...panel.entries,
  ...placement.entries,
  ...villagers.entries,
  ...makeRecruitWindow(city, villagers),
  ...assignWindow,
  closeMath: study.closeMath,
  cycleHeroRank: () => openPage(withNextRank(location.search), 'replace'),
  cycleTownHall: () => openPage(withNextLevel(location.search), 'replace'),
  _terrainHeightAt,
} satisfies Omit<Entries, 'notify' | '__topModalClose' | '_sceneFirstFrame'>);

function restore(): void {
  if (address.reset) {
    // Not before other windows have handed over, or they would save the old city once more.
    removeStored(CITY_KEY);
    // Takes the reset out of the address, so that reloading the page does not wipe the city again.
    history.replaceState(null, '', location.pathname + withoutReset(location.search));
  }
  // The keeper must fill the city first, as the lines below draw its buildings, balances and
  // villagers. Without a usable save the player gets a hint, and the loops run over whatever the
  // city holds.
  if (!keeper.restore()) notify('🏛', 'Welcome! Tap <b>BUILD</b> to construct your first shop.');
  for (const built of city._builtBuildings) buildings.loadKitbashBuilding(built);
  drawYields(city);
  for (const villager of city._villagers) villagers.fetchFigure(villager);
}

function welcome(): void {
  notify('👑', `<b>${heroRank.label}</b> rules the empire`);
  // The extra arguments go to notify, so this second message comes 3.7 seconds after the start.
  setTimeout(notify, 2200, '🏛', 'Tap any building to inspect it');
}

byFirstTouch(600, restore);
setTimeout(welcome, 1500);
// The address counts from 1 and the constant from 0, so only rank 5 passes.
if (address.rank > ENDGAME_RANK_IDX) setTimeout(buildings.loadOtaBuildings, 3500);

runFrames(stage, [
  ...ambience,
  dt => moveHeroes(city, heroes, dt),
  moveSun,
  makeEconomyTick(city, stage, earnUntilNow),
  villagers._villagerTick,
  makeMinimap(city, heroes, stage.cam.position),
]);
