/** A key is meant for a screen unless it is a shortcut, or a dialog over the screen has the focus. */
export function isPlainKeyOn(screen: Element, event: KeyboardEvent): boolean {
  if (event.ctrlKey || event.metaKey || event.altKey || event.defaultPrevented) return false;
  const target = event.target as Element;
  return screen.contains(target) || !target.closest('[role$="dialog"], input, textarea');
}
