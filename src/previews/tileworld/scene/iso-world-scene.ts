/// <reference types="phaser" />
import { fetchPicture } from '../../../shared/file-line';
import { catchSecondTap } from '../../../shared/tap-shield';
import { worldApi } from '../api';
import { link } from '../page-link';
import { PICTURES } from '../pictures';
import { _syncBuilders, _updateJobs, builderStatus } from '../rules/construction';
import { _updateVillagers } from '../rules/daily-life';
import { _economyTick } from '../rules/economy';
import { _recomputeVisibility } from '../rules/fog';
import { newWorld, settleWorld } from '../rules/opening';
import { _selectVillager, _villagerData } from '../rules/villagers';
import type { World } from '../rules/world';
import { keepWorld, readPlayer } from '../store';
import { addBuildings } from './building-sprites';
import { _wireInput, aimCamera, pointedAt } from './camera';
import { addGhost } from './ghost';
import { _drawDebugGrid, _drawOcean, _drawTerrain, addFog, SEA } from './ground';
import { _spawnPoof } from './poof';
import { addScenery } from './scenery';
import { addUnits } from './unit-sprites';

const FOG_PASS_MS = 160;
const BUILDER_CHECK_MS = 2500;
const ECONOMY_TICK_MS = 1000;

/** A world whose news goes to the page and the scene. */
function worldFor(scene: Phaser.Scene, worthSaving: () => void): World {
  const world: World = newWorld({
    now: () => scene.time.now,
    random: Math.random,
    player: readPlayer,
    tell: {
      toast: message => link.ZQtoast?.(message),
      sparkle: at => _spawnPoof(scene, at),
      resourcesChanged: () => link.ZQonResources?.({ ...world.res }),
      buildersChanged() {
        const { free, total } = builderStatus(world);
        link.ZQonBuilders?.(free, total);
      },
      buildingPlaced: def => link.ZQonBuildingPlaced?.(def, world.res.gold),
      villagerShown: unit => link.ZQonVillagerTap?.(_villagerData(unit)),
      discovered: ({ title, detail, icon }) => link.ZQonDiscovery?.({ title, detail, icon }),
      worthSaving,
    },
  });
  return world;
}

function keepRunning(scene: Phaser.Scene, world: World): void {
  const every = (delay: number, callback: () => void) =>
    scene.time.addEvent({ delay, callback, loop: true });
  every(BUILDER_CHECK_MS, () => _syncBuilders(world, true));
  every(ECONOMY_TICK_MS, () => _economyTick(world));
}

/** Answers the function that runs one frame. */
function createWorld(scene: Phaser.Scene, keeper: ReturnType<typeof keepWorld>) {
  const world = worldFor(scene, keeper._saveWorld);
  _drawOcean(scene, world.grid);
  _drawTerrain(scene, world.grid);
  const gridLines = _drawDebugGrid(scene, world.grid);
  const drawFog = addFog(scene, world.grid);
  const drawScenery = addScenery(scene, world);
  const buildings = addBuildings(scene, world);
  const units = addUnits(scene, world);
  const ghost = addGhost(scene, world);

  aimCamera(scene, world.grid);
  _wireInput(scene, point => {
    if (ghost.isShown()) {
      // A quick tap is over before a frame has brought the ghost to it.
      ghost.moveTo(point);
      // The second half of a double tap would open the new building's page.
      if (ghost.confirmPlacement()) catchSecondTap(false);
      return;
    }
    const unit = units.unitAt(point);
    const building = buildings.buildingAt(point);
    if (unit) _selectVillager(world, unit.id);
    else if (building) link.ZQonBuildingTap?.(building);
  });
  const toggleGrid = () => gridLines.setVisible(!gridLines.visible).visible;
  link.ZQWorld = worldApi(world, { ...ghost, toggleGrid, showPaths: units.showPaths, drawFog });

  settleWorld(world, keeper.readSave(world));
  link.ZQsyncGold?.(world.res.gold);
  drawFog();
  keepRunning(scene, world);

  let fogAt = 0;
  return (time: number, deltaMs: number) => {
    _updateVillagers(world, deltaMs);
    _updateJobs(world);
    if (world._fogDirty && time - fogAt > FOG_PASS_MS) {
      _recomputeVisibility(world);
      drawFog();
      world._fogDirty = false;
      fogAt = time;
    }
    drawScenery();
    buildings.draw();
    units.draw();
    if (ghost.isShown()) ghost.moveTo(pointedAt(scene));
  };
}

/** The engine's own loader would give a picture up, and draw a green box in its place. */
async function loadPictures({ textures }: Phaser.Scene): Promise<void> {
  let isTold = false;
  const onDelay = () => {
    if (!isTold) link.ZQtoast?.('🏝 Your island is still on its way');
    isTold = true;
  };
  await Promise.all(
    PICTURES.map(async ({ key, url }) => {
      const picture = await fetchPicture(url, { onDelay });
      if (picture) textures.addImage(key, picture);
    }),
  );
}

let keeper: ReturnType<typeof keepWorld>;
let runFrame: ReturnType<typeof createWorld> | undefined;

/** No class, so that this file loads where the engine did not. */
export const IsoWorldScene = {
  key: 'iso-world',
  create(this: Phaser.Scene) {
    loadPictures(this)
      .then(() => (runFrame = createWorld(this, keeper)))
      .catch(reportError);
  },
  update: (time: number, deltaMs: number) => runFrame?.(time, deltaMs),
};

export function bootIsoWorld(parent = 'game'): Phaser.Game {
  keeper = keepWorld();
  return new Phaser.Game({
    type: Phaser.AUTO,
    parent,
    backgroundColor: SEA,
    scale: {
      mode: Phaser.Scale.RESIZE,
      autoCenter: Phaser.Scale.CENTER_BOTH,
      width: innerWidth,
      height: innerHeight,
    },
    render: { antialias: true, pixelArt: false, mipmapFilter: 'LINEAR_MIPMAP_LINEAR' },
    // A press on "Place" must not reach the engine, or it would pull the ghost under the button.
    input: { windowEvents: false, keyboard: false },
    audio: { noAudio: true },
    banner: false,
    scene: IsoWorldScene,
  });
}
