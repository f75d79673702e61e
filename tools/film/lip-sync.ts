export const WIDEST_OPENING = 4;

export interface Mouth {
  /** From 0, closed, to `WIDEST_OPENING`. */
  opening: number;
  /** Pursed as for "oo", not spread as for "ee". */
  round: boolean;
}

export const CLOSED: Mouth = { opening: 0, round: false };

/** Shares of the loud frames' level. */
const SILENCE = 0.1;
/** A sound that changes by this share of its level from sample to sample is a hiss. */
const HISS = 0.9;

function measure(samples: Float32Array) {
  let [energy, change] = [0, 0];
  for (let i = 1; i < samples.length; i++) {
    energy += samples[i] ** 2;
    change += (samples[i] - samples[i - 1]) ** 2;
  }
  return {
    level: Math.sqrt(energy / (samples.length || 1)),
    brightness: Math.sqrt(change / (energy || 1)),
  };
}

const quantile = (values: number[], share: number) =>
  values.toSorted((a, b) => a - b)[Math.floor((values.length - 1) * share)] ?? 0;

/** A mouth for each frame: loud sounds open it, dull ones purse it, and a hiss shows only teeth. */
export function mouthsFor(voice: Float32Array, samplesPerFrame: number): Mouth[] {
  const frames = Array.from({ length: Math.ceil(voice.length / samplesPerFrame) }, (_, i) =>
    measure(voice.subarray(i * samplesPerFrame, (i + 1) * samplesPerFrame)),
  );
  const peak = Math.max(...frames.map(frame => frame.level));
  const spoken = frames.filter(frame => frame.level > peak * SILENCE);
  const loud = quantile(
    spoken.map(frame => frame.level),
    0.9,
  );
  const dull = quantile(
    spoken.map(frame => frame.brightness),
    0.35,
  );
  let opening = 0;
  return frames.map(({ level, brightness }) => {
    const share = level > peak * SILENCE ? Math.min(1, level / loud) : 0;
    const wanted = Math.ceil(share ** 1.5 * (brightness > HISS ? 1 : WIDEST_OPENING));
    // A jaw has weight: jumping all the way in one frame looks like flicker.
    opening = Math.max(opening - 2, Math.min(opening + 2, wanted));
    return opening ? { opening, round: brightness <= dull } : CLOSED;
  });
}
