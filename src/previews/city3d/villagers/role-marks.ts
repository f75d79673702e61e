import { type Mesh, Sprite } from 'three';
import { groundDisc, madeOnce, paintedTexture, spriteMaterial } from '../scene/painted';
import { type Role, VILLAGER_TYPES } from './roles';

const badgeMaterial = madeOnce((role: Role) => {
  const { icon, tint } = VILLAGER_TYPES[role];
  const picture = paintedTexture(128, 128, pen => {
    Object.assign(pen, { fillStyle: 'rgba(20,16,8,0.92)', strokeStyle: '#FCD34D', lineWidth: 6 });
    pen.roundRect(4, 4, 120, 120, 28);
    pen.fill();
    pen.stroke();
    pen.fillStyle = tint;
    pen.fillRect(20, 108, 88, 8);
    Object.assign(pen, { font: '78px serif', textAlign: 'center', textBaseline: 'middle' });
    pen.fillText(icon, 64, 56);
  });
  return spriteMaterial(picture, { depthTest: false });
});

const disc = madeOnce((role: Role) => {
  const { tint } = VILLAGER_TYPES[role];
  return groundDisc(
    64,
    [
      [0, `${tint}c7`],
      [0.55, `${tint}73`],
      [0.9, `${tint}1a`],
      [1, `${tint}00`],
    ],
    0.85,
  );
});

/** Floats over the head and shows through buildings, so that a worker indoors can be found and tapped. */
export function _makeRoleBadgeSprite(role: Role): Sprite {
  const badge = new Sprite(badgeMaterial(role));
  badge.scale.set(1.6, 1.6, 1);
  badge.position.y = 5.2;
  badge.renderOrder = 1000;
  return badge;
}

/** Unseen, it catches the taps of a finger that is wider than the figure. */
export function makeTapArea(): Sprite {
  const area = new Sprite();
  area.scale.set(3.6, 6, 1);
  area.position.y = 3;
  area.visible = false;
  return area;
}

export const _makeRoleShadowDisc = (role: Role): Mesh => disc(role).clone().translateY(0.04);
