import { html } from 'lit-html';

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
  if (line) Object.assign(line, { className: remark?.tone ?? '', textContent: remark?.text ?? '' });
}
