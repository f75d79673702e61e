import { $ } from '../../shared/element';
import { holdFocus, releaseFocus } from '../../shell/ground/overlays/focus';

/** The class says whether the palette is open; the map and the phone's back button take it off, too. */
export const isPaletteOpen = (): boolean =>
  $('empire-palette')?.classList.contains('open') === true;

export function openPalette(): void {
  const palette = $('empire-palette');
  if (!palette) return;
  palette.classList.add('open');
  holdFocus(palette, _closePalette);
}

export function _closePalette(): void {
  const palette = $('empire-palette');
  if (!palette) return;
  palette.classList.remove('open');
  releaseFocus(palette);
}

export const closeEmpirePalette = _closePalette;
