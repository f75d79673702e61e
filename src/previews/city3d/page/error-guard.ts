/** The page's first script: whatever fails after it, also the module, is told on the screen. */
import { $ } from '../../../shared/element';
import { entries } from './entries';

const FIRST_FRAME_MS = 8000;

function show(...paragraphs: unknown[]): void {
  // Empty parts, such as a missing stack or file name, are dropped. A later failure replaces the
  // text of an earlier one.
  $('error-text')!.textContent = paragraphs.filter(Boolean).join('\n\n');
  $('error-overlay')!.classList.add('visible');
}

addEventListener('error', ({ message, error, filename, lineno, colno }) => {
  const place = filename && `@ ${filename}:${lineno}:${colno}`;
  show(`ERROR: ${message || error || 'unknown'}`, place, error?.stack);
});

addEventListener('unhandledrejection', ({ reason }) => {
  show(`PROMISE REJECTION: ${reason?.message || reason || 'unknown'}`, reason?.stack);
});

entries._sceneFirstFrame = false;
setTimeout(() => {
  // The frame loop sets the flag and removes the slow-start element in the same frame, so the flag
  // has to be tested before that element is touched.
  if (entries._sceneFirstFrame || $('error-overlay')!.classList.contains('visible')) return;
  $('slow-start')!.hidden = false;
}, FIRST_FRAME_MS);
