/*
 * Shows the empire's name on the page and on the map and lets the player change it. A chosen name
 * wins over one made from the player's name.
 */
import { askForText } from '../../platform/dialogs';
import { $ } from '../../shared/element';
import { state } from '../../shell/ground/state/player-state';
import { saveState } from '../../shell/ground/state/save';
import { view } from '../../shell/ground/view';

const LONGEST_NAME = 28;
const NAMELESS = 'My Empire';

/** Empty for a player without any name. */
const empireName = () => state.empireName || (state.name ? `${state.name}'s Empire` : '');

export function showEmpireName(): void {
  $('empire-name-disp')?.replaceChildren(empireName());
  view.EmpireIso?.setEmpireName(empireName() || NAMELESS);
}

export function editEmpireName(): void {
  const typed = askForText('Name your empire:', empireName() || NAMELESS);
  // Trimming comes first, so leading spaces use up none of the 28 characters.
  const name = typed?.trim().slice(0, LONGEST_NAME);
  // A cancelled prompt and a blank entry both keep the old name.
  if (!name) return;
  state.empireName = name;
  saveState();
  showEmpireName();
}
