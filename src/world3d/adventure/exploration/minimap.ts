/*
 * Draws the known world on a small canvas and turns a press on it into a place to look at. The
 * layers are painted over each other from the land up to the hero. Land, river, deposits and
 * solids appear where the grid is discovered, while the view ring and the hero are drawn
 * regardless. Positions go to the map and back through the grid's own two conversions, so both
 * agree on the scale.
 */
import { $ } from '../../../shared/element';
import { lookAtPoint } from '../../engine/cameras/map-camera';
import { SOLIDS } from '../../engine/solid-circles';
import { cam, player, target } from '../../engine/view-state';
import { groundSize, RIVER_PTS, type WorldPoint } from '../../engine/world-layout';
import { DEPOSITS } from '../adventure-state';
import { coordinateAt, DN, discovery, isDiscovered, shareOfWorld } from './discovery-grid';

type Pen = CanvasRenderingContext2D;

const SIZE = 172;
const CELL = SIZE / DN;
/** Cells overlap a little, so that no seams show. */
const SEAM = 0.6;

/**
 * World 0 falls on 86, the middle of the map, and 50 on 129. Nothing is clamped, so a point
 * outside the world lands off the canvas.
 */
const onMap = (coordinate: number) => shareOfWorld(coordinate) * SIZE;

function circle(pen: Pen, { x, z }: WorldPoint, radius: number): void {
  pen.beginPath();
  pen.arc(onMap(x), onMap(z), radius, 0, 2 * Math.PI);
}

function paintLand(pen: Pen): void {
  pen.fillStyle = '#191820';
  pen.fillRect(0, 0, SIZE, SIZE);
  pen.fillStyle = '#73803c';
  for (let row = 0; row < DN; row++) {
    // One stroke for each run of discovered cells.
    for (let column = 0; column < DN; column++) {
      // The inner loop moves the same counter as the outer one. With cells 3 to 7 discovered, it
      // stops at 8 and one rectangle five cells wide is filled; the outer step then passes over
      // cell 8, known to be hidden.
      const first = column;
      // The bound is tested first, or a run at the end of a row would go on into the next one.
      while (column < DN && discovery.disc[row * DN + column]) column++;
      if (column > first)
        pen.fillRect(first * CELL, row * CELL, (column - first) * CELL + SEAM, CELL + SEAM);
    }
  }
}

function paintRiver(pen: Pen): void {
  // Tells whether the previous river point was seen. After a hidden stretch the pen moves without
  // drawing, so no straight line cuts across unknown land.
  let drawing = false;
  pen.beginPath();
  for (const [x, z] of RIVER_PTS) {
    const seen = isDiscovered(x, z);
    if (seen && drawing) pen.lineTo(onMap(x), onMap(z));
    else if (seen) pen.moveTo(onMap(x), onMap(z));
    drawing = seen;
  }
  pen.strokeStyle = 'rgba(90,170,200,0.92)';
  pen.lineWidth = 2.2;
  pen.lineCap = 'round';
  pen.stroke();
}

function paintThings(pen: Pen): void {
  for (const deposit of DEPOSITS) {
    // These are the deposit's own x and z, not its group's, so they must be kept up to date when
    // it is moved.
    if (!isDiscovered(deposit.x, deposit.z)) continue;
    pen.fillStyle = deposit.kind === 'gold' ? '#ffd23d' : '#cdd0d4';
    circle(pen, deposit, 2.4);
    pen.fill();
  }
  pen.fillStyle = '#e8b860';
  for (const { x, z } of SOLIDS)
    if (isDiscovered(x, z)) pen.fillRect(onMap(x) - 2, onMap(z) - 2, 4, 4);
}

function paintViewAndHero(pen: Pen): void {
  // The ring grows with the width of the view but keeps a radius of at least 7 pixels, so it stays
  // visible when zoomed in.
  circle(pen, target, Math.max(7, (cam.viewSize / groundSize) * SIZE * 1.4));
  pen.strokeStyle = 'rgba(255,233,168,0.8)';
  pen.lineWidth = 1.3;
  pen.stroke();
  // Before there is a hero the map still shows the ring.
  if (!player.hero) return;
  circle(pen, player.hero.position, 3);
  pen.fillStyle = '#fff';
  pen.strokeStyle = '#191820';
  pen.lineWidth = 1;
  pen.fill();
  pen.stroke();
}

/** It takes a finger only while a building is being placed: then it brings the player to the spot. */
export function bindMinimap(): void {
  const map = $('adv-mini-c');
  const lookThere = ({ buttons, clientX, clientY }: PointerEvent) => {
    // A mouse also sends moves with no button down; those are ignored, so hovering does not shift
    // the view.
    if (!map || !buttons) return;
    // Measured on the page at each event, since the shown size may differ from the drawing's 172.
    // A press a quarter of the way across gives −50 in the world.
    const { left, top, width, height } = map.getBoundingClientRect();
    lookAtPoint(coordinateAt((clientX - left) / width), coordinateAt((clientY - top) / height));
  };
  map?.addEventListener('pointerdown', lookThere);
  map?.addEventListener('pointermove', lookThere);
}

export function drawMini(): void {
  const pen = $<HTMLCanvasElement>('adv-mini-c')?.getContext('2d');
  // Without the canvas or its context there is nothing to paint, and callers need not check.
  if (!pen) return;
  paintLand(pen);
  paintRiver(pen);
  paintThings(pen);
  paintViewAndHero(pen);
}
