/*
 * Paints a small map of the city, with the world's origin at its middle. The tick from makeMinimap
 * repaints all of it once more than 0.16 s have passed: the ground covers the old picture, then
 * come buildings, heroes and a line towards the eye. Without a canvas the tick does nothing.
 */
import { $ } from '../../../shared/element';
import type { City, Spot } from '../city';
import { fillRound } from './painted';
import type { Tick } from './stage';

const SIDE = 92;
const HALF = SIDE / 2;
/** From the Town Hall to the map's edge, in world units. */
const MINI_RANGE = 80;
const REDRAW_S = 0.16;

const scaled = (length: number) => (length / MINI_RANGE) * HALF;
const mapped = (value: number) => HALF + scaled(value);
/**
 * Each axis is clamped by itself: 85 units map to about 94.9 px and end at 92, the edge.
 */
const onMap = (value: number) => Math.min(SIDE, Math.max(0, mapped(value)));

export function makeMinimap(city: City, heroes: readonly Spot[], eye: Spot): Tick {
  const pen = $<HTMLCanvasElement>('minimap-canvas')?.getContext('2d');
  let drawnAt = Number.NEGATIVE_INFINITY;
  return (_dt, t) => {
    if (!pen || t - drawnAt <= REDRAW_S) return;
    drawnAt = t;
    drawMinimap(pen, city, heroes, eye);
  };
}

function drawMinimap(
  pen: CanvasRenderingContext2D,
  city: City,
  heroes: readonly Spot[],
  eye: Spot,
): void {
  const dot = ({ x, z }: Spot, radius: number, colour: string) => {
    pen.beginPath();
    pen.arc(mapped(x), mapped(z), radius, 0, 2 * Math.PI);
    pen.fillStyle = colour;
    pen.fill();
  };
  fillRound(pen, HALF, HALF, HALF, [
    [0, '#4c8a30'],
    [1, '#1f3a14'],
  ]);

  pen.lineWidth = 1;
  pen.strokeStyle = '#78350F';
  for (const footprint of city.buildings) {
    // A radius of 8 units gives 4.6 px; small buildings still get 3 px.
    dot(footprint, Math.max(3, scaled(footprint.r)), '#FCD34D');
    // The circle that dot began is still the current path, so this outlines it.
    pen.stroke();
  }
  for (const hero of heroes) dot(hero, 4, '#EF4444');

  pen.lineWidth = 1.5;
  pen.strokeStyle = 'rgba(252,211,77,0.85)';
  pen.beginPath();
  pen.moveTo(HALF, HALF);
  pen.lineTo(onMap(eye.x), onMap(eye.z));
  pen.stroke();
}
