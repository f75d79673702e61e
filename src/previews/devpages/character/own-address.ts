/** True for a file of the origin that `page` comes from. */
export function isOwnAddress(address: string, page: string): boolean {
  try {
    return new URL(address, page).origin === new URL(page).origin;
  } catch {
    // What is no address at all is not ours either.
    return false;
  }
}
