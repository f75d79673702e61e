let draw = (): void => {};

/** The city screen draws itself after every change from now on. */
export function drawOnChange(drawCity: () => void): void {
  draw = drawCity;
}

/** Says that buildings or balances have changed. What the player does in the city ends here. */
export const cityChanged = (): void => draw();
