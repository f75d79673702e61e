import { confettiBurst } from '../../engine/effects/feedback';
import { Glow } from '../../engine/light-pool';
import { roomPop } from '../../engine/messages';
import { sfx } from '../../engine/sound/effects';
import { spinners } from '../../engine/world-lists';
import { adventure } from '../adventure-state';
import { gatherChallenge } from '../gathering/gather-challenge';
import { bloomRing } from '../quests/flowers';
import { ENTERABLE, type Enterable, heroIsAt } from './doors';
import { recoverMemory } from './memories';
import { lightBuilding } from './sleeping-look';

const WAKE_DELAY_MS = 500;
const MEMORY_MS = 1400;

export const padIsOpen = () => !!document.querySelector('#advq.open, #room.open, #ltrq.open');

function shine(entry: Enterable, tellMemory: () => void): void {
  lightBuilding(entry.group);
  const hearth = new Glow(0xffb050, 1.5, 10);
  entry.group.add(hearth.translateY(2.2));
  spinners.push({ glow: hearth, base: 1.5 });
  bloomRing(entry.x, entry.z, entry.r);
  confettiBurst(0xffd23d, 30);
  sfx('build');
  roomPop('✨ The building wakes — its windows glow!');
  setTimeout(tellMemory, MEMORY_MS);
}

/** The memory is the player's at once, and not only when the house has woken. */
export function powerBuilding(entry: Enterable | undefined, delayMs = 0): void {
  if (!entry || entry.powered) return;
  entry.powered = true;
  const tellMemory = recoverMemory();
  if (delayMs > 0) setTimeout(shine, delayMs, entry, tellMemory);
  else shine(entry, tellMemory);
}

export function enterBuilding(entry: Enterable): void {
  if (padIsOpen()) return;
  roomPop(
    entry.powered
      ? '🚪 You step inside — solve to learn!'
      : '🚪 It’s dark inside… solve, and the building will wake!',
  );
  gatherChallenge({ kind: 'wood', count: 3, wake: () => powerBuilding(entry, WAKE_DELAY_MS) });
}

export function tickDoors(): void {
  for (const entry of ENTERABLE) {
    const inside = heroIsAt(entry);
    if (inside === entry._in || padIsOpen()) continue;
    entry._in = inside;
    // On his way to dig in a mine he is not asked in as well.
    if (inside && adventure.pendingGather?.g !== entry.group) enterBuilding(entry);
  }
}
