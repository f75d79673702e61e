/** The avatar, for test drivers. Nothing in play goes through here. */
import { heroMotion } from '../../engine/hero/hero-actions';
import { swapHeroMesh } from '../../engine/hero/hero-model';
import { toDecimals } from '../../engine/hooks/publish';
import { player } from '../../engine/view-state';
import {
  applyAvatarTier,
  avatar,
  checkAvatarEvolution,
  dressHero,
  grantAvatarPoints,
} from './avatar';
import { AVATAR_TIERS, avatarModelPath } from './avatar-tiers';

/**
 * Gives undefined for an unknown or absent number and leaves the fallback to the caller: `apply`
 * takes the first tier, `modelPath` the current one.
 */
const tierNumbered = (tier?: number) => AVATAR_TIERS.find(each => each.tier === tier);

export const avatarHooks = {
  tiers: AVATAR_TIERS,
  get points() {
    return avatar.points;
  },
  get gender() {
    return avatar.gender;
  },
  tier: () => avatar.tier.tier,
  grant: grantAvatarPoints,
  set: checkAvatarEvolution,
  // Can also lower the tier, which points alone cannot do, and leaves the points as they are. The
  // name is returned even when there is no hero to change.
  apply(number: number) {
    const tier = tierNumbered(number) ?? AVATAR_TIERS[0];
    applyAvatarTier(tier);
    return tier.name;
  },
  setGender: (gender: string) => (avatar.gender = gender === 'f' ? 'f' : 'm'),
  modelPath: (tier?: number) => avatarModelPath(tierNumbered(tier) ?? avatar.tier, avatar.gender),
  // The hero is dressed only if the callback finds a different object in `player.hero` than before
  // the swap.
  testSwap(path: string) {
    const before = player.hero;
    swapHeroMesh(path, () => player.hero !== before && dressHero());
    return path;
  },
  // Without a hero the empty value itself is returned. A changed `uuid` shows that the hero object
  // was replaced.
  heroInfo() {
    const { hero } = player;
    const { rig } = heroMotion;
    return (
      hero && {
        uuid: hero.uuid,
        x: toDecimals(hero.position.x, 2),
        z: toDecimals(hero.position.z, 2),
        hasMixer: !!rig,
        hasWalk: !!rig?.clips.has('walk'),
      }
    );
  },
};
