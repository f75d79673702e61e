import type { Buffer } from 'node:buffer';
import { bytesOf, openPage } from './page';
import type { V3 } from './shapes/math';
import { studioTextures } from './texture';

export interface Item {
  /** Name under which the model was handed in. */
  model: string;
  at?: V3;
  /** Round the upright axis; 0 looks into the camera. */
  turnRad?: number;
  leanRad?: number;
  rollRad?: number;
  size?: number;
}

export interface Shot {
  items: Item[];
  width: number;
  height: number;
  passes?: number;
  /** `angle` in degrees from below to above; `frame` is the height seen without perspective. */
  camera: { from: V3; to: V3 } & ({ angle: number } | { frame: number });
  /** The ball that the lamps must light; the smaller, the finer the shadows. */
  lit: { at: V3; radius: number };
  /** The shadow on the ground fades out at `reach`, so that the picture's edge does not cut it. */
  floorShadow?: { depth: number; reach: number };
  haze?: { colour: string; from: number; to: number };
  light?: {
    key?: number;
    keyFrom?: V3;
    rim?: number;
    sky?: number;
    /** Tints all light, for evenings. */
    colour?: string;
    /** How brightly windows and crystals shine by themselves. */
    lamps?: number;
    /** Share of the room in glossy surfaces. */
    mirror?: number;
    exposure?: number;
    saturation?: number;
  };
}

export interface Studio {
  photograph(shot: Shot, models: Map<string, Uint8Array>): Promise<Buffer>;
  close(): Promise<void>;
}

export async function openStudio(): Promise<Studio> {
  const files = new Map<string, string | Uint8Array>(Object.entries(await studioTextures()));
  const { page, close } = await openPage('studio-page.ts', files);
  return {
    async photograph(shot, models) {
      for (const [name, file] of models) files.set(`${name}.glb`, file);
      return bytesOf(await page.evaluate(wanted => window.photograph(wanted), shot));
    },
    close,
  };
}
