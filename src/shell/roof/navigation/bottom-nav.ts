import { renderShop } from '../../../rewards/shop/shop-screen';
import { renderStats } from '../../../rewards/stats/stats-screen';
import { $ } from '../../../shared/element';
import {
  getActiveScreen,
  highlightTab,
  removeMentorCards,
  showScreen,
} from '../../ground/screens/show-screen';
import { run } from '../../ground/state/run-variables';
import { view } from '../../ground/view';
import { renderWorldMap } from '../world-map/world-map';
import { leaveWorld3D, openEmpire3D } from './world3d-bridge';

const THROTTLE_MS = 250;

const SCREEN_OF_TAB: Record<string, string> = {
  study: 'worldmap',
  battle: 'worldmap',
  shop: 'shop',
  profile: 'stats',
};

let lastTapAt = Number.NEGATIVE_INFINITY;

/** A tap on the bottom navigation; the 3D world calls it too, to hand the player back. */
export function ruvNav(tab: string): void {
  // Never throttled: the 3D world has gone already, and coins earned there must not be lost.
  if (run._e3dActive && tab !== 'empire') leaveWorld3D();
  if (performance.now() - lastTapAt < THROTTLE_MS) return;
  lastTapAt = performance.now();

  if (SCREEN_OF_TAB[tab] === getActiveScreen()) {
    highlightTab(tab);
    if (tab === 'battle') scrollToQuests(50);
    if (tab === 'study') $('app')?.scrollTo(0, 0);
  } else {
    openTab(tab);
  }
}

function openTab(tab: string): void {
  switch (tab) {
    case 'empire':
      view.SoundEngine?.playClip('audio/empire_open.mp3', 0.7);
      if (!openEmpire3D()) view.EmpireTeaser?.show();
      break;
    case 'study':
      renderWorldMap();
      showScreen('worldmap');
      break;
    case 'battle':
      _showBattleHub();
      break;
    case 'shop':
      run.shopCaller = 'worldmap';
      renderShop();
      showScreen('shop');
      break;
    case 'profile':
      renderStats();
      showScreen('stats');
  }
}

/** The quest modes are a part of the world map. */
export function _showBattleHub(): void {
  try {
    view.EmpireTeaser?.hide();
  } catch {
    // A layer left behind is no reason to stay here.
  }
  const settings = $('settings-overlay');
  if (settings) settings.style.display = 'none';
  removeMentorCards();
  try {
    renderWorldMap();
  } catch (error) {
    console.warn('[Calcarion] world map:', error);
  }
  showScreen('worldmap');
  highlightTab('battle');
  scrollToQuests(200);
}

function scrollToQuests(delayMs: number): void {
  setTimeout(() => $('battle-section')?.scrollIntoView({ behavior: 'smooth' }), delayMs);
}
