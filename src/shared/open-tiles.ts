/**
 * Tiles for a path search to look at, the most promising first. A tile may wait in it several
 * times. How ties fall decides which of several equal routes is walked.
 */
export class OpenTiles {
  private readonly tiles: number[] = [];
  private readonly totals: number[] = [];

  get size(): number {
    return this.tiles.length;
  }

  push(tile: number, total: number): void {
    let i = this.tiles.length;
    while (i > 0) {
      const parent = (i - 1) >> 1;
      if (total >= this.totals[parent]!) break;
      this.set(i, this.tiles[parent]!, this.totals[parent]!);
      i = parent;
    }
    this.set(i, tile, total);
  }

  pop(): number {
    const first = this.tiles[0]!;
    const tile = this.tiles.pop()!;
    const total = this.totals.pop()!;
    const size = this.tiles.length;
    if (size === 0) return first;
    let i = 0;
    while (true) {
      let child = 2 * i + 1;
      if (child >= size) break;
      if (child + 1 < size && this.totals[child + 1]! < this.totals[child]!) child++;
      if (this.totals[child]! >= total) break;
      this.set(i, this.tiles[child]!, this.totals[child]!);
      i = child;
    }
    this.set(i, tile, total);
    return first;
  }

  private set(i: number, tile: number, total: number): void {
    this.tiles[i] = tile;
    this.totals[i] = total;
  }
}
