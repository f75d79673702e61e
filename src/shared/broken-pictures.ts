import { fetchFile } from './file-line';

async function mend(image: HTMLImageElement): Promise<void> {
  const address = image.src;
  // What has come and cannot be shown is broken for good.
  if (address.startsWith('blob:')) return;
  // In its place the browser would show the sign of a broken picture.
  image.style.visibility = 'hidden';
  const file = await fetchFile(address);
  image.style.visibility = '';
  if (!file || image.src !== address) return;
  image.addEventListener('load', () => URL.revokeObjectURL(image.src), { once: true });
  image.src = URL.createObjectURL(file);
}

/** A picture of the page that did not come at first is shown as soon as it does. */
export function mendPictures(): void {
  const look = ({ target }: Event) => {
    if (target instanceof HTMLImageElement) void mend(target);
  };
  // Only on its way down to the picture does this event pass here.
  addEventListener('error', look, true);
}
