/*
 * Connects the map's buttons to the world and the sheets. The two toggles light up by what the
 * world answers, not by the press, so without a world they stay off.
 */
import { link } from '../page-link';
import { showBuildersPanel } from './builders-panel';
import { goStudy, onPress, part } from './controls';
import { showDiscoveryLog } from './discovery-log';

function highlight(id: string, on: boolean): void {
  part(id).classList.toggle('on', on);
  part(id).setAttribute('aria-pressed', String(on));
}

export function wireMapButtons(): void {
  // debugShowPaths is told the wanted state, so the last answer is kept here to be inverted.
  let _paths = false;
  onPress('dbgbtn', () => highlight('dbgbtn', link.ZQWorld?.toggleGrid() ?? false));
  onPress('pathbtn', () => {
    _paths = link.ZQWorld?.debugShowPaths(!_paths) ?? false;
    highlight('pathbtn', _paths);
  });
  onPress('discbtn', showDiscoveryLog);
  onPress('nav-villagers', showBuildersPanel);
  onPress('nav-quests', goStudy);
}
