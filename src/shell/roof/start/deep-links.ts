import { openClassJoin } from '../../../online/classroom/join-class';
import { $ } from '../../../shared/element';
import { writeStored } from '../../../shared/stored';
import { showDispatch } from '../../ground/hud/toasts';
import { state } from '../../ground/state/player-state';
import { ARCADE_MAP } from '../world-map/arcade-gate';
import { enterWorld } from '../world-map/world-map';

const JOIN_CODE = /^[a-z0-9-]{4,20}$/i;
const JOIN_IN_TEXT = /join[/=]([a-z0-9-]{4,20})(?![a-z0-9-])/i;

const isOnboarded = () => !!state.name && state.gradeSelected;

const addressParameter = (name: string) => new URLSearchParams(location.search).get(name);

/** A friend's code in the address waits until the new player begins. */
export function keepReferralCode(): void {
  const code = addressParameter('ref');
  if (code) writeStored('zq_pending_ref', code.slice(0, 20));
}

/** Without its query, a reload of the page does not open the same thing again. */
const forgetLink = () => history.replaceState(history.state, '', location.pathname);

/** Opens the mode that a building of the tile world sent the player to practise. */
export function _consumeStudyDeepLink(): void {
  const subject = addressParameter('study');
  if (subject === null) return;
  forgetLink();
  if (!isOnboarded() || !Object.hasOwn(ARCADE_MAP, subject)) return;
  const { world, mode } = ARCADE_MAP[subject as keyof typeof ARCADE_MAP];
  state.currentMode = mode;
  enterWorld(world);
}

/** The class code that a link carries, in capitals, or null. */
export function joinCodeIn(url: string): string | null {
  const code = joinParameter(url) ?? url.match(JOIN_IN_TEXT)?.[1];
  return code && JOIN_CODE.test(code) ? code.toUpperCase() : null;
}

function joinParameter(url: string): string | null {
  try {
    return new URL(url).searchParams.get('join');
  } catch {
    // Not an address; the code may still stand in the text.
    return null;
  }
}

/** Fills in the class code of a link that opened the game; joining waits for the player's word. */
export function _handleDeepLink(url: string): void {
  const code = joinCodeIn(url);
  if (!code) return;
  setTimeout(() => {
    if (!isOnboarded()) return;
    forgetLink();
    openClassJoin();
    const field = $<HTMLInputElement>('class-code-input');
    if (field) {
      field.value = code;
      field.dispatchEvent(new Event('input', { bubbles: true }));
    }
    showDispatch('🏫 JOIN CODE LOADED — tap CONFIRM', '🏫');
  }, 800);
}
