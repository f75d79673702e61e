const GAP = 4;
const CARD_HEIGHT = 54;

/**
 * Where a card hides nothing that counts on the game screen: between the tabs and TIPS,
 * or in the customer's place where that is too low. Nothing on any other screen.
 */
export function cardLane(): DOMRect | undefined {
  const [bars, slate, helpers] = ['.game-top', '#problem-card', '.helpers'].map(part =>
    document.querySelector(`#screen-game.active ${part}`)?.getBoundingClientRect(),
  );
  if (!bars || !slate || !helpers) return undefined;
  const top = bars.bottom + GAP;
  const isAboveTips = helpers.top - GAP - top >= CARD_HEIGHT;
  const right = isAboveTips ? slate.right : helpers.left - GAP;
  const bottom = (isAboveTips ? helpers.top : slate.top) - GAP;
  return new DOMRect(slate.left, top, right - slate.left, bottom - top);
}
