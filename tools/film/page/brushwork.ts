/*
 * Paints the flat parts of a frame on a 2D canvas: the sky, and puffs of smoke, light or writing.
 * Both place themselves through the same projection as the 3D camera, so they stay in step with
 * the rendered scene. The camera's matrices must therefore be up to date before either is called.
 */
import { MathUtils, type PerspectiveCamera, Vector3 } from 'three';
import type { Puff } from '../script';

type Pen = CanvasRenderingContext2D;

const SKY = {
  top: { day: [104, 182, 236], murk: [24, 24, 62] },
  horizon: { day: [232, 234, 212], murk: [74, 72, 124] },
};

/**
 * Channels run from 0 to 255 and are not rounded. Half gloom turns the top of the sky into 64,
 * 103, 149.
 */
export const skyColour = (part: keyof typeof SKY, gloom: number): number[] =>
  SKY[part].day.map((value, i) => MathUtils.lerp(value, SKY[part].murk[i], gloom));

function onPicture({ canvas }: Pen, camera: PerspectiveCamera, point: Vector3) {
  // A camera looks along its own -z, so the sign is turned to make distances in front positive.
  const distance = -point.clone().applyMatrix4(camera.matrixWorldInverse).z;
  const { x, y } = point.clone().project(camera);
  // Canvas y runs downwards, hence the flip. The matrix element is 1 / tan(half the angle): at 30
  // degrees, 1080 pixels high and 10 units away, one unit covers about 202 pixels.
  return {
    x: ((x + 1) / 2) * canvas.width,
    y: ((1 - y) / 2) * canvas.height,
    distance,
    pixelsPerUnit: (camera.projectionMatrix.elements[5] * canvas.height) / 2 / distance,
  };
}

export function paintSky(pen: Pen, camera: PerspectiveCamera, gloom: number): void {
  // Measured from a point 100 ahead of the camera, so the gradient shifts as the camera tilts but
  // not as it travels.
  const heightOf = (up: number) =>
    onPicture(pen, camera, new Vector3(0, up, -100).add(camera.position)).y;
  const wash = pen.createLinearGradient(0, heightOf(20), 0, heightOf(-1));
  wash.addColorStop(0, `rgb(${skyColour('top', gloom)})`);
  wash.addColorStop(1, `rgb(${skyColour('horizon', gloom)})`);
  pen.fillStyle = wash;
  pen.fillRect(0, 0, pen.canvas.width, pen.canvas.height);
}

/** From the middle to the rim, as the hex digits of an opacity. */
const FALL_OFF = ['ff', 'd0', '78', '28', '00'];

export function paintPuff(pen: Pen, camera: PerspectiveCamera, puff: Puff): void {
  const { x, y, distance, pixelsPerUnit } = onPicture(pen, camera, new Vector3(...puff.at));
  // Points behind the camera would project mirrored, very near ones would grow huge, and a
  // gradient refuses a negative radius.
  if (distance < 0.3 || puff.opacity < 0.004 || puff.radius <= 0) return;
  const radius = puff.radius * pixelsPerUnit;
  pen.save();
  pen.translate(x, y);
  pen.globalAlpha = Math.min(1, puff.opacity);
  if (puff.shines) pen.globalCompositeOperation = 'screen';
  if (puff.text) {
    // Scaled from one size, since letters of a changing size would jitter from pixel to pixel.
    pen.scale(radius / 100, radius / 100);
    // At a scale of radius / 100 the font size comes to twice the radius: a radius of 50 gives 100
    // pixels.
    Object.assign(pen, { font: '200px Display', textAlign: 'center', textBaseline: 'middle' });
    Object.assign(pen, {
      fillStyle: puff.colour,
      shadowColor: '#3c2320a0',
      shadowBlur: radius / 4,
    });
    pen.fillText(puff.text, 0, 0);
  } else {
    const cloud = pen.createRadialGradient(0, 0, 0, 0, 0, radius);
    // Two digits are appended to the colour, so it must be written as #rrggbb. The divisor is the
    // last index of the list.
    for (const [i, opacity] of FALL_OFF.entries()) cloud.addColorStop(i / 4, puff.colour + opacity);
    pen.fillStyle = cloud;
    pen.fillRect(-radius, -radius, radius * 2, radius * 2);
  }
  pen.restore();
}
