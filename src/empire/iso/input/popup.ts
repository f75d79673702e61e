/*
 * Keeps the one popup that can be open, draws it on the canvas and turns a press on one of its
 * buttons into a call to the host. Opening fixes the box, the buttons and a copy of the building
 * in a single module variable, which hit tests, presses and drawing then share. Drawing also ends
 * the popup's lifetime, so it has to keep running while a popup is open.
 */
import { type Box, type CityEntry, isInside, isUnderWork, type Point } from '../city';
import { host } from '../host';
import { clamp, footprintCentre } from '../projection';
import { placePopup } from './popup-place';

/** Shows a building as it was when it was tapped. */
interface Popup {
  entry: CityEntry;
  isMax: boolean;
  box: Box;
  at: number;
  buttons: { box: Box; callback: ButtonCallback; label: string }[];
}
/**
 * Each name is both the key of the button's colours and the host method looked up at the press, so
 * a new kind of button needs an entry in both.
 */
type ButtonCallback = '_onEmpireCollect' | '_onEmpireUpgrade' | '_onEmpireCancel';

const LIFE_MS = 4000;
/** The second tap of a double tap must not press what the first has only just brought up. */
const DEAF_MS = 400;
const WIDTH = 248;
const HEAD_HEIGHT = 76;
const BUTTON = { h: 44, gap: 6, inset: 8 };
/**
 * Applies when the host gives no limit: a building at level 4 or above then gets no upgrade
 * button.
 */
const UNKNOWN_MAX_LEVEL = 4;
const BODY = '"Lexend Variable", Lexend, sans-serif';

/** Tint, edge and text of a button. */
const COLOURS = {
  _onEmpireCollect: ['rgba(31, 191, 135, 0.28)', '#1fbf87', '#4fdca6'],
  _onEmpireUpgrade: ['rgba(248, 194, 60, 0.24)', '#f8c23c', '#fcd34d'],
  _onEmpireCancel: ['rgba(196, 65, 43, 0.32)', '#c4412b', '#ff9a85'],
} as const;

let popup: Popup | null = null;

/** Answers whether there was one. */
export function closePopup(): boolean {
  const wasOpen = popup !== null;
  popup = null;
  return wasOpen;
}

export function openPopup(entry: CityEntry): void {
  const maxLevel =
    host.getBuildingMaxLevel?.(entry.id, host._getTownHallLevel?.() ?? 1) ?? UNKNOWN_MAX_LEVEL;
  const isMax = entry.level >= maxLevel;
  const labels = choices(entry, isMax);
  const pitch = BUTTON.h + BUTTON.gap;
  // A button takes 50 with its gap. The last gap of 6 and the extra 2 leave the same 8 below as at
  // the sides, so two buttons make 76 + 100 + 2 = 178.
  const box = placePopup(entry, WIDTH, HEAD_HEIGHT + pitch * labels.length + 2);
  // The first label lands lowest: of two, index 0 starts 126 below the top of the box and index 1
  // starts 76 below it.
  const buttons = labels.map(([callback, label], i) => ({
    callback,
    label,
    box: {
      x: box.x + BUTTON.inset,
      y: box.y + HEAD_HEIGHT + pitch * (labels.length - 1 - i),
      w: WIDTH - 2 * BUTTON.inset,
      h: BUTTON.h,
    },
  }));
  // The copy is shallow: level, stores and position are frozen, but `def` is still the shared
  // object.
  popup = { entry: { ...entry }, isMax, box, buttons, at: performance.now() };
}

export const isOnPopup = (point: Point): boolean => popup !== null && isInside(point, popup.box);

/** Answers whether the point lies on the popup, and lets the button there act. */
export function pressPopup(point: Point, pressedAt: number): boolean {
  if (!popup || !isOnPopup(point)) return false;
  const button = popup.buttons.find(({ box }) => isInside(point, box, BUTTON.gap / 2));
  // With the popup opened at 1000, a press begun at 1300 is swallowed and one begun at 1450 acts.
  // Answering true either way keeps the tap from what lies behind the popup.
  if (!button || pressedAt - popup.at < DEAF_MS) return true;
  const { id, gx, gy } = popup.entry;
  // Closing comes before the call, so that a popup opened in answer to it would stay.
  closePopup();
  host[button.callback]?.(id, gx, gy);
  return true;
}

