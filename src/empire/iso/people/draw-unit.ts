/*
 * Paints one unit for the moment given by now, without changing the unit. The tile position
 * becomes a screen point, units well outside the view are dropped, and shadow, work scene, body
 * and bubble follow in that order. The body is a supplied picture if one has arrived, otherwise a
 * drawn figure dressed from the tables here. The grid position also shifts the animations in time,
 * so that units on different tiles tend to be out of step.
 */
import { iso } from '../city';
import { host } from '../host';
import { picture } from '../pictures/optional-pictures';
import { _facingFlip, _isoX, _isoY, clamp } from '../projection';
import { dot, rect } from '../toy/details';
import { CAST, PAINT } from '../toy/paint';
import { drawFigure, type Headwear, type Look } from './figure';
import type { Tool, Unit } from './units';

type Pen = CanvasRenderingContext2D;

/** What a trade wears, and the name of its optional pictures. */
const TRADES: Record<Tool, { headwear: Headwear; isWoman: boolean; sprite: string }> = {
  hoe: { headwear: 'straw', isWoman: false, sprite: 'farmer' },
  axe: { headwear: 'none', isWoman: false, sprite: 'guard' },
  basket: { headwear: 'kerchief', isWoman: true, sprite: 'merchant' },
  scroll: { headwear: 'cap', isWoman: false, sprite: 'scholar' },
  pickaxe: { headwear: 'helmet', isWoman: false, sprite: 'miner' },
};

/** The hero's clothes grow with the player's rank. */
const RANKS: Record<string, { headwear: Headwear; tunic: string; cloak?: string }> = {
  peasant: { headwear: 'none', tunic: '#f3e5ca' },
  scout: { headwear: 'feather', tunic: '#5b9a58', cloak: '#3d7a4c' },
  knight: { headwear: 'steel', tunic: '#a9b6c4', cloak: '#3f86b5' },
  noble: { headwear: 'fur', tunic: '#8566b8', cloak: '#5d4189' },
  king: { headwear: 'crown', tunic: '#dc5140', cloak: '#2e6796' },
  paladin: { headwear: 'circlet', tunic: '#fffaf0', cloak: '#3f86b5' },
  emperor: { headwear: 'tallCrown', tunic: '#f8bb3d', cloak: '#ab3639' },
};

/**
 * _drawBubble takes its index modulo 8, so that number must follow the length of this list.
 */
const _BUBBLE_TEXTS = ['2+3', '5×4', '10-7', '8÷2', '📖', '💡', '⭐', '✓'];
/**
 * Side of a supplied picture as a multiple of 64 pixels at zoom 1.
 */
const _VILLAGER_SCALE = 1.4;
const _HERO_SCALE = 1.85;
/** As on the player's portrait. */
const HERO_SKIN = '#f6c9a4';

const isCelebrating = (now: number) => now < iso._celebrateUntil;

