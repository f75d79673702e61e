/** Where the player has been. The Murk and the minimap are both pictures of this grid. */
export const DN = 46;
const WORLD_SIZE = 200;

export const discovery = {
  /** 1 for a discovered cell; row by row from the north. */
  disc: new Uint8Array(DN * DN),
  /** Something has changed since the Murk was last painted. */
  murkDirty: true,
};

/** How far across the world a coordinate lies, from 0 to 1. */
export const shareOfWorld = (coordinate: number): number => coordinate / WORLD_SIZE + 0.5;

export const coordinateAt = (share: number): number => (share - 0.5) * WORLD_SIZE;

const cellOf = (coordinate: number) =>
  Math.min(DN - 1, Math.max(0, Math.floor(shareOfWorld(coordinate) * DN)));

export const isDiscovered = (x: number, z: number): boolean =>
  discovery.disc[cellOf(z) * DN + cellOf(x)] === 1;

export function discReveal(x: number, z: number, cells = 3): void {
  const column = cellOf(x);
  const row = cellOf(z);
  for (let r = Math.max(0, row - cells); r <= Math.min(DN - 1, row + cells); r++) {
    for (let c = Math.max(0, column - cells); c <= Math.min(DN - 1, column + cells); c++) {
      if (discovery.disc[r * DN + c] || (c - column) ** 2 + (r - row) ** 2 > cells ** 2) continue;
      discovery.disc[r * DN + c] = 1;
      discovery.murkDirty = true;
    }
  }
}

/** The Murk's opacity over a hidden cell, 0 to 255. It thins out towards the world's rim. */
export function murkOpacity(column: number, row: number): number {
  const toRim = Math.min(column, row, DN - 1 - column, DN - 1 - row);
  return Math.floor(132 * Math.min(1, toRim / 3.2));
}
