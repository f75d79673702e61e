/** For places where keys have a meaning of their own: they would press what was clicked last once more. */
export function focusNothingClicked(place: HTMLElement | null): void {
  place?.addEventListener('mousedown', event => {
    if ((event.target as Element).closest('button')) event.preventDefault();
  });
}
