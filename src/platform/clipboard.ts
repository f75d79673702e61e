/** Browsers offer the clipboard only on secure pages. */
export const hasClipboard = (): boolean => typeof navigator.clipboard?.writeText === 'function';

/** Answers whether the text was copied. */
export async function copyText(text: string): Promise<boolean> {
  if (!hasClipboard()) return false;
  try {
    await navigator.clipboard.writeText(text);
    return true;
  } catch {
    // The player may have refused; the caller says what did not happen.
    return false;
  }
}
