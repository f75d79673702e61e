/*
 * Runs building sites from payment to the finished building. Buying lays the ground, puts up the
 * scaffold and adds a site to the shared `constructions`; `tickConstructions` then advances each
 * site by the time passed, takes out those that are done and celebrates. A site carries its own
 * `advance`, which raises the body, fades the wood and at the end hands the plot on to the walls
 * or the standing buildings.
 */
import { type Group, MathUtils, type Object3D } from 'three';
import { confettiBurst } from '../../engine/effects/feedback';
import { discard } from '../../engine/engine-switch';
import { guarded } from '../../engine/guarded';
import { clearForestAt } from '../../engine/land/forests';
import { roomPop } from '../../engine/messages';
import { chime, sfx } from '../../engine/sound/effects';
import { saveAdv } from '../save-request';
import { payGold, showGold } from '../treasury';
import { gain } from '../wallet';
import { clearingOf, layGround, makeBody } from './building-body';
import { constructions, type Plot } from './kingdom';
import type { PlacementDefinition } from './placement-definition';
import { buildDur } from './prices';
import { progressRing } from './progress-ring';
import { standBuilding } from './standing-buildings';
import { buildScaffold, makeWall, timberMaterial } from './timber-shapes';
import { placeWallTile } from './walls';

const FLAT = 0.04;

/** Scaffold and progress ring of a site. */
export function makeWorks(foot: number) {
  // An object rather than a number, so that the ring sees each change the site makes to it.
  const progress = { value: 0 };
  const wood = Object.assign(timberMaterial(), { transparent: true });
  return { progress, wood, parts: [buildScaffold(foot, wood), progressRing(foot, progress)] };
}

function announcement({ type, label }: PlacementDefinition): string {
  if (type === 'mine') return `+ ${label} ready — walk to it to mine!`;
  return type === 'wall' ? `🛡️ ${label} raised!` : `🏠 ${label} built!`;
}

function finishConstruction(plot: Plot, group: Group, rising: Object3D | undefined): void {
  const { def } = plot;
  if (def.wall) {
    // The wall that rose was only for show; the tile placed next takes over its group.
    rising?.removeFromParent();
    placeWallTile(plot.x, plot.z, group);
  } else {
    // Without a rising body, as with a windmill, the building is made only now.
    if (!rising) group.add(makeBody(def, true));
    standBuilding(plot, group, 1);
  }
  if (def.knowledge) gain('knowledge', def.knowledge);
}

function startConstruction(plot: Plot): void {
  const { def } = plot;
  guarded('[Construction] forest', () => clearForestAt(plot.x, plot.z, clearingOf(def)));
  const { progress, wood, parts } = makeWorks(def.foot);
  const group = layGround(plot).add(...parts);
  // A windmill does not rise: it grows in at the end, with its sails.
  const rising = def.wall ? makeWall() : def.windmill ? undefined : makeBody(def, true);
  if (rising) group.add(rising);
  rising?.scale.setY(FLAT);
  let hammerIn = 0;

  constructions.push({
    ...plot,
    // Answers true once the site is done. The caller must then take it out, or it would be
    // finished again at the next tick.
    advance(dt) {
      const done = (progress.value = Math.min(1, progress.value + dt / buildDur(def)));
      // Flat at first, then growing to full height at 0.9: at 0.54 the body stands half as high.
      rising?.scale.setY(MathUtils.clamp((done - 0.18) / 0.72, FLAT, 1));
      // The wood is solid until 0.86 and then fades: at 0.93 it is half gone.
      wood.opacity = Math.min(1, (1 - done) / 0.14);
      hammerIn -= dt;
      if (hammerIn <= 0 && done < 0.92) {
        sfx('tap');
        // The next blow falls after 0.55 to 0.95, at random, so the hammer does not tick like a
        // clock.
        hammerIn = 0.55 + Math.random() * 0.4;
      }
      if (done < 1) return false;
      parts.forEach(discard);
      finishConstruction(plot, group, rising);
      return true;
    },
  });
}

/** Pays for a building and starts its site. The coins are gone at once, so the save must hold it at once. */
export function buyBuilding(plot: Plot): void {
  startConstruction(plot);
  payGold(plot.def);
  saveAdv();
  sfx('build');
}

export function tickConstructions(dt: number): void {
  let finished: PlacementDefinition | undefined;
  // Backwards, because taking out a finished site shifts those after it, and a forward loop would
  // skip one.
  for (let i = constructions.length - 1; i >= 0; i--) {
    if (constructions[i].advance(dt)) finished = constructions.splice(i, 1)[0].def;
  }
  // The pieces of a long wall are done in one frame, and share one celebration.
  if (!finished) return;
  showGold();
  confettiBurst(0xffd23d, 40);
  sfx('place');
  chime(true);
  roomPop(announcement(finished));
}
