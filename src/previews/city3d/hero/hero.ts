/*
 * Shows a flat picture at the start of the patrol, swaps it for the animated figure once that has
 * loaded, and then keeps the figure walking. The loader pushes a complete entry into an array
 * owned by the caller, and the per-frame mover reads the same array, so a hero still loading is
 * simply not in it yet. Each entry is both the walker whose position the patrol changes and the
 * holder of the model and clips that follow it.
 */
import { type AnimationAction, Sprite, SpriteMaterial } from 'three';
import { fetchTexture } from '../../../shared-3d/downloads';
import type { City } from '../city';
import { addFinished, FINISHES } from '../scene/finishes';
import { animate, autoFit, type Fit, loadModel, standAt } from '../scene/models';
import type { Stage } from '../scene/stage';
import { PATROL, type Patroller, walkPatrol } from './patrol';
import { HERO_CLIPS, type HeroClip, type HeroRank, heroFile } from './ranks';

const STAND_IN = 'img/avatar_king.png';
const FADE_S = 0.25;

export interface Hero extends Patroller {
  fit: Fit;
  actions: Partial<Record<HeroClip, AnimationAction>>;
  current: HeroClip;
}

function billboard({ scene }: Stage, url: string, side: number): Sprite {
  const sprite = new Sprite(new SpriteMaterial({ map: fetchTexture(url), alphaTest: 0.05 }));
  sprite.scale.set(side, side, 1);
  // A sprite hangs by its centre, so half its side lifts the lower edge to 0: a king of 6.2 sits
  // at 3.1.
  sprite.position.set(PATROL[0].x, side / 2, PATROL[0].z);
  scene.add(sprite);
  return sprite;
}

/** A picture stands in until the figure has come, and for good if it does not. */
export async function loadAnimatedHero(
  stage: Stage,
  rank: HeroRank,
  heroes: Hero[],
): Promise<void> {
  const standIn = billboard(stage, STAND_IN, rank.targetH);
  const [primary, ...others] = HERO_CLIPS;
  const figure = await loadModel(heroFile(rank.key, primary));
  if (!figure) return;
  standIn.removeFromParent();
  standIn.material.map?.dispose();

  const fit = autoFit(figure.scene, rank.targetH);
  standAt(fit, PATROL[0], 0);
  addFinished(stage, figure.scene, FINISHES.hero);
  const [idle] = figure.animations;
  const mixer = animate(stage, figure.scene, idle);
  const actions: Hero['actions'] = { [primary]: idle && mixer.clipAction(idle) };
  // A clip that fails to load just leaves its key out; the hero still joins the list.
  await Promise.all(
    others.map(async name => {
      const clip = (await loadModel(heroFile(rank.key, name)))?.animations[0];
      if (clip) actions[name] = mixer.clipAction(clip);
    }),
  );
  heroes.push({ ...PATROL[0], segIdx: 0, t: 0, headingRad: 0, fit, actions, current: primary });
}

export function moveHeroes(city: City, heroes: readonly Hero[], dt: number): void {
  for (const hero of heroes) {
    // The patrol changes the hero's x, z and heading, which the next call passes on to the model,
    // so this order keeps the two in step.
    walkPatrol(hero, city.buildings, dt);
    standAt(hero.fit, hero, 0, hero.headingRad);
    const { actions, current } = hero;
    // Without a walk clip the hero glides on in its first pose. Once walking, it skips the
    // cross-fade, which would otherwise restart in each frame.
    if (current === 'walk' || !actions.walk) continue;
    actions[current]?.fadeOut(FADE_S);
    actions.walk.reset().fadeIn(FADE_S).play();
    hero.current = 'walk';
  }
}
