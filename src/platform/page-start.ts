/** The first script of the pages beside the main view. */
import { fetchMissedParts } from './missed-parts';

// The tile world reports its engine, the only plain script, and then gets it by itself.
fetchMissedParts(part => (part.includes('/js/') ? undefined : 'dead'));
