import { view } from '../shell/ground/view';

/**
 * The shipped copies of the two replaceable scripts, where no newer copy runs.
 * The parser waits for scripts that are written into the page, so the page's
 * ready event still comes after them.
 */
const shipped = (file: string) => document.write(`<script src="${file}"></script>`);

if (!view._liveIsoActive) shipped('js/empire-iso.js');
// The build's number keeps a cache from answering with the script of an older one.
if (!view._liveJsActive) shipped('js/game.js?v=705');
