/** Puffs that rise from a chimney, one after another. */
export function _drawSmoke(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  zoom: number,
  now: number,
  seed: number,
): void {
  for (let i = 0; i < 4; i++) {
    // Each puff lives 3 seconds, a quarter apart: at `now` 1500 and seed 0 the ages are 0.5, 0.75,
    // 0 and 0.25.
    const age = (now / 3000 + 0.25 * i + seed) % 1;
    ctx.beginPath();
    ctx.arc(
      x + 7 * zoom * Math.sin(5 * age + 7 * seed),
      y - 40 * zoom * age,
      (2.4 + 7.5 * age) * zoom,
      0,
      7,
    );
    // Fully faded at age 1, which hides the jump back to the chimney.
    ctx.fillStyle = `rgba(255, 250, 240, ${0.62 * (1 - age)})`;
    ctx.fill();
  }
}
