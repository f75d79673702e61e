/*
 * Replaces the arcade's hint text, or does nothing where its element is absent.
 */
import { $ } from '../../shared/element';

export function setHint(text: string): void {
  const hint = $('arcade-hint');
  if (hint) hint.textContent = text;
}
