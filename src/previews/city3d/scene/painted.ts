import {
  CanvasTexture,
  Mesh,
  MeshBasicMaterial,
  PlaneGeometry,
  SpriteMaterial,
  type SpriteMaterialParameters,
  SRGBColorSpace,
  type Texture,
} from 'three';

type Pen = CanvasRenderingContext2D;
/** From the middle, 0, to the rim, 1. */
export type Stops = readonly (readonly [at: number, colour: string])[];

export function makePen(width: number, height: number): Pen {
  return Object.assign(document.createElement('canvas'), { width, height }).getContext('2d')!;
}

export function paintedTexture(width: number, height: number, paint: (pen: Pen) => void): Texture {
  const pen = makePen(width, height);
  paint(pen);
  return Object.assign(new CanvasTexture(pen.canvas), {
    colorSpace: SRGBColorSpace,
    anisotropy: 4,
  });
}

/** Lays a round gradient over the picture; its last colour goes on beyond the rim. */
export function fillRound(pen: Pen, x: number, y: number, radius: number, stops: Stops): void {
  const gradient = pen.createRadialGradient(x, y, 0, x, y, radius);
  for (const [at, colour] of stops) gradient.addColorStop(at, colour);
  pen.fillStyle = gradient;
  pen.fillRect(0, 0, pen.canvas.width, pen.canvas.height);
}

export const roundTexture = (side: number, stops: Stops): Texture =>
  paintedTexture(side, side, pen => fillRound(pen, side / 2, side / 2, side / 2, stops));

/** Centred letters in a book face, whose colours run evenly from `top` down to `bottom`. */
export function setLettering(
  pen: Pen,
  px: number,
  top: number,
  bottom: number,
  colours: readonly string[],
): void {
  const gradient = pen.createLinearGradient(0, top, 0, bottom);
  for (const [index, colour] of colours.entries())
    gradient.addColorStop(index / (colours.length - 1), colour);
  Object.assign(pen, {
    font: `bold ${px}px Georgia, serif`,
    textAlign: 'center',
    textBaseline: 'middle',
    lineJoin: 'round',
    lineWidth: 4,
    fillStyle: gradient,
  });
}

export const spriteMaterial = (map: Texture, more: SpriteMaterialParameters = {}): SpriteMaterial =>
  new SpriteMaterial({ map, transparent: true, depthWrite: false, toneMapped: false, ...more });

/** A soft spot of colour to lay on the ground, 2 units across. Its copies share shape and picture. */
export function groundDisc(side: number, stops: Stops, opacity: number): Mesh {
  const material = new MeshBasicMaterial({
    map: roundTexture(side, stops),
    transparent: true,
    opacity,
    depthWrite: false,
  });
  return Object.assign(new Mesh(new PlaneGeometry(2, 2).rotateX(-Math.PI / 2), material), {
    renderOrder: -1,
  });
}

/** Makes each value once, when it is first asked for. */
export function madeOnce<Key, Value>(make: (key: Key) => Value): (key: Key) => Value {
  const made = new Map<Key, Value>();
  return key => {
    if (!made.has(key)) made.set(key, make(key));
    return made.get(key) as Value;
  };
}
