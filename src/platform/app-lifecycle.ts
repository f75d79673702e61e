import { phonePlugin } from './phone-plugin';

interface AppPlugin {
  addListener(event: string, handler: (data: { url?: string }) => void): unknown;
  exitApp(): Promise<void>;
}

const app = () => phonePlugin<AppPlugin>('App');

/** Once somebody listens, the phone leaves the back button wholly to the game. Answers false without a phone. */
export function onBackButton(handler: () => void): boolean {
  const phone = app();
  phone?.addListener?.('backButton', handler);
  return phone?.addListener !== undefined;
}

/** Calls back with each link that opens the running app. */
export function onOpenedByLink(handler: (url: string) => void): void {
  app()?.addListener?.('appUrlOpen', ({ url }) => {
    if (url) handler(url);
  });
}

export function exitApp(): void {
  const left = app()?.exitApp?.();
  if (left) left.catch(() => window.close());
  else window.close();
}
