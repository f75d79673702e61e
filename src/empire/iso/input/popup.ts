import { type CityEntry, iso, isUnderWork, type Point } from '../city';
import { host } from '../host';
import { bodyHeight } from '../placement';
import { clamp, footprintCentre } from '../projection';

interface Box {
  x: number;
  y: number;
  w: number;
  h: number;
}

/** Shows a building as it was when it was tapped. */
interface Popup extends Point {
  entry: CityEntry;
  at: number;
  buttons: { box: Box; callback: ButtonCallback }[];
}
type ButtonCallback = '_onEmpireCollect' | '_onEmpireUpgrade' | '_onEmpireCancel';

const LIFE_MS = 4000;
const WIDTH = 190;
const BUTTON = { w: 104, h: 18, pitch: 22 };
/** A finger is wider than a button: the whole row of the panel presses it. */
const REACH = { x: 40, y: 2 };
const UNKNOWN_MAX_LEVEL = 4;
const BODY = '"Lexend Variable", Lexend, sans-serif';

/** Tint, edge and text of a button. */
const COLOURS = {
  _onEmpireCollect: ['rgba(31, 191, 135, 0.28)', '#1fbf87', '#4fdca6'],
  _onEmpireUpgrade: ['rgba(248, 194, 60, 0.24)', '#f8c23c', '#fcd34d'],
  _onEmpireCancel: ['rgba(196, 65, 43, 0.32)', '#c4412b', '#ff9a85'],
} as const;

let popup: Popup | null = null;

export const closePopup = (): void => {
  popup = null;
};

export function openPopup(entry: CityEntry): void {
  const centre = footprintCentre(entry.gx, entry.gy, entry.def.w, entry.def.h);
  const y = centre.y - bodyHeight(entry);
  popup = { x: centre.x, y, entry: { ...entry }, at: Date.now(), buttons: [] };
}

/** Answers whether the point lies on a button of the popup, and lets it act. */
export function pressPopup({ x, y }: Point): boolean {
  const button = popup?.buttons.find(
    ({ box }) =>
      x >= box.x - REACH.x &&
      x <= box.x + box.w + REACH.x &&
      y >= box.y - REACH.y &&
      y <= box.y + box.h + REACH.y,
  );
  if (!popup || !button) return false;
  const { id, gx, gy } = popup.entry;
  closePopup();
  host[button.callback]?.(id, gx, gy);
  return true;
}

/** Labels of the buttons, top to bottom. */
function choices(entry: CityEntry, isMax: boolean): [ButtonCallback, string][] {
  if (isUnderWork(entry)) return [['_onEmpireCancel', '✕ CANCEL BUILD']];
  const list: [ButtonCallback, string][] = [];
  if (!isMax) {
    const cost = host.getUpgradeCost?.(entry.id, entry.level);
    const gold = cost?.gold ?? 0;
    const kp = cost?.kp ? ` 📚${cost.kp}` : '';
    list.push(['_onEmpireUpgrade', `⬆ UPGRADE 💰${host.formatCoins?.(gold) ?? gold}${kp}`]);
  }
  const goods = [
    entry.storedGold > 0 && `💰 ${entry.storedGold}`,
    entry.storedKP > 0 && `📚 ${entry.storedKP}`,
  ].filter(text => text !== false);
  if (goods.length > 0) list.push(['_onEmpireCollect', `COLLECT ${goods.join(' + ')}`]);
  return list;
}

export function _drawPopup(ctx: CanvasRenderingContext2D, now: number): void {
  if (!popup) return;
  const age = now - popup.at;
  if (age > LIFE_MS) {
    closePopup();
    return;
  }
  const { entry } = popup;
  const maxLevel =
    host.getBuildingMaxLevel?.(entry.id, host._getTownHallLevel?.() ?? 1) ?? UNKNOWN_MAX_LEVEL;
  const isMax = entry.level >= maxLevel;
  const labels = choices(entry, isMax);
  const height = 54 + BUTTON.pitch * labels.length;
  const slide = 12 * Math.max(0, 1 - age / 300);
  const left = clamp(popup.x - WIDTH / 2, 4, Math.max(4, iso._viewW - WIDTH - 4));
  const top = Math.max(4, popup.y - slide - height - 12);
  const middle = left + WIDTH / 2;

  ctx.save();
  ctx.globalAlpha = clamp(Math.min(age / 200, (LIFE_MS - age) / 400), 0, 1);
  ctx.textAlign = 'center';
  panel(ctx, { x: left, y: top, w: WIDTH, h: height }, 8, 'rgba(6, 16, 24, 0.95)', '#f8c23c', 1.5);
  const line = (text: string, y: number, font: string, colour: string) => {
    ctx.font = `${font} ${BODY}`;
    ctx.fillStyle = colour;
    ctx.fillText(text, middle, y, WIDTH - 12);
  };
  line(entry.def.name, top + 18, 'bold 13px', '#fcd34d');
  line(stateOf(entry, isMax), top + 32, '10px', '#c4dbe2');
  line(entry.def.desc, top + 44, '10px', '#9db8c1');
  popup.buttons = labels.map(([callback, label], i) => {
    const y = top + height - BUTTON.pitch * (i + 1);
    const box = { x: middle - BUTTON.w / 2, y, w: BUTTON.w, h: BUTTON.h };
    const [tint, edge, text] = COLOURS[callback];
    panel(ctx, box, 5, tint, edge, 1);
    ctx.font = `bold 10px ${BODY}`;
    ctx.fillStyle = text;
    ctx.fillText(label, middle, y + 13, BUTTON.w - 6);
    return { box, callback };
  });
  ctx.restore();
}

function stateOf(entry: CityEntry, isMax: boolean): string {
  if (isUnderWork(entry)) return `Building... ${entry.progress}/${entry.totalWork}`;
  return `Level ${entry.level}${isMax ? ' (MAX)' : ''}`;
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
