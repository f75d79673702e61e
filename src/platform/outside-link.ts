import { phonePlugin } from './phone-plugin';

interface BrowserPlugin {
  open(options: { url: string }): Promise<void>;
}

/**
 * Opens a page outside the game. Only web addresses pass: some come from a
 * server, and a script address would run inside the game.
 */
export function openOutside(address: string): void {
  if (!/^https?:\/\//i.test(address)) return;
  const opened = phonePlugin<BrowserPlugin>('Browser')?.open?.({ url: address });
  if (opened) opened.catch(() => openWindow(address));
  else openWindow(address);
}

function openWindow(address: string): void {
  window.open(address, '_blank', 'noopener');
}