export function _drawUnit(ctx: Pen, unit: Unit, now: number): void {
  const x = _isoX(unit.wx, unit.wy);
  const y = _isoY(unit.wx, unit.wy);
  const { zoom } = iso._cam;
  const size = (unit.isHero ? 1.42 : 1.12) * zoom;
  // The point is at the feet and everything rises from it: the bubble reaches 67 units up. A unit
  // below the view is therefore kept for 90 units, one above it for 20.
  if (x < -60 * size || y < -20 * size || x > iso._viewW + 60 * size || y > iso._viewH + 90 * size)
    return;
  const isWalking = unit.state === 'walk';
  const flip = _facingFlip(unit.facing);
  const hop = isCelebrating(now)
    ? Math.abs(Math.sin(now / (unit.isHero ? 120 : 130) + unit.wx)) * (unit.isHero ? 7 : 6)
    : isWalking
      ? Math.abs(Math.sin(unit.walkPhase)) * 1.1
      : 0;

  ctx.save();
  ctx.translate(x, y);
  ctx.scale(size, size);
  ctx.beginPath();
  // An end angle of 7 exceeds a full turn of about 6.28, which canvas draws as the whole ellipse.
  // The shadow comes before flip and hop, so it falls to the right for every facing and stays on
  // the ground.
  ctx.ellipse(5, 0.6, 11, 4.2, 0, 0, 7);
  ctx.fillStyle = CAST;
  ctx.fill();
  const own = spriteOf(unit);
  // A standing hero counts too, as its job is 'hero': it gets bubbles but no work scene.
  const isAtWork = !isWalking && unit.job !== undefined && unit.job !== 'wander';
  ctx.scale(flip, 1);
  if (isAtWork && !unit.isHero) workScene(ctx, unit, now);
  ctx.translate(0, -hop);
  if (own) {
    // Dividing by size cancels the scale set above. A villager's picture is 64 × 1.4 / 1.12 = 80
    // local units, hence 89.6 pixels at zoom 1.
    const side = (64 * (unit.isHero ? _HERO_SCALE : _VILLAGER_SCALE) * zoom) / size;
    ctx.drawImage(own, -side / 2, -side, side, side);
  } else {
    drawFigure(ctx, lookOf(unit), {
      swing: isWalking ? 3.6 * Math.sin(unit.walkPhase) : 0,
      isSeenFromBehind: isWalking && (unit.facing === 'ne' || unit.facing === 'nw'),
      armsUp: isAtWork && unit.job === 'carry',
    });
  }
  ctx.restore();
  // Drawn after restore, in screen coordinates, because the mirroring would turn the text around.
  // Just its side follows flip.
  if (isAtWork) _drawBubble(ctx, x + 9 * size * flip, y - 58 * size, size, now, unit);
}

function lookOf(unit: Unit): Look {
  if (!unit.isHero) {
    const { headwear, isWoman } = TRADES[unit.tool];
    return {
      tunic: unit.color,
      legs: unit.pants,
      skin: unit.skin,
      hair: unit.hair,
      headwear,
      isWoman,
      tool: unit.tool,
    };
  }
  // The first fallback covers a host that names no stage, the second a stage that has no row in
  // RANKS.
  const rank = RANKS[host._getAvatarStage?.() ?? 'peasant'] ?? RANKS['peasant']!;
  return {
    ...rank,
    legs: '#7d4a34',
    skin: HERO_SKIN,
    hair: '#8a5430',
    isWoman: host._getPlayerGender?.() === 'f',
  };
}

/**
 * Tries the hero's picture for stage and gender, then the 'm' one, then the picture of the trade.
 * Undefined makes the caller draw a figure instead.
 */
function spriteOf(unit: Unit): HTMLImageElement | undefined {
  if (unit.isHero) {
    const stage = host._getAvatarStage?.() ?? 'peasant';
    const gender = host._getPlayerGender?.() === 'f' ? 'f' : 'm';
    const hero = (letter: string) => picture(`img/empire/hero/hero_${stage}_${letter}.png`);
    const own = hero(gender) ?? hero('m');
    if (own) return own;
  }
  const { sprite } = TRADES[unit.tool];
  const standing = picture(`img/villagers/${sprite}.png`);
  const frame = (number: number) => picture(`img/villagers/${sprite}_walk_${number}.png`);
  // A few missing steps would make the walker flicker.
  if (!standing || unit.state !== 'walk' || !frame(4)) return standing;
  // walkFrame runs from 0 to 3, the files from 1 to 4.
  return frame(unit.walkFrame + 1) ?? standing;
}

