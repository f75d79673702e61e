/*
 * Starts the preview page: it boots the game, wires the page's controls and hands the game its
 * callbacks through link. When Phaser is already loaded the game boots at once; otherwise the
 * engine is fetched while the rest of the page is wired without waiting for it. Gold and resource
 * changes then come back through the callbacks, and returning to the page refreshes builders and
 * cards.
 */
import './page/tileworld.css';
import { mendPictures } from '../../shared/broken-pictures';
import { runScript } from '../../shared/late-scripts';
import { pressOnce } from '../../shared/tap-shield';
import { refreshCards, showPreview, wireBuildMenu } from './page/build-menu';
import { showBuilding } from './page/building-sheet';
import { part, setOpen } from './page/controls';
import { countDiscovery } from './page/discovery-log';
import { wireMapButtons } from './page/map-buttons';
import { wireMissionDialog } from './page/mission-dialog';
import { showBuilders, shown, showResources } from './page/resource-bar';
import { wireSheets } from './page/sheets';
import { showToast } from './page/toast';
import { showVillager } from './page/villager-card';
import { link, type PageCallbacks } from './page-link';
import type { Amounts } from './rules/resources';
import { bootIsoWorld } from './scene/iso-world-scene';

function showPurse(amounts: Amounts): void {
  showResources(amounts);
  // Cards compare their cost with shown.gold, so they are redrawn after the new amounts have gone
  // in.
  refreshCards();
}

/** The player may have earned builders and buildings in the main view meanwhile. */
function catchUp(): void {
  // visibilitychange also fires when the page is being hidden, and then there is nothing to catch
  // up with.
  if (document.hidden) return;
  link.ZQWorld?.refreshBuilders();
  refreshCards();
}

function startIsland(): void {
  const game = bootIsoWorld();
  link._zqGame = game;
  addEventListener('resize', () => game.scale.resize(innerWidth, innerHeight));
}

/** The page has said that its engine is missing. */
async function fetchEngine(): Promise<void> {
  await runScript('js/phaser.js');
  // If the script ran but left no Phaser behind, the error stays on the page and no game is
  // started.
  if (!('Phaser' in window)) return;
  part('err').hidden = true;
  startIsland();
}

if ('Phaser' in window) startIsland();
else void fetchEngine();

pressOnce();
mendPictures();
showResources();
wireBuildMenu();
wireMapButtons();
wireSheets();
wireMissionDialog();

Object.assign(link, {
  ZQtoast: showToast,
  ZQsyncGold: gold => showPurse({ gold }),
  ZQonResources: showPurse,
  ZQonPlacePreview: showPreview,
  ZQonBuildingPlaced(def, goldLeft) {
    setOpen('placebar', false);
    // A goldLeft of 0 counts, since ?? passes over null and undefined only. Without goldLeft the
    // price is subtracted here: 100 shown and a cost of 30 leave 70.
    showPurse({ gold: goldLeft ?? shown.gold - def.cost.gold });
  },
  ZQonBuildingTap: building => showBuilding(typeof building === 'string' ? building : building.uid),
  ZQonBuilders: showBuilders,
  ZQonVillagerTap: showVillager,
  ZQonDiscovery: countDiscovery,
} satisfies PageCallbacks);

document.addEventListener('visibilitychange', catchUp);
addEventListener('focus', catchUp);
addEventListener('pageshow', catchUp);
