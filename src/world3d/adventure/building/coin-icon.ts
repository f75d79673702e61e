/*
 * Draws the gold coin as a square picture, `size` pixels wide.
 */
import { html, type TemplateResult } from 'lit-html';

export const coinIcon = (size: number): TemplateResult =>
  html`<img class="ci" src="ui/coin.png" alt="gold" width=${size} height=${size}>`;
