import { fetchPicture } from '../../../shared/file-line';
import { _bust } from '../assets/release-token';
import { guarded, messageOf } from '../guarded';
import { publish } from '../hooks/publish';
import { TERRAIN } from '../terrain-height';
import { SEA_Y, type WorldPoint } from '../world-layout';

/** Red, green, blue and alpha of a square, row by row. */
type Pixels = Pick<ImageData, 'data' | 'width'>;
type Rgb = [red: number, green: number, blue: number];

const isRiverBed = ([red, green, blue]: Rgb) => blue > 150 && red < 90 && green < 120;
const isFir = ([red, green, blue]: Rgb) => red > 180 && green < 90 && blue < 90;

const rgbAt = (data: Uint8ClampedArray, at: number): Rgb => [
  data[at * 4],
  data[at * 4 + 1],
  data[at * 4 + 2],
];

/** `u` and `v` run from 0 to 1 over the image. */
function splatPixel(u: number, v: number): Rgb | null {
  const { splat, splatN } = TERRAIN;
  if (!splat || !(u >= 0 && u <= 1 && v >= 0 && v <= 1)) return null;
  return rgbAt(splat, Math.round(v * (splatN - 1)) * splatN + Math.round(u * (splatN - 1)));
}

export const splatAt = (x: number, z: number): Rgb | null =>
  splatPixel((x - TERRAIN.cx) / TERRAIN.span + 0.5, (z - TERRAIN.cz) / TERRAIN.span + 0.5);

/** The brightness of the first image is the height; blue in the second carves the river's bed. */
export function takeTerrain(heights: Pixels, splat: Pixels | null): void {
  const N = heights.width;
  Object.assign(TERRAIN, { N, splat: splat?.data ?? null, splatN: splat?.width ?? 0 });
  TERRAIN.hgt = Float32Array.from({ length: N * N }, (_, at) => {
    const [red, green, blue] = rgbAt(heights.data, at);
    const light = (0.299 * red + 0.587 * green + 0.114 * blue) / 255;
    const height = TERRAIN.hmin + (TERRAIN.hmax - TERRAIN.hmin) * light;
    const mark = splatPixel((at % N) / (N - 1), Math.floor(at / N) / (N - 1));
    return mark && isRiverBed(mark) ? Math.min(height, SEA_Y - 1.2) : height;
  });
  TERRAIN.ready = true;
}

/** The red among every eighth pixel of every eighth row, lowest z first. */
export function firMarks(): WorldPoint[] {
  const { splat, splatN, span, cx, cz } = TERRAIN;
  const offsetOf = (pixel: number) => (pixel / (splatN - 1) - 0.5) * span;
  const marks: WorldPoint[] = [];
  for (let row = 0; splat && row < splatN; row += 8) {
    for (let column = 0; column < splatN; column += 8) {
      if (!isFir(rgbAt(splat, row * splatN + column))) continue;
      marks.push({ x: cx + offsetOf(column), z: cz + offsetOf(row) });
    }
  }
  return marks;
}

async function readImage(address: string): Promise<Pixels> {
  const image = await fetchPicture(_bust(address));
  const pen = document.createElement('canvas').getContext('2d', { willReadFrequently: true });
  if (!image || !pen) throw new Error(`load ${address}`);
  pen.canvas.width = pen.canvas.height = image.width;
  pen.drawImage(image, 0, 0);
  return pen.getImageData(0, 0, image.width, image.width);
}

/** Without the height image nothing happens; without the other, no river is carved and no fir set. */
export async function loadTerrainSystem(heightUrl: string, splatUrl: string, onReady?: () => void) {
  try {
    takeTerrain(
      ...(await Promise.all([readImage(heightUrl), readImage(splatUrl).catch(() => null)])),
    );
  } catch (error) {
    console.warn('[TerrainSystem] load fail', messageOf(error));
    publish({ __terrainErr: messageOf(error) });
    return;
  }
  const { N, span, splat } = TERRAIN;
  publish({ __terrainInfo: { N, span, splat: splat !== null, ready: true } });
  guarded('[TerrainSystem] onReady', () => onReady?.());
}
