import { view } from '../shell/ground/view';
import { SHIPPED_GAME, SHIPPED_ISO } from './shipped-files';

/**
 * The shipped copies of the two replaceable scripts, where no newer copy runs.
 * The parser waits for scripts that are written into the page, so the page's
 * ready event still comes after them.
 */
const shipped = (file: string) => document.write(`<script src="${file}"></script>`);

if (!view._liveIsoActive) shipped(SHIPPED_ISO);
if (!view._liveJsActive) shipped(SHIPPED_GAME);
