/*
 * Fills the page's building panel from a building's meta and shows it. Opening stores the building
 * in lastOpened, and openMathFromPanel later hands that one to onStudy, so it does nothing until a
 * panel has been opened once.
 */
import { $ } from '../../../shared/element';
import type { City, Pickable } from '../city';
import { setText } from '../page/overlays';
import { panelLines } from './panel-lines';

export function makeBuildingPanel(city: City, onStudy: (building: Pickable) => void) {
  let lastOpened: Pickable | undefined;

  function show(shown: boolean): void {
    $('building-panel')?.classList.toggle('visible', shown);
  }

  function openBuildingPanel(building: Pickable): void {
    lastOpened = building;
    const { meta } = building;
    setText('bp-icon', meta.icon);
    setText('bp-title', meta.title);
    setText('bp-subtitle', meta.subtitle);
    setText('bp-desc', meta.desc);
    const lines = panelLines(city, meta);
    // Two slots take the first two lines and the rest are dropped. A slot without a line hides its
    // whole parent element.
    for (const [index, id] of ['bp-perk1', 'bp-perk2'].entries()) {
      setText(id, lines[index] ?? '');
      $(id)!.parentElement!.hidden = !lines[index];
    }
    $('bp-study')!.hidden = !meta.yields;
    show(true);
    $('building-panel')?.focus();
  }

  const closeBuildingPanel = () => show(false);

  function openMathFromPanel(): void {
    if (!lastOpened) return;
    closeBuildingPanel();
    onStudy(lastOpened);
  }

  return { openBuildingPanel, entries: { closeBuildingPanel, openMathFromPanel } };
}
