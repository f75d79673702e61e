import { DoubleSide, Mesh, MeshBasicMaterial, RingGeometry, type Scene, SpotLight } from 'three';
import { $ } from '../../shared/element';
import { ACCENT } from '../cabinets';
import type { Slot } from './cabinet-row';

const FOLLOW = 0.18;
const LOCKED_RING = 0x556070;

/** What points out the cabinet in focus: a ring on the floor, a spotlight and the label. */
export interface FocusMarks {
  /** When the focus or a lock has changed. */
  show(slot: Slot): void;
  /** On every frame. */
  follow(x: number): void;
}

export function addFocusMarks(scene: Scene): FocusMarks {
  const paint = new MeshBasicMaterial({ transparent: true, side: DoubleSide });
  // A flat ring hides no part of itself, so both sides can be drawn in one go.
  paint.forceSinglePass = true;
  const ring = new Mesh(new RingGeometry(0.85, 1.02, 48).rotateX(-Math.PI / 2), paint);
  ring.position.y = 0.03;
  const spot = new SpotLight(0xffffff, 14, 9, Math.PI / 7, 0.5, 1.2);
  spot.position.set(0, 4, 1.4);
  spot.target.position.set(0, 1, 0);
  scene.add(ring, spot, spot.target);

  let phase = 0;
  return {
    show(slot) {
      paint.color.set(slot._unlocked === false ? LOCKED_RING : ACCENT[slot.key]);
      writeLabel(slot);
    },
    follow(x) {
      phase += 0.05;
      ring.position.x += (x - ring.position.x) * FOLLOW;
      ring.scale.setScalar(1 + 0.04 * Math.sin(phase));
      paint.opacity = 0.55 + 0.3 * Math.sin(phase);
      spot.position.x = spot.target.position.x = ring.position.x;
    },
  };
}

const line = (tag: string, textContent: string) =>
  Object.assign(document.createElement(tag), { textContent });

function writeLabel(slot: Slot): void {
  const locked = slot._unlocked === false;
  const label = $('arcade-cab-label');
  label?.replaceChildren(
    line('b', slot.label),
    line('span', locked ? 'LOCKED — keep practising' : 'TAP TO PLAY'),
  );
  label?.classList.toggle('locked', locked);
  $('screen-arcade')?.style.setProperty('--c', ACCENT[slot.key]);
}
