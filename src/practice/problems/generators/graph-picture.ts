type Range = readonly [low: number, high: number];
type Point = readonly [x: number, y: number];

interface Plane {
  x: Range;
  y: Range;
  /** Distance of the grid lines on the y-axis; steep lines need a wider one. */
  yStep?: number;
}

const WIDTH = 280;
const HEIGHT = 200;

/**
 * A coordinate plane as it would stand on a blackboard. The drawing functions give
 * pieces of markup, which `draw` puts together; `solution` pieces stay
 * hidden until the question has been answered.
 */
export function makePlane({ x: [left, right], y: [bottom, top], yStep = 1 }: Plane) {
  // Equal units keep a slope of 1 at 45 degrees.
  const unit = Math.min(WIDTH / (right - left), (HEIGHT / (top - bottom)) * yStep);
  const yUnit = unit / yStep;
  const place = ([x, y]: Point): Point => [
    Math.round((x - left) * unit * 10) / 10,
    Math.round((top - y) * yUnit * 10) / 10,
  ];
  const segment = (name: string, from: Point, to: Point) => {
    const [x1, y1] = place(from);
    const [x2, y2] = place(to);
    return `<line class="${name}" x1="${x1}" y1="${y1}" x2="${x2}" y2="${y2}"/>`;
  };
  const label = (text: string | number, at: Point, shift: Point, name = 'graph-number') => {
    const [x, y] = place(at);
    return `<text class="${name}" x="${x + shift[0]}" y="${y + shift[1]}">${text}</text>`;
  };

  const steps = (low: number, high: number, step: number) => {
    const first = Math.ceil(low / step);
    const count = Math.floor(high / step) - first + 1;
    return Array.from({ length: count }, (_, i) => (first + i) * step);
  };
  /** Numbers stand at every second grid line, and not where the arrows end. */
  const isNumbered = (value: number, step: number, high: number) =>
    value !== 0 && value % (2 * step) === 0 && value < high;

  const grid = [
    ...steps(left, right, 1).map(x => segment('graph-grid', [x, bottom], [x, top])),
    ...steps(bottom, top, yStep).map(y => segment('graph-grid', [left, y], [right, y])),
  ];
  const axes = [
    segment('graph-axis', [left, 0], [right, 0]),
    segment('graph-axis', [0, bottom], [0, top]),
    label('x', [right, 0], [-6, -7], 'graph-name'),
    label('y', [0, top], [10, 12], 'graph-name'),
  ];
  const numbers = [
    ...steps(left + 1, right, 1)
      .filter(x => isNumbered(x, 1, right))
      .map(x => label(x, [x, 0], [0, 15])),
    ...steps(bottom + yStep, top, yStep)
      .filter(y => isNumbered(y, yStep, top))
      .map(y => label(y, [0, y], [-9, 5], 'graph-number graph-height')),
  ];

  return {
    /** The whole line through a point, up to the edges of the plane. */
    line: ([x, y]: Point, slope: number): string => {
      if (!Number.isFinite(slope)) return segment('graph-line', [x, bottom], [x, top]);
      const ends = [left, right].map((edge): Point => [edge, y + slope * (edge - x)]);
      const inside = ends.map(([endX, endY]): Point => {
        const bounded = Math.min(top, Math.max(bottom, endY));
        return bounded === endY ? [endX, endY] : [x + (bounded - y) / slope, bounded];
      });
      return segment('graph-line', inside[0] as Point, inside[1] as Point);
    },
    point: (at: Point): string => {
      const [cx, cy] = place(at);
      return `<circle class="graph-point" cx="${cx}" cy="${cy}" r="6"/>`;
    },
    dashes: (from: Point, to: Point): string => segment('graph-dashes', from, to),
    label: (text: string, at: Point, shift: Point): string => label(text, at, shift, 'graph-label'),
    /** A shaded rectangle, such as a quadrant. */
    area: (from: Point, to: Point): string => {
      const [x, y] = place(from);
      const [x2, y2] = place(to);
      return `<rect class="graph-area" x="${x}" y="${y}" width="${x2 - x}" height="${y2 - y}"/>`;
    },
    /** Lines go behind the axes, points in front of them. */
    draw: (lines: string[], points: string[] = [], solution: string[] = []): string => {
      const [width, height] = place([right, bottom]);
      return [
        `<svg class="graph" viewBox="-4 -4 ${width + 8} ${height + 8}" aria-hidden="true">`,
        ...grid,
        ...lines,
        ...axes,
        ...numbers,
        ...points,
        '<g class="graph-solution">',
        ...solution,
        '</g></svg>',
      ].join('');
    },
  };
}
