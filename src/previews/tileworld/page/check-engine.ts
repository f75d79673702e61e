/*
 * Shows an error if the page has no Phaser global when this module runs.
 */
import { showError } from './error-box';

if (!('Phaser' in window)) {
  showError(
    'Game engine (Phaser) failed to load. Disable any ad-blocker / browser shield for this page and reload.',
  );
}
