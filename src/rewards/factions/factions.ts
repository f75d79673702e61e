/**
 * Gives the shape of a faction; getFaction's type also allows none.
 */
export interface Faction {
  id: string;
  name: string;
  emoji: string;
  color: string;
  bg: string;
  desc: string;
}

export function getFaction(): Faction | undefined {
  // stub
  return undefined;
}
