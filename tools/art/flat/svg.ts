/** Flat pictures are lists of shapes; numbers are rounded to a tenth, which keeps the files small. */

const rounded = (value: number | string) =>
  typeof value === 'number' ? String(+value.toFixed(1)) : value;

/** Template tag for path data: d`M${x} ${y}h${width}`. */
export const d = (parts: TemplateStringsArray, ...values: (number | string)[]) =>
  String.raw({ raw: parts }, ...values.map(rounded));

/**
 * Takes the data as it is; numbers are rounded only if the caller built it with d.
 */
export const path = (data: string, fill: string, opacity = 1) =>
  `<path d="${data}" fill="${fill}"${opacity < 1 ? ` opacity="${opacity}"` : ''}/>`;

export const circle = (x: number, y: number, r: number, fill: string, opacity = 1) =>
  `<circle cx="${rounded(x)}" cy="${rounded(y)}" r="${rounded(r)}" fill="${fill}"${
    opacity < 1 ? ` opacity="${opacity}"` : ''
  }/>`;

/**
 * Width is rounded alike on the way out and back, so the sides stay upright.
 */
export const box = (x: number, y: number, width: number, height: number, fill: string) =>
  path(d`M${x} ${y}h${width}v${height}h${-width}z`, fill);

/**
 * Round caps reach half the width past both ends: 2 more units for a width of 4.
 */
export const line = (data: string, stroke: string, width: number) =>
  `<path d="${data}" fill="none" stroke="${stroke}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;

export const group = (transform: string, ...shapes: string[]) =>
  `<g transform="${transform}">${shapes.join('')}</g>`;

/**
 * Shapes are painted in the order given, later ones on top. Without a width or height of its own
 * the picture takes its size from where it is placed.
 */
export const picture = (width: number, height: number, ...shapes: string[]) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}">${shapes.join('')}</svg>\n`;
