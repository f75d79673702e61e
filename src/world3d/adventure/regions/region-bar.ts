/*
 * Draws a button for each region into the bar and passes taps on to the caller, redrawing from
 * `regionState` whenever it is called.
 */
import { html, nothing, render } from 'lit-html';
import { $ } from '../../../shared/element';
import { cssColour } from '../../engine/effects/feedback';
import { type Region, regionState, SECTORS } from './regions';

function regionButton({ id, name, math, col }: Region, onTap: (id: number) => void) {
  // A locked button can still be tapped: `focusSector` then says which region to master first. It
  // gets no colour of its own.
  const locked = id > regionState.sectorUnlocked;
  const look = locked ? 'locked' : id === regionState.sectorUnlocked ? 'cur current' : '';
  return html`${id > 1 ? html`<i class="sgap"></i>` : nothing}<button class="snode ${look}"
      data-id=${id} style=${locked ? nothing : `--c:${cssColour(col)}`} title="${name} · ${math}"
      @click=${() => onTap(id)}><b class="sn">${id}</b><span class="sl">${name}</span></button>`;
}

export function drawRegionBar(onTap: (id: number) => void): void {
  render(
    SECTORS.map(region => regionButton(region, onTap)),
    $('sector-bar')!,
  );
}
