const GAP = 4;
const CARD_HEIGHT = 54;

/**
 * Where a card hides nothing that counts on the game screen: between the bars and TIPS,
 * or in the customer's place where that is too low. Nothing on any other screen.
 */
export function cardLane(): DOMRect | undefined {
  const boxes = (selector: string) =>
    [...document.querySelectorAll(`#screen-game.active ${selector}`)].map(part =>
      part.getBoundingClientRect(),
    );
  const [slate] = boxes('#problem-card');
  const [helpers] = boxes('.helpers');
  if (!slate || !helpers) return undefined;
  const top = Math.max(...boxes(':is(.game-bar, .timed)').map(bar => bar.bottom)) + 2 * GAP;
  const isAboveTips = helpers.top - GAP - top >= CARD_HEIGHT;
  const right = isAboveTips ? slate.right : helpers.left - GAP;
  const bottom = (isAboveTips ? helpers.top : slate.top) - GAP;
  return new DOMRect(slate.left, top, right - slate.left, bottom - top);
}
