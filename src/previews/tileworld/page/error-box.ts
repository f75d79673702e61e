/*
 * Unhides the error box and appends the text below earlier messages.
 */
import { $ } from '../../../shared/element';

export function showError(text: string): void {
  const box = $('err')!;
  box.hidden = false;
  box.append(`${text}\n\n`);
}
