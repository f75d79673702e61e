/*
 * Draws the shop and carries out what its buttons ask. Each drawing reads the shared `state`
 * afresh, and a purchase changes that object in place, so it has to call `renderShop` for the page
 * to follow. Upgrades and consumables are bought under the rules in `purchases`; the chest takes
 * its price here. Free coins go a longer way: a video is asked for, and its callback pays.
 */
import { html, render } from 'lit-html';
import { unsafeHTML } from 'lit-html/directives/unsafe-html.js';
import { logEvent } from '../../online/reports/telemetry';
import { $ } from '../../shared/element';
import { celebrateCoinReward } from '../../shell/ground/hud/coin-award';
import { coinHtml } from '../../shell/ground/hud/coin-text';
import { centerParticles } from '../../shell/ground/hud/effects';
import { updateHUD } from '../../shell/ground/hud/hud';
import { showDispatch } from '../../shell/ground/hud/toasts';
import { state } from '../../shell/ground/state/player-state';
import { saveState } from '../../shell/ground/state/save';
import { view } from '../../shell/ground/view';
import { checkAchievements } from '../achievements/achievements';
import { rollChestPrizes, showMysteryChest } from '../chest/mystery-chest';
import { playRewardedVideo } from '../offers/rewarded-video';
import {
  COIN_RUSH,
  type Consumable,
  HINT_SCROLL,
  MYSTERY_CHEST,
  STREAK_FREEZE,
} from './consumables';
import { FREE_COINS, freeCoinsWaitMs } from './free-coins';
import { buyConsumable, buyNextLevel, isMaxed, upgradePrice } from './purchases';
import { UPGRADES, type Upgrade, upgradeLevel } from './upgrades';

/**
 * `coinHtml` returns markup as a string, which lit-html would otherwise print as text.
 */
const coins = (amount: number, sizePx?: number) => unsafeHTML(coinHtml(amount, sizePx));

export function renderShop(): void {
  // Comes before the check for the list, so a purchase made while the shop is not in the page
  // still refreshes the HUD.
  updateHUD();
  const list = $('shop-items');
  if (!list) return;
  render(
    html`${freeCoinsBanner()}
      <h2>UPGRADES</h2>
      <div class="shelf">${UPGRADES.map(upgradeItem)}</div>
      <h2>CONSUMABLES</h2>
      <div class="shelf">
        ${consumableItem(STREAK_FREEZE, buyStreakFreeze)}
        ${consumableItem(COIN_RUSH, buyGoldRush)}
        ${consumableItem(HINT_SCROLL, buyHintScroll)}
        ${shopItem({ ...MYSTERY_CHEST, soldOut: null, buy: openMysteryChestShop })}
      </div>`,
    list,
  );
}

interface ShopItem {
  name: string;
  icon: string;
  desc: string;
  stock: string;
  price: number;
  /** Stands in place of the price. */
  soldOut: string | null;
  buy(): void;
}

/**
 * Null alone means that the item can be bought. Any other value disables the button and takes the
 * place of the price.
 */
const shopItem = ({ name, icon, desc, stock, price, soldOut, buy }: ShopItem) => html`
  <button class="shop-item" ?disabled=${soldOut !== null} @click=${buy}>
    <span class="niche">${icon}</span><b>${name}</b><small>${desc}</small>
    <span class="deal">
      <span class="stock">${stock}</span>
      <span class="price ${soldOut === null ? '' : 'off'}">${soldOut ?? coins(price)}</span>
    </span>
  </button>`;

const upgradeItem = (upgrade: Upgrade) =>
  shopItem({
    ...upgrade,
    stock: `Lv ${upgradeLevel(state, upgrade.id)}/${upgrade.maxLvl}`,
    price: upgradePrice(state, upgrade),
    soldOut: isMaxed(state, upgrade) ? 'MAX' : null,
    buy: () => buyUpgrade(upgrade.id),
  });

function consumableItem(item: Consumable, buy: () => void) {
  // One reading of the clock serves both calls. With two, a rush ending in between could show as
  // running and yet for sale.
  const now = Date.now();
  return shopItem({
    ...item,
    stock: item.stock(state, now),
    soldOut: item.soldOut(state, now),
    buy,
  });
}

