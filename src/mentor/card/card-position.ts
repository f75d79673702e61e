/** Layout pixels from the top left corner of the screen. */
export interface Position {
  left: number;
  top: number;
}

export interface Size {
  width: number;
  height: number;
}

const EDGE = 12;
const DRAG_EDGE = 6;

export function defaultPosition(screen: Size): Position {
  return { left: Math.max(EDGE, (screen.width - cardWidth(screen)) / 2), top: 80 };
}

const cardWidth = (screen: Size) => Math.min(420, screen.width - 2 * EDGE);

/** Brings a card back that was left where this screen, smaller than the last one, has no room. */
export const onScreen = ({ left, top }: Position, screen: Size): Position => ({
  left: Math.min(left, Math.max(EDGE, screen.width - cardWidth(screen) - DRAG_EDGE)),
  top: Math.min(top, Math.max(EDGE, screen.height - 140)),
});

/** Where a dragged card lies; it never leaves the screen. */
export function draggedTo(position: Position, card: Size, screen: Size): Position {
  const within = (value: number, highest: number) =>
    Math.max(DRAG_EDGE, Math.min(value, highest - DRAG_EDGE));
  return {
    left: within(position.left, screen.width - card.width),
    top: within(position.top, screen.height - card.height),
  };
}
