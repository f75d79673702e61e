import { type BuiltScript, PAGE_SCRIPTS, type PageScript } from './page-scripts';

/** The whole origin has about five million characters of store, and saves need their share. */
const LARGEST_LIVE_SET = 2_000_000;

/** Folders whose code lives in one script. A copy in another one would be a second, deaf instance. */
const HOMES: Record<string, PageScript> = {
  'src/mentor/': 'js/modules.js',
  'src/empire/iso/': 'js/empire-iso.js',
  'src/arcade/games/': 'js/arcade-games.js',
  'src/practice/play/': 'js/game.js',
  'src/shell/ground/state/': 'js/game.js',
};

/** Stops the build when the scripts of the main page could not work or be replaced. */
export function checkScripts(scripts: Map<PageScript, BuiltScript>, style: string): void {
  const faults: string[] = [];
  for (const [name, script] of scripts) {
    for (const [folder, home] of Object.entries(HOMES)) {
      const stranger = script.sources.find(source => source.startsWith(folder));
      if (stranger && home !== name)
        faults.push(`${name} holds ${stranger}, which lives in ${home}`);
    }
    // Safari reads them only since version 16.4, and refuses the whole script.
    if (/\(\?<[=!]/.test(script.text)) faults.push(`${name} looks behind in a pattern`);
  }

  const liveSize = [...scripts]
    .filter(([name]) => PAGE_SCRIPTS[name].replaceable)
    .reduce((size, [, script]) => size + script.text.length, style.length);
  if (liveSize > LARGEST_LIVE_SET) {
    faults.push(`the live files have ${liveSize} characters, ${LARGEST_LIVE_SET} fit the store`);
  }

  if (!/WEB_VERSION\s*=\s*'[\d.]+'/.test(scripts.get('js/game.js')?.text ?? '')) {
    faults.push("js/game.js has lost its WEB_VERSION='…' stamp");
  }
  if (faults.length > 0) throw new Error(`The build is not sound:\n- ${faults.join('\n- ')}`);
}