function freeCoinsBanner() {
  const waitMs = freeCoinsWaitMs(state, Date.now());
  // Zero counts as ready. The minutes below are rounded up, so a wait of one second still reads 1
  // min and not 0.
  const ready = waitMs <= 0;
  return html`<button class="free-coins" ?disabled=${!ready} @click=${watchAdForCoins}>
    <span class="medal">
      <svg class="icon" viewBox="0 0 24 24" aria-hidden="true"><path d="M3 5h13v14H3zM17.5 10L22 7v10l-4.5-3z"/></svg>
    </span>
    <b>${ready ? 'WATCH & EARN' : 'FREE COINS'}</b>
    <em>${
      ready
        ? html`+${coins(FREE_COINS, 20)} <i class="badge">FREE</i>`
        : `Ready in ${Math.ceil(waitMs / 60_000)} min`
    }</em>
    <small>${ready ? 'Tap to watch a short video' : 'Come back soon for more free coins'}</small>
    ${ready ? html`<span class="tile gold">WATCH<br>NOW</span>` : html`<span class="wait">⏱</span>`}
  </button>`;
}

const tellTooPoor = () => showDispatch('NOT ENOUGH A+ COINS!', '❌');

export function buyUpgrade(id: string): void {
  const upgrade = UPGRADES.find(row => row.id === id);
  // An unknown id is treated like a finished upgrade: nothing is bought and nothing is said.
  const refusal = upgrade ? buyNextLevel(state, upgrade) : 'full';
  if (refusal === 'poor') tellTooPoor();
  // The refusal already covers a missing upgrade; the second test tells the compiler that
  // `upgrade` exists from here on.
  if (refusal || !upgrade) return;
  view.SoundEngine?.correct();
  view.Haptic?.confirm();
  centerParticles(undefined, 15);
  showDispatch(`${upgrade.icon} ${upgrade.name.toUpperCase()} UPGRADED!`, '⬆️');
  renderShop();
  saveState();
  checkAchievements();
}

export const buyStreakFreeze = (): void => buy(STREAK_FREEZE);
export const buyGoldRush = (): void => buy(COIN_RUSH);
export const buyHintScroll = (): void => buy(HINT_SCROLL);

function buy(item: Consumable): void {
  const refusal = buyConsumable(state, item, Date.now());
  // The button is disabled at the limit, so this answers a direct call or a tap on a button drawn
  // before the limit was reached.
  if (refusal === 'full') showDispatch(item.soldOutToast, item.icon);
  if (refusal === 'poor') tellTooPoor();
  if (refusal) return;
  view.SoundEngine?.correct();
  view.Haptic?.confirm();
  view.LottieEngine?.purchase();
  centerParticles(undefined, item.particles);
  // The purchase is done by now, so the text counts the new item.
  showDispatch(item.thanks(state), item.icon);
  renderShop();
  saveState();
}

/** The prize is paid when the player opens a chest. */
export function openMysteryChestShop(): void {
  // Exactly 300 coins are enough. There is no limit to ask about, hence no `soldOut` here.
  if (state.money < MYSTERY_CHEST.price) {
    tellTooPoor();
    return;
  }
  // The price is taken and saved before the prizes are rolled, so a chest on the screen is one
  // already paid for.
  state.money -= MYSTERY_CHEST.price;
  saveState();
  rollChestPrizes();
  showMysteryChest();
  renderShop();
}

/** A video takes a while to come, and whoever taps again meanwhile asks for no other. */
let isVideoOn = false;

export function watchAdForCoins(): void {
  if (isVideoOn) return;
  // Checked before the lock is set; a return after it would leave the button dead, since only the
  // callback lifts the lock.
  if (!view.API?.showRewardedAd) {
    showDispatch('AD SERVICE NOT READY — TRY AGAIN LATER', '⚠️');
    return;
  }
  isVideoOn = true;
  // A video that fails still calls back, and the player is paid all the same.
  playRewardedVideo(() => {
    isVideoOn = false;
    state.money += FREE_COINS;
    // The five minutes run from the payment, not from the tap. It must be set before `renderShop`,
    // or the banner would offer the next video at once.
    state.lastRewardAdAt = Date.now();
    saveState();
    renderShop();
    celebrateCoinReward(FREE_COINS, { label: 'A+ COINS EARNED' });
    logEvent('rewarded_ad_completed', { amount: FREE_COINS });
  });
}
