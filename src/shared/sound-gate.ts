/**
 * The gate through which the sound of a view goes out. Phones open it only while a gesture is being
 * handled, and for a finger that is its lifting. On iPhones and iPads a player may start by itself
 * only after a gesture has started it once, and its volume stays full, so a gain lowers it there.
 */

/** As many players as may be asked for between two gestures. */
const SPARE_PLAYERS = 6;

let output: AudioContext | undefined;
let probe: HTMLAudioElement | undefined;
const locked = new Set<HTMLMediaElement>();
const spare: HTMLAudioElement[] = [];
const levels = new WeakMap<HTMLMediaElement, number>();
const gains = new WeakMap<HTMLMediaElement, GainNode>();

/** Wakes the output if there is one; a call or a film may have interrupted it. */
export function wakeOutput(): void {
  if (output && output.state !== 'running') output.resume().catch(() => {});
}

export function openOutput(): AudioContext | undefined {
  try {
    output ??= new AudioContext();
    wakeOutput();
  } catch {
    // Without an audio output the game is played in silence.
  }
  return output;
}

/** Lets a player that the page has made itself start at any time after the next gesture. */
export function admitPlayer<T extends HTMLMediaElement>(player: T): T {
  locked.add(player);
  return player;
}

/** A player for a clip that may have to start without a gesture. */
export function takePlayer(address: string): HTMLAudioElement {
  const player = spare.pop() ?? admitPlayer(new Audio());
  player.src = address;
  return player;
}

/** A player whose file did not come once would stay silent for ever, so it asks for the file anew. */
export function startPlayer(player: HTMLMediaElement): Promise<void> {
  if (player.error) player.load();
  return player.play();
}

export const loudnessOf = (player: HTMLMediaElement): number => levels.get(player) ?? player.volume;

export function setLoudness(player: HTMLMediaElement, level: number): void {
  levels.set(player, level);
  player.volume = level;
  const gain = gains.get(player);
  if (gain) gain.gain.value = level;
}

/** Starts the player for no time at all. */
function unlock(player: HTMLMediaElement): void {
  if (!player.paused) return;
  const { muted, preload, src } = player;
  // A clip that nobody has asked to hear yet is not fetched for this.
  const isUnasked = src && preload === 'none';
  if (isUnasked) {
    player.removeAttribute('src');
    player.load();
  }
  player.muted = true;
  player.play().catch(() => {});
  player.pause();
  player.muted = muted;
  if (isUnasked) player.src = src;
}

function sendThroughGain(player: HTMLMediaElement, audio: AudioContext): void {
  try {
    const gain = new GainNode(audio, { gain: loudnessOf(player) });
    audio.createMediaElementSource(player).connect(gain).connect(audio.destination);
    gains.set(player, gain);
  } catch {
    // Then it is heard at full volume.
  }
}

function openGate(gesture: string): void {
  const audio = openOutput();
  while (spare.length < SPARE_PLAYERS) spare.push(admitPlayer(new Audio()));
  for (const player of locked) {
    unlock(player);
    if (audio && probe?.volume === 1 && !gains.has(player)) sendThroughGain(player, audio);
  }
  // Older iPhones do not say whether a lifted finger has only scrolled, which is no gesture.
  if (navigator.userActivation || gesture === 'click') locked.clear();
}

/** Opens the gate at each gesture, and then runs `then`. */
export function openAtGesture(then?: () => void): void {
  if (!probe) {
    probe = new Audio();
    // A phone that ignores this may answer with it all the same until the script has ended.
    probe.volume = 0.5;
  }
  const onGesture = ({ type }: Event) => {
    if (navigator.userActivation?.isActive === false) return;
    openGate(type);
    then?.();
  };
  for (const type of ['pointerup', 'touchend', 'click', 'keydown']) {
    // In the capture phase, since controls keep their presses to themselves.
    addEventListener(type, onGesture, { capture: true, passive: true });
  }
}
