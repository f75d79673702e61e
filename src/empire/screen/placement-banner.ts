import { $ } from '../../shared/element';

/** Tells what the next touch of the map will do. */
export function showBanner(text: string): void {
  $('empire-place-label')?.replaceChildren(text);
  $('empire-place-hint')?.classList.remove('hidden');
}

export const hideBanner = (): void => $('empire-place-hint')?.classList.add('hidden');

export const isBannerShown = (): boolean =>
  $('empire-place-hint')?.classList.contains('hidden') === false;
