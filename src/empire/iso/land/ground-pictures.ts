/*
 * Lays bitmap pictures over the ground that has been painted already: one landscape for the whole
 * map if there is one, else a repeating texture for each tile. `paintGroundPictures` walks the
 * tiles of an area, lets `_tileType` name a texture and clips the picture to the tile's diamond.
 * Where a picture is absent the tile is left alone and the painted ground shows. Patterns are kept
 * for a single call, so the next call asks for the pictures again.
 */
import { picture } from '../pictures/optional-pictures';
import { GRID, TH, TW, traceDiamond } from '../projection';
import { makeCanvas } from '../toy/painted';
import { type Area, eachTile, grown } from './area';
import { FOREST_TILES } from './decor-spots';
import { _h2 } from './noise';
import { _inCave, isRiver } from './river';
import { _borderZone, type Zone } from './zones';

export const _TEX_FILES = {
  grass: 'texture_grass_lush.png',
  grass_dense: 'texture_grass_dense.png',
  grass_flowers: 'texture_grass_wildflower.png',
  dirt: 'texture_dirt_path.png',
  soil: 'texture_soil_tilled.png',
  soil_dark: 'texture_soil_dark.png',
  cobblestone: 'texture_cobblestone.png',
  sand: 'texture_sand_beach.png',
  sand_tan: 'texture_sand_tan.png',
  water_deep: 'texture_water_deep.png',
  water_shallow: 'texture_water_shallow.png',
} as const;
export type Texture = keyof typeof _TEX_FILES;

const texture = (name: Texture) => picture(`img/empire/textures/${_TEX_FILES[name]}`);
const _TEX_PAT_SIZE = 256;

/**
 * A border zone without an entry gets no texture and keeps its painted look.
 */
const BORDER_TEXTURES: Partial<Record<Zone, Texture>> = {
  forest: 'grass_dense',
  beach: 'sand',
  edge: 'grass',
};

/** What `_tileType` can answer. */
const GROUND: Texture[] = [
  'grass',
  'grass_dense',
  'dirt',
  'sand',
  'cobblestone',
  'water_deep',
  'water_shallow',
];

/**
 * The first match wins: a tile beside the river is sand even among the rocks, and a woodland tile
 * counts as dirt only when it is neither water, shore nor rock.
 */
function _tileType(gx: number, gy: number): Texture | undefined {
  const zone = _borderZone(gx, gy);
  if (zone !== 'grid') return BORDER_TEXTURES[zone];
  // The draw depends on the tile alone, so a repaint gives it the same water again.
  if (isRiver(gx, gy)) return _h2(1.1 * gx, 1.1 * gy) > 0.5 ? 'water_deep' : 'water_shallow';
  if (isRiver(gx + 1, gy) || isRiver(gx - 1, gy) || isRiver(gx, gy + 1) || isRiver(gx, gy - 1))
    return 'sand';
  if (_inCave(gx, gy)) return 'cobblestone';
  return FOREST_TILES.some(([x, y]) => x === gx && y === gy) ? 'dirt' : 'grass';
}

/** The picture scaled to a small tile, so that the pattern stays fine. */
export function _texPattern(ctx: CanvasRenderingContext2D, name: Texture): CanvasPattern | null {
  const image = texture(name);
  if (!image) return null;
  const [canvas, pen] = makeCanvas(_TEX_PAT_SIZE, _TEX_PAT_SIZE);
  pen.drawImage(image, 0, 0, _TEX_PAT_SIZE, _TEX_PAT_SIZE);
  return ctx.createPattern(canvas, 'repeat');
}

/** Covers the drawn ground where somebody has supplied a landscape or textures. */
export function paintGroundPictures(ctx: CanvasRenderingContext2D, area: Area): void {
  const master = picture('img/empire/master_terrain.jpg');
  const patterns = new Map<Texture, CanvasPattern | null>();
  const patternOf = (name: Texture) => {
    // `has` also finds a stored null, so a texture that is absent is looked up once per call and
    // not once per tile.
    if (!patterns.has(name)) patterns.set(name, _texPattern(ctx, name));
    return patterns.get(name);
  };
  if (!master && !GROUND.some(texture)) return;
  eachTile(grown(area, TW / 2, TH / 2), (gx, gy, x, y) => {
    const onMaster =
      master && gx >= 0 && gy >= 0 && gx < GRID && gy < GRID && _borderZone(gx, gy) === 'grid';
    const type = _tileType(gx, gy);
    const pattern = onMaster || !type ? null : patternOf(type);
    if (!onMaster && !pattern) return;
    ctx.save();
    // The extra 0.6 pixels make neighbouring diamonds overlap, or thin seams would show between
    // them.
    traceDiamond(ctx, x, y, TW / 2 + 0.6);
    ctx.clip();
    ctx.translate(x - TW / 2, y - TH / 2);
    if (onMaster) {
      const sw = master.naturalWidth / GRID;
      const sh = master.naturalHeight / GRID;
      ctx.drawImage(master, gx * sw, gy * sh, sw + 1, sh + 1, -1, -1, TW + 2, TH + 2);
    } else if (pattern) {
      // Each tile shows another part of the texture: gx = 10 shifts it by 370 % 256 = 114 pixels.
      // For gx = -1 the shift is 37 to the right, which is why the fill starts one pattern size
      // early.
      ctx.translate(-((37 * gx) % _TEX_PAT_SIZE), -((23 * gy) % _TEX_PAT_SIZE));
      ctx.fillStyle = pattern;
      ctx.fillRect(-_TEX_PAT_SIZE, -_TEX_PAT_SIZE, 4 * _TEX_PAT_SIZE, 4 * _TEX_PAT_SIZE);
    }
    ctx.restore();
  });
}
