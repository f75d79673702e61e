/*
 * Puts up new buildings in the village: a card starts a placement, a ghost of the model shows
 * where it would stand, and confirming swaps it for the real one. The single `build` record drives
 * all of it; moving and turning change that record first and then redraw the ghost from it. Models
 * arrive through callbacks, so a placement can exist for a while without its ghost. Both giving up
 * and finishing end in `cancelBuild`, which clears the state and brings the controls back in line.
 */
import { html, render } from 'lit-html';
import type { Group } from 'three';
import { $ } from '../../../shared/element';
import { asGhost, isLeftBehind, tintGhost } from '../../engine/building-ghost';
import { drawViewMode } from '../../engine/cameras/view-modes';
import { nearestSpot } from '../../engine/footprint';
import { addPad, addShadow } from '../../engine/land/decals';
import { setHint } from '../../engine/messages';
import { SOLIDS } from '../../engine/solid-circles';
import { sfx } from '../../engine/sound/effects';
import { terrainH } from '../../engine/terrain-height';
import { cam, player, target } from '../../engine/view-state';
import { snap, type WorldPoint } from '../../engine/world-layout';
import { keepInSight } from '../keep-in-sight';
import { addPlot, loadFitted } from '../scenery/plots';
import { buildValid, PLACEABLE, type Placeable } from './placeable';

interface Build extends WorldPoint {
  def: Placeable;
  turnRad: number;
  /** Absent while its model is on the way. */
  ghost?: Group;
}

let build: Build | undefined;
let paletteOpen = false;

export const isPlacing = (): boolean => build !== undefined;

function drawControls(): void {
  $('bld-palette')?.toggleAttribute('hidden', !paletteOpen);
  $('bld-btn')?.setAttribute('aria-expanded', String(paletteOpen));
  $('bld-ctrls')?.toggleAttribute('hidden', !build);
  cam.placing = build !== undefined;
}

function refreshGhost(): void {
  if (!build?.ghost) return;
  const { def, x, z, turnRad, ghost } = build;
  const valid = buildValid(x, z, def.foot);
  ghost.position.set(x, terrainH(x, z), z);
  ghost.rotation.y = turnRad;
  tintGhost(valid);
  setHint(valid ? `Tap ✓ to build ${def.name}` : 'No room here — tap another spot');
}

export function moveGhost(x: number, z: number): void {
  // Changes the record in place, because `startBuild` recognises its placement by identity when
  // the model arrives. A fresh object here would make it drop the ghost.
  if (build) Object.assign(build, { x: snap(x), z: snap(z) });
  refreshGhost();
}

function turnGhost(): void {
  if (build) build.turnRad += Math.PI / 2;
  refreshGhost();
}

export function cancelBuild(): void {
  build?.ghost?.removeFromParent();
  build = undefined;
  paletteOpen = false;
  drawControls();
  drawViewMode();
}

function startBuild(def: Placeable): void {
  cancelBuild();
  const { x, z } = player.hero?.position ?? { x: 0, z: 0 };
  const beside = { x: snap(x), z: snap(z + 5) };
  // With no free spot to be found, the ghost starts beside the hero anyway and is tinted as not
  // valid.
  const spot = nearestSpot(beside, free => buildValid(free.x, free.z, def.foot)) ?? beside;
  const started: Build = { def, ...spot, turnRad: 0 };
  build = started;
  setHint('Tap the ground to choose a spot');
  loadFitted(def, model => {
    // The player may have cancelled or taken another card during the load; the late model then
    // belongs to no placement.
    if (build !== started) return;
    // Reads the record again, not `spot`, since a tap may have moved the placement during the
    // load.
    started.ghost = addPlot(started.x, started.z).add(asGhost(model));
    refreshGhost();
  });
  keepInSight(started);
  sfx('build');
  drawControls();
}

function confirmBuild(): void {
  if (!build?.ghost) return;
  // A ghost left behind is first fetched to where the view is aimed, so it takes another press to
  // build there.
  if (isLeftBehind(build.ghost)) {
    moveGhost(target.x, target.z);
    return;
  }
  const { def, x, z, turnRad } = build;
  if (!buildValid(x, z, def.foot)) return;
  loadFitted(def, model => {
    const plot = addPlot(x, z, turnRad).add(model);
    addPad(plot, def.foot * 1.3);
    addShadow(plot, def.foot * 1.05);
  });
  // Entered at once, without waiting for the model, so the ground is taken straight away. A farm
  // with foot 5 gets radius 3, which `buildValid` widens by 1.5 to 4.5, the same 0.9 of its foot
  // that it was tested with.
  SOLIDS.push({ x, z, r: def.foot * 0.6 });
  sfx('place');
  cancelBuild();
}

function pressBuild(): void {
  if (build) cancelBuild();
  else paletteOpen = !paletteOpen;
  drawControls();
}

function card(def: Placeable) {
  // Relies on one space between sign and word: a third part of a name would not be shown.
  const [sign, word] = def.name.split(' ');
  return html`<button class="tile ivory" @click=${() => startBuild(def)}><i>${sign}</i> ${word}</button>`;
}

export function installBuildMode(): void {
  const palette = $('bld-palette');
  if (palette) render(PLACEABLE.map(card), palette);
  $('bld-btn')?.addEventListener('click', pressBuild);
  $('bld-rot')?.addEventListener('click', turnGhost);
  $('bld-ok')?.addEventListener('click', confirmBuild);
  $('bld-x')?.addEventListener('click', cancelBuild);
}
