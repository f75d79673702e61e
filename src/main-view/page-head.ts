/*
 * Prepares the page: puts the HTTP bridge, versions and build time on view, sets the watches for
 * errors and missed parts, and last asks for the two shipped scripts ahead.
 */
import { installEarlyErrorGuard } from '../online/reports/early-error-guard';
import { ZQHttp } from '../platform/http-bridge';
import { fetchMissedParts } from '../platform/missed-parts';
import { view } from '../shell/ground/view';
import { announceWebPreview } from '../shell/roof/start/web-preview';
import { APP_VERSION_NAME, NATIVE_VERSION } from './native-build';
import { fetchShippedAhead, SHIPPED_GAME } from './shipped-files';

view.ZQHttp = ZQHttp;
installEarlyErrorGuard();
const NEEDED = [SHIPPED_GAME, 'style.css'];
// An address that ends in js/game.js?v=705 or style.css counts as 'dead', one that ends in
// js/empire-iso.js as 'poorer'.
fetchMissedParts(part => (NEEDED.some(name => part.endsWith(name)) ? 'dead' : 'poorer'));
view.APP_VERSION = NATIVE_VERSION;
view.APP_VERSION_NAME = APP_VERSION_NAME;
view.BUILT_AT = import.meta.env.BUILT_AT;
announceWebPreview();
fetchShippedAhead();
