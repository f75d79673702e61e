/*
 * Shows a character model on a turntable, with loading progress, frame rate, model facts and clip
 * buttons around it. The address comes from the `model` parameter of the page or is that of the
 * rigged hero, and if that load fails the static hero is tried once. The render loop starts before
 * any model is there, so the mixer stays undefined until a model with clips has been shown.
 */
import { type AnimationMixer, LoadingManager, Timer } from 'three';
import { makeModelLoader } from '../../../shared-3d/downloads';
import { messageOf, part } from '../page';
import { offerClips } from './clip-buttons';
import { drawModelFacts } from './model-facts';
import { isOwnAddress } from './own-address';
import { openTurntable } from './turntable';

const RIGGED_HERO = 'assets/characters3d/hero_paladin/rig_walking_glb_url.glb';
const STATIC_HERO = 'img/empire/models/hero_paladin.glb';
const FRAMES_PER_READING = 30;

const clock = new Timer();
let mixer: AnimationMixer | undefined;
let frames = 0;
let lastReadingMs = performance.now();

function write(id: string, text: string): void {
  part(id).textContent = text;
}

addEventListener('error', event => write('err', event.message));

const turntable = openTurntable(part('c'), nowMs => {
  clock.update(nowMs);
  mixer?.update(clock.getDelta());
  if (++frames % FRAMES_PER_READING !== 0) return;
  // Averages over the last 30 frames: if they took 500 ms, this writes 60 fps.
  write('status', `${Math.floor((FRAMES_PER_READING * 1000) / (nowMs - lastReadingMs))} fps`);
  lastReadingMs = nowMs;
});

// A model can name further files, and those must be ours as well.
const loader = makeModelLoader(
  new LoadingManager().setURLModifier(address => {
    // Embedded data has no origin that could match the page's, but it comes from no other host
    // either, so it passes first.
    if (address.startsWith('data:') || isOwnAddress(address, location.href)) return address;
    throw new Error(`${address} lies on another host`);
  }),
);

function showProgress({ loaded, total }: ProgressEvent): void {
  // The total is 0 when the length of the file is not known, and then only the amount so far can
  // be told.
  const amount = total
    ? `${Math.round((100 * loaded) / total)}%`
    : `${Math.floor(loaded / 1024)}KB`;
  write('status', `loading ${amount}`);
}

async function showModel(address: string): Promise<void> {
  write('modelName', address.slice(address.lastIndexOf('/') + 1));
  const model = await loader.loadAsync(address, showProgress);
  turntable.stand(model.scene);
  drawModelFacts(model);
  mixer = offerClips(model);
}

function wantedModel(): string {
  // With `||` an empty `model=` also leads to the default.
  const asked = new URLSearchParams(location.search).get('model') || RIGGED_HERO;
  if (isOwnAddress(asked, location.href)) return asked;
  write('err', 'only models from this site are loaded — showing the rigged hero.');
  return RIGGED_HERO;
}

showModel(wantedModel())
  .catch(() => {
    write('err', 'rigged model not found yet — showing static original.');
    // Returned, so that a failure of this second load reaches the last `catch`.
    return showModel(STATIC_HERO);
  })
  .catch(error => write('err', `load error: ${messageOf(error)}`));
