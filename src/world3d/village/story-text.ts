import { html } from 'lit-html';
import { unbroken } from '../../shared/unbroken';

/** A story with its numbers in bold, for the child to find them again. A fraction or a sum is one piece. */
export const withBoldNumbers = (story: string) =>
  story
    .split(/(\d+(?:(?:\/| [×÷+−] )\d+|%)?)/)
    .map((piece, i) => (i % 2 ? html`<b>${piece}</b>` : piece));

/** A line under a question. The tone is its class. */
export interface Remark {
  tone: 'right' | 'miss' | 'shown';
  text: string;
}

export function showRemark(line: HTMLElement | null, remark: Remark | undefined): void {
  const { tone = '', text = '' } = remark ?? {};
  if (line) Object.assign(line, { className: tone, textContent: unbroken(text) });
}
