/*
 * Fills the `clips` element with one button for each animation clip and plays the chosen clip on
 * the model. The caller gets the mixer and has to advance it on every frame, or nothing moves. A
 * press starts the clip and draws the row again with that button marked.
 */
import { html, render } from 'lit-html';
import { type AnimationAction, type AnimationClip, AnimationMixer } from 'three';
import type { GLTF } from 'three/addons/loaders/GLTFLoader.js';
import { part } from '../page';

const FADE_SECONDS = 0.25;

/** Starts the first clip. A model without clips has no mixer. */
export function offerClips({ scene, animations }: GLTF): AnimationMixer | undefined {
  if (animations.length === 0) {
    render(html`<small>no animation clips in this model (static mesh)</small>`, part('clips'));
    return undefined;
  }
  const mixer = new AnimationMixer(scene);
  let playing: AnimationAction | undefined;

  function play(clip: AnimationClip): void {
    const action = mixer.clipAction(clip);
    // The mixer gives the same action for the same clip, so a second press restarts the clip
    // without fading it out against itself.
    if (playing !== action) playing?.fadeOut(FADE_SECONDS);
    playing = action.reset().fadeIn(FADE_SECONDS).play();
  }

  function draw(pressed?: AnimationClip): void {
    const buttons = animations.map((clip, index) => {
      const press = () => {
        play(clip);
        draw(clip);
      };
      return html`<button class="tile ${clip === pressed ? 'on' : ''}" @click=${press}>
        ${clip.name || `clip ${index}`}</button>`;
    });
    render(buttons, part('clips'));
  }

  play(animations[0]);
  draw();
  return mixer;
}
