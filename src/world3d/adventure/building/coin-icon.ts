import { html, type TemplateResult } from 'lit-html';

export const coinIcon = (size: number): TemplateResult =>
  html`<img class="ci" src="../img/ui/acoin.svg" alt="gold" width=${size} height=${size}>`;
