/** The steps of one world colour, from the night side of the sky to lamplight. */
export interface Tones {
  ink: string;
  sky: string;
  horizon: string;
  far: string;
  mid: string;
  shade: string;
  base: string;
  lit: string;
  glow: string;
}

/**
 * Needs all six digits after the #; a short form such as #fff would give NaN.
 */
const channels = (hex: string) => [1, 3, 5].map(at => parseInt(hex.slice(at, at + 2), 16));

/**
 * Share 0 gives from and 1 gives to. A tenth of the way from #78350F to #F59E0B is #85400f: red
 * goes from 120 to 132.5, rounded to 133, and the padding keeps the zero of 0f.
 */
export function mix(from: string, to: string, share: number): string {
  const target = channels(to);
  const mixed = channels(from).map((value, i) => Math.round(value + (target[i]! - value) * share));
  return `#${mixed.map(value => value.toString(16).padStart(2, '0')).join('')}`;
}

export function tonesOf(colour: string, dark: string): Tones {
  return {
    ink: mix(dark, '#061018', 0.45),
    sky: mix(dark, colour, 0.1),
    horizon: mix(dark, colour, 0.3),
    far: mix(dark, colour, 0.42),
    mid: mix(dark, colour, 0.56),
    shade: mix(dark, colour, 0.72),
    base: colour,
    lit: mix(colour, '#fff3db', 0.52),
    glow: '#ffe9b0',
  };
}
