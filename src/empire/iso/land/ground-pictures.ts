import {
  _TEX_FILES,
  MASTER_TERRAIN,
  picture,
  SPRITE_MANIFEST,
  type Texture,
} from '../pictures/optional-pictures';
import { GRID, TH, TW, traceDiamond } from '../projection';
import { makeCanvas } from '../toy/painted';
import { type Area, eachTile, grown } from './area';
import { FOREST_TILES } from './decor-spots';
import { _h2 } from './noise';
import { _inCave, isRiver } from './river';
import { _borderZone, type Zone } from './zones';

const _TEX_PAT_SIZE = 256;

const BORDER_TEXTURES: Partial<Record<Zone, Texture>> = {
  forest: 'grass_dense',
  beach: 'sand',
  edge: 'grass',
};

function _tileType(gx: number, gy: number): Texture | undefined {
  const zone = _borderZone(gx, gy);
  if (zone !== 'grid') return BORDER_TEXTURES[zone];
  if (isRiver(gx, gy)) return _h2(1.1 * gx, 1.1 * gy) > 0.5 ? 'water_deep' : 'water_shallow';
  if (isRiver(gx + 1, gy) || isRiver(gx - 1, gy) || isRiver(gx, gy + 1) || isRiver(gx, gy - 1))
    return 'sand';
  if (_inCave(gx, gy)) return 'cobblestone';
  return FOREST_TILES.some(([x, y]) => x === gx && y === gy) ? 'dirt' : 'grass';
}

/** The picture scaled to a small tile, so that the pattern stays fine. */
export function _texPattern(ctx: CanvasRenderingContext2D, texture: Texture): CanvasPattern | null {
  const image = picture(SPRITE_MANIFEST.textures.folder + _TEX_FILES[texture]);
  if (!image) return null;
  const [canvas, pen] = makeCanvas(_TEX_PAT_SIZE, _TEX_PAT_SIZE);
  pen.drawImage(image, 0, 0, _TEX_PAT_SIZE, _TEX_PAT_SIZE);
  return ctx.createPattern(canvas, 'repeat');
}

/** Covers the drawn ground where somebody has supplied a landscape or textures. */
export function paintGroundPictures(ctx: CanvasRenderingContext2D, area: Area): void {
  const master = picture(MASTER_TERRAIN);
  const patterns = new Map<Texture, CanvasPattern | null>();
  const patternOf = (texture: Texture) => {
    if (!patterns.has(texture)) patterns.set(texture, _texPattern(ctx, texture));
    return patterns.get(texture);
  };
  const hasTextures = Object.values(_TEX_FILES).some(file =>
    picture(SPRITE_MANIFEST.textures.folder + file),
  );
  if (!master && !hasTextures) return;
  eachTile(grown(area, TW / 2, TH / 2), (gx, gy, x, y) => {
    const onMaster =
      master && gx >= 0 && gy >= 0 && gx < GRID && gy < GRID && _borderZone(gx, gy) === 'grid';
    const texture = _tileType(gx, gy);
    const pattern = onMaster || !texture ? null : patternOf(texture);
    if (!onMaster && !pattern) return;
    ctx.save();
    traceDiamond(ctx, x, y, TW / 2 + 0.6);
    ctx.clip();
    ctx.translate(x - TW / 2, y - TH / 2);
    if (onMaster) {
      const sw = master.naturalWidth / GRID;
      const sh = master.naturalHeight / GRID;
      ctx.drawImage(master, gx * sw, gy * sh, sw + 1, sh + 1, -1, -1, TW + 2, TH + 2);
    } else if (pattern) {
      ctx.translate(-((37 * gx) % _TEX_PAT_SIZE), -((23 * gy) % _TEX_PAT_SIZE));
      ctx.fillStyle = pattern;
      ctx.fillRect(-_TEX_PAT_SIZE, -_TEX_PAT_SIZE, 4 * _TEX_PAT_SIZE, 4 * _TEX_PAT_SIZE);
    }
    ctx.restore();
  });
}
