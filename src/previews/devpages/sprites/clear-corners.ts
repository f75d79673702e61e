const CLEAR_BELOW_ALPHA = 30;
/** Not all four: a wall or a lawn may well reach two corners of its picture. */
const CLEAR_CORNERS_NEEDED = 2;

export function hasClearCorners(picture: HTMLImageElement): boolean {
  const { naturalWidth: width, naturalHeight: height } = picture;
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  const pen = canvas.getContext('2d', { willReadFrequently: true }) as CanvasRenderingContext2D;
  pen.drawImage(picture, 0, 0);
  const alphas = [0, width - 1].flatMap(x =>
    [0, height - 1].map(y => pen.getImageData(x, y, 1, 1).data[3]),
  );
  return alphas.filter(alpha => alpha < CLEAR_BELOW_ALPHA).length >= CLEAR_CORNERS_NEEDED;
}