/** Labels of the buttons, from the bottom up. */
function choices(entry: CityEntry, isMax: boolean): [ButtonCallback, string][] {
  if (isUnderWork(entry)) return [['_onEmpireCancel', '✕ CANCEL BUILD']];
  const list: [ButtonCallback, string][] = [];
  if (!isMax) {
    const cost = host.getUpgradeCost?.(entry.id, entry.level);
    const gold = cost?.gold ?? 0;
    const kp = cost?.kp ? ` 📚${cost.kp}` : '';
    list.push(['_onEmpireUpgrade', `⬆ UPGRADE 💰${host.formatCoins?.(gold) ?? gold}${kp}`]);
  }
  // An empty store becomes false and drops out; with both empty there is no collect button.
  const goods = [
    entry.storedGold > 0 && `💰 ${entry.storedGold}`,
    entry.storedKP > 0 && `📚 ${entry.storedKP}`,
  ].filter(text => text !== false);
  if (goods.length > 0) list.push(['_onEmpireCollect', `COLLECT ${goods.join(' + ')}`]);
  return list;
}

export function _drawPopup(ctx: CanvasRenderingContext2D): void {
  if (!popup) return;
  const age = performance.now() - popup.at;
  if (age > LIFE_MS) {
    closePopup();
    return;
  }
  const { entry, isMax, box, buttons } = popup;
  ctx.save();
  // Slides down 12 pixels in 300 ms. Hit tests ignore the shift, which is over before the buttons
  // listen at 400 ms.
  ctx.translate(0, -12 * Math.max(0, 1 - age / 300));
  // Fades in over 200 ms and out over the last 400: ages 100 and 3800 both give 0.5.
  ctx.globalAlpha = clamp(Math.min(age / 200, (LIFE_MS - age) / 400), 0, 1);
  ctx.textAlign = 'center';
  // Goes first, so that the panel covers the inner half of the diamond.
  tail(ctx, box, footprintCentre(entry.gx, entry.gy, entry.def.w, entry.def.h));
  panel(ctx, box, 16, '#061018', '#f8c23c', 1.5);
  const line = (text: string, y: number, font: string, colour: string) => {
    ctx.font = `${font} ${BODY}`;
    ctx.fillStyle = colour;
    ctx.fillText(text, box.x + WIDTH / 2, y, WIDTH - 3 * BUTTON.inset);
  };
  line(entry.def.name, box.y + 26, 'bold 18px', '#fcd34d');
  line(stateOf(entry, isMax), box.y + 46, '14px', '#c4dbe2');
  line(entry.def.desc, box.y + 65, '13px', '#9db8c1');
  for (const button of buttons) {
    const [tint, edge, text] = COLOURS[button.callback];
    panel(ctx, button.box, 10, tint, edge, 1);
    line(button.label, button.box.y + 27.5, 'bold 15px', text);
  }
  ctx.restore();
}

function stateOf(entry: CityEntry, isMax: boolean): string {
  if (isUnderWork(entry)) return `Building... ${entry.progress}/${entry.totalWork}`;
  return `Level ${entry.level}${isMax ? ' (MAX)' : ''}`;
}

/** Points from the nearest side of the popup at its building. */
function tail(ctx: CanvasRenderingContext2D, box: Box, to: Point): void {
  const isBeside = to.y > box.y && to.y < box.y + box.h;
  // Along the side it sits on, the tail stays 28 from the corners, more than their radius of 16
  // plus its own half width of 11.
  const [insetX, insetY] = isBeside ? [0, 28] : [28, 0];
  const x = clamp(to.x, box.x + insetX, box.x + box.w - insetX);
  const y = clamp(to.y, box.y + insetY, box.y + box.h - insetY);
  ctx.beginPath();
  ctx.moveTo(x, y - 11);
  ctx.lineTo(x + 11, y);
  ctx.lineTo(x, y + 11);
  ctx.lineTo(x - 11, y);
  ctx.fillStyle = '#f8c23c';
  ctx.fill();
}

function panel(
  ctx: CanvasRenderingContext2D,
  { x, y, w, h }: Box,
  radius: number,
  fill: string,
  edge: string,
  lineWidth: number,
): void {
  ctx.beginPath();
  ctx.roundRect(x, y, w, h, radius);
  ctx.fillStyle = fill;
  ctx.fill();
  ctx.strokeStyle = edge;
  ctx.lineWidth = lineWidth;
  ctx.stroke();
}
