/**
 * True in the adventure, false in the older village. The start file settles it before anything is
 * built, so read it inside functions, not while a file loads.
 */
export let ADV = true;

export function chooseMode(query: string, forceAdventure = false): void {
  ADV = forceAdventure || new URLSearchParams(query).get('mode') === 'adventure';
}