/** What a villager does where it stands, behind its back. */
function workScene(ctx: Pen, unit: Unit, now: number): void {
  const beat = now / 400 + 2.3 * unit.wx + 1.7 * unit.wy;
  if (unit.job === 'fish') {
    const dip = 2 * Math.sin(beat * 0.3);
    ctx.beginPath();
    ctx.moveTo(5, -16);
    ctx.quadraticCurveTo(16, -48, 26, -34 + dip);
    ctx.lineWidth = 1.8;
    ctx.lineCap = 'round';
    ctx.strokeStyle = PAINT.wood[2];
    ctx.stroke();
    // The height takes dip out again, so the line ends at 3 × sin(beat), just above the float,
    // wherever the rod's tip is.
    rect(ctx, 25.6, -34 + dip, 0.8, 34 - dip + 3 * Math.sin(beat), 'rgba(255, 255, 255, 0.8)');
    dot(ctx, 26, 2 + 3 * Math.sin(beat), 2, PAINT.red[1]);
  } else if (unit.job === 'farm') {
    // Seeds are in the air for about 40% of the time, while the sine is above 0.3.
    if (Math.sin(1.5 * beat) <= 0.3) return;
    const throwBy = 4 * Math.sin(3 * beat);
    dot(ctx, 12 + throwBy, -2, 1.8, PAINT.soil[1]);
    dot(ctx, 15 - throwBy, -6, 1.3, PAINT.soil[2]);
  } else if (unit.job === 'gather') {
    for (let i = 0; i < 3; i++) {
      // 2.1 radians are about a third of a turn, which spreads the sparks evenly.
      const angle = beat + 2.1 * i;
      ctx.globalAlpha = clamp(0.5 + 0.4 * Math.sin(2 * angle), 0, 1);
      dot(
        ctx,
        15 * Math.cos(angle),
        -30 + 7 * Math.sin(angle),
        1.7,
        i % 2 === 0 ? '#A78BFA' : '#FCD34D',
      );
      // The figure is painted next in the same canvas state and would otherwise be translucent.
      ctx.globalAlpha = 1;
    }
  } else if (unit.job === 'carry') {
    const y = -55 - 1.5 * Math.abs(Math.sin(0.5 * beat));
    rect(ctx, -8, y, 16, 12, PAINT.woodPale[1]);
    rect(ctx, 2, y, 6, 12, PAINT.woodPale[2]);
    for (const at of [0, 10]) rect(ctx, -8, y + at, 16, 2, PAINT.wood[1]);
  }
}

/** Three of twelve cycles long a walker thinks aloud; each at its own time. */
function _drawBubble(ctx: Pen, x: number, y: number, size: number, now: number, unit: Unit): void {
  const period = 4200;
  const clock = now / period + 3.7 * unit.wx;
  // Cycles 0 to 2 of 12 show the bubble: 12.6 seconds out of every 50.4.
  const cycle = Math.floor(clock) % 12;
  if (cycle > 2) return;
  const age = (clock - Math.floor(clock)) * period;
  // Fades in during the first 600 ms, holds through cycle 1, and in cycle 2 falls from 1 at 2800
  // ms to 0 at 4200 ms. Before 2800 ms the formula exceeds 1, which the clamp below catches.
  const alpha = cycle === 0 ? age / 600 : cycle === 1 ? 1 : 1 - (age - 2800) / 1400;
  ctx.save();
  ctx.globalAlpha = clamp(alpha, 0, 0.85);
  ctx.translate(x, y);
  ctx.scale(size, size);
  ctx.fillStyle = '#fff3db';
  ctx.beginPath();
  ctx.roundRect(-14, -9, 28, 17, 7);
  ctx.fill();
  dot(ctx, -4, 10.4, 2.2, '#fff3db');
  dot(ctx, -7, 14, 1.3, '#fff3db');
  ctx.fillStyle = '#1E293B';
  ctx.font = 'bold 9.5px "Russo One", "Lexend Variable", Lexend, sans-serif';
  ctx.textAlign = 'center';
  ctx.fillText(_BUBBLE_TEXTS[Math.floor(7 * unit.wx + 3 * unit.wy) % 8]!, 0, 3);
  ctx.restore();
}
