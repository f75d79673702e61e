import { isPhoneApp } from './phone-plugin';

/**
 * Opens the store app at a listing. Answers false where there is none: a browser
 * would leave the game for an error page.
 */
export function openStoreApp(address: string): boolean {
  if (!isPhoneApp()) return false;
  try {
    location.href = address;
    return true;
  } catch {
    return false;
  }
}
