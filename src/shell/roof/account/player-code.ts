/*
 * Gives a player the short code that brings the game back on another device, and shows it to them.
 * A new code goes into the shared player state and is saved there; the dialog reads it from that
 * state, so a code must exist before the dialog opens.
 */
import { html } from 'lit-html';
import { pickOne, type Random, wholeBetween } from '../../../shared/random';
import { closeDialog, openDialog } from '../../ground/overlays/dialog';
import { state } from '../../ground/state/player-state';
import { saveOwnChange } from '../../ground/state/save';

/** Without I and O, which a child copies as 1 and 0. */
const LETTERS = [...'ABCDEFGHJKLMNPQRSTUVWXYZ'];

export function generatePlayerCode(random: Random = Math.random): string {
  const letters = Array.from({ length: 3 }, () => pickOne(LETTERS, random));
  const digits = Array.from({ length: 4 }, () => wholeBetween(0, 9, random));
  return [...letters, ...digits].join('');
}

/**
 * A code that exists is never replaced here, since parked games and the server find a game by it.
 */
export function ensurePlayerCode(): void {
  if (state.playerCode) return;
  state.playerCode = generatePlayerCode();
  saveOwnChange();
}

/** Shows a new player the code once, and goes on when the player has read it. */
export function _showPlayerCodeIntro(onContinue?: () => void): void {
  const close = () => closeDialog(layer);
  // The dialog closes before onContinue runs, so it can't cover what opens next. The way out
  // through `leave` gets close alone and does not go on.
  const goOn = () => {
    close();
    onContinue?.();
  };
  const layer = openDialog(
    html`<div class="dialog code-intro" role="dialog" aria-labelledby="code-intro-title">
      <span class="emblem">🔑</span>
      <h1 id="code-intro-title">YOUR PLAYER CODE</h1>
      <b class="code">${state.playerCode}</b>
      <strong>📝 Write this down!</strong>
      <p>Use it on any device to restore your progress — even after reinstalling the app.</p>
      <button class="tile gold big" id="code-intro-ok" @click=${goOn}>GOT IT — LET'S PLAY! 👑</button>
    </div>`,
    { id: 'code-intro', leave: close },
  );
}
