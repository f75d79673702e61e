/** The hero grows with the player's learning. Points and tier last for one visit. */
import { html, render } from 'lit-html';
import { $ } from '../../../shared/element';
import { cssColour } from '../../engine/effects/feedback';
import { swapHeroMesh } from '../../engine/hero/hero-model';
import { replay } from '../../engine/messages';
import { sfx } from '../../engine/sound/effects';
import { player } from '../../engine/view-state';
import { applyTierFX } from './avatar-effects';
import { AVATAR_TIERS, type AvatarTier, avatarTierForPoints } from './avatar-tiers';

const CARD_MS = 3000;

export const avatar = { points: 0, tier: AVATAR_TIERS[0], gender: 'm' as 'm' | 'f' };

let cardTimer: number | undefined;

function showEvolutionCard({ tier, name, blurb, accent }: AvatarTier): void {
  const layer = $('avatar-evo')!;
  const card = html`<section class="ceremony" style="--c:${cssColour(accent)}">
    <p>✦ EVOLUTION ✦</p><p>Tier ${tier}</p><h1>${name}</h1><p>${blurb}</p>
    <b>${avatar.points.toLocaleString()} Knowledge Points</b></section>`;
  render(card, layer);
  replay(layer, 'show');
  clearTimeout(cardTimer);
  cardTimer = window.setTimeout(() => layer.classList.remove('show'), CARD_MS);
}

export function dressHero(): void {
  if (player.hero) applyTierFX(player.hero, avatar.tier);
}

/** Without a hero nothing changes, and the next points try again. */
export function applyAvatarTier(tier: AvatarTier): void {
  if (!player.hero) return;
  avatar.tier = tier;
  if (tier.real && tier.swap) swapHeroMesh(tier.swap, dressHero);
  else dressHero();
  showEvolutionCard(tier);
}

/** Sets the points. The tier only ever rises, and goes straight to the highest one reached. */
export function checkAvatarEvolution(points: number) {
  avatar.points = Math.trunc(points) || 0;
  const reached = avatarTierForPoints(avatar.points);
  const evolved = reached.tier > avatar.tier.tier;
  if (evolved) {
    applyAvatarTier(reached);
    sfx('success');
  }
  const { tier, name } = evolved ? reached : avatar.tier;
  return { evolved, tier, name };
}

export const grantAvatarPoints = (points: number) =>
  checkAvatarEvolution(avatar.points + (Math.trunc(points) || 0));
