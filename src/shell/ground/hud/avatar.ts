/*
 * Draws the player's picture, rank badge and progress bar from the count of right answers and the
 * gender in the shared player state. The stage is worked out anew from that count at each drawing
 * and stored nowhere in the state. What was drawn last is remembered only as a mark on the image
 * element, and a changed mark swaps the picture and plays an animation.
 */
import { html, render } from 'lit-html';
import { $ } from '../../../shared/element';
import { isShipped } from '../../../shared/shipped-pictures';
import { state } from '../state/player-state';

export interface AvatarStage {
  id: string;
  /** Right answers that reach the stage. */
  min: number;
  label: string;
  /** For a queen. */
  labelF: string;
  /** Extra class of the picture. */
  cls?: string;
}

/**
 * Rows must rise by `min` and start at 0, since one search takes the last row reached and the
 * other the first row not reached. With 200 right answers that gives knight, then noble.
 */
export const AVATAR_STAGES: readonly AvatarStage[] = [
  { id: 'peasant', min: 0, label: 'PEASANT', labelF: 'PEASANT' },
  { id: 'scout', min: 50, label: 'SCOUT', labelF: 'SCOUT' },
  { id: 'knight', min: 150, label: 'KNIGHT', labelF: 'KNIGHT' },
  { id: 'noble', min: 400, label: 'NOBLE', labelF: 'NOBLE' },
  { id: 'king', min: 900, label: 'KING', labelF: 'QUEEN' },
  { id: 'paladin', min: 2000, label: 'PALADIN', labelF: 'PALADIN', cls: 'is-paladin' },
  { id: 'emperor', min: 4000, label: 'EMPEROR', labelF: 'EMPRESS', cls: 'is-emperor' },
];

const isGirl = () => state.gender === 'f';

/** How far the ruler has risen. */
export const getAvatarStage = (): AvatarStage =>
  AVATAR_STAGES.findLast(stage => state.totalCorrect >= stage.min) ?? AVATAR_STAGES[0]!;

/** Nothing for an emperor. */
export const getNextAvatarStage = (): AvatarStage | undefined =>
  AVATAR_STAGES.find(stage => stage.min > state.totalCorrect);

export const getAvatarLabel = (stage: AvatarStage): string =>
  isGirl() ? stage.labelF : stage.label;

const boySrc = (stage: AvatarStage) => `img/avatar_${stage.id}.png`;

export const getAvatarSrc = (stage: AvatarStage): string =>
  isGirl() ? `img/avatar_${stage.id}_f.png` : boySrc(stage);

export function renderAvatar(): void {
  const image = $<HTMLImageElement>('player-avatar');
  if (!image) return;
  const stage = getAvatarStage();
  showPicture(image, stage);
  const badge = $('avatar-rank-badge');
  if (badge) badge.textContent = getAvatarLabel(stage);
  const progress = $('avatar-progress');
  if (progress) render(progressTo(getNextAvatarStage(), stage), progress);
}

function showPicture(image: HTMLImageElement, stage: AvatarStage): void {
  const shown = image.dataset['stage'];
  // The gender belongs to the key, so changing it swaps the picture even within one stage.
  const key = `${stage.id}_${state.gender || 'm'}`;
  if (shown === key) return;
  image.dataset['stage'] = key;
  // This wipes running animation classes too, so it has to come before the level-up animation is
  // started.
  image.className = `player-avatar ${stage.cls ?? ''}`.trim();
  const own = getAvatarSrc(stage);
  image.src = isShipped(own) ? own : boySrc(stage);
  // The first drawing finds no earlier key and stays still.
  if (shown) avatarAnimate('levelup');
}

function progressTo(next: AvatarStage | undefined, stage: AvatarStage) {
  if (!next) return html`👑 MAX RANK`;
  const needed = next.min - stage.min;
  const done = state.totalCorrect - stage.min;
  // At 200 right answers a knight has done 50 of the 250 up to noble, so the bar stands at 20%.
  const percent = Math.min(100, Math.round((done / needed) * 100));
  return html`${done}/${needed} → ${getAvatarLabel(next)}
    <span class="bar"><i style="width:${percent}%"></i></span>`;
}

const ANIMATIONS = ['celebrate', 'shake', 'levelup'] as const;

/** Plays a short animation from its beginning, even while another one runs. */
export function avatarAnimate(cls: (typeof ANIMATIONS)[number]): void {
  const image = $('player-avatar');
  if (!image) return;
  // Only a running animation has to be stopped first; that lays out the whole page.
  if (ANIMATIONS.some(running => image.classList.contains(running))) {
    image.classList.remove(...ANIMATIONS);
    // Reading the width forces a layout without the class; otherwise removing and adding it again
    // would merge and the animation would not restart.
    void image.offsetWidth;
  }
  image.classList.add(cls);
  setTimeout(() => image.classList.remove(cls), cls === 'levelup' ? 900 : 700);
}
