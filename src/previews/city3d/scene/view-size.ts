export interface Size {
  width: number;
  height: number;
}

const longerEdge = ({ width, height }: Size) => Math.max(width, height);

/** Half the height of the view at zoom 1, in world units. */
export function camSizeOf(size: Size): number {
  const edge = longerEdge(size);
  return edge >= 1800 ? 48 : edge >= 1200 ? 38 : 30;
}

/** Graphics memory is what a phone runs out of, so the picture is never drawn at its screen's density. */
export const rendererTierOf = (size: Size) =>
  longerEdge(size) >= 1800
    ? { TIER_PIXEL_RATIO: 1.25, RENDER_MAX_EDGE: 1440 }
    : { TIER_PIXEL_RATIO: 1, RENDER_MAX_EDGE: 1280 };

/** The size that is drawn; the page stretches it over the stage. */
export function fittedSize(size: Size, maxEdge: number): Size & { k: number } {
  const k = Math.min(1, maxEdge / longerEdge(size));
  return { width: Math.floor(size.width * k), height: Math.floor(size.height * k), k };
}
