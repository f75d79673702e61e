import { type PlayerState, state } from '../state/player-state';

export interface Faction {
  /** Stored in saves and on the game server. */
  id: string;
  name: string;
  emoji: string;
  color: string;
  bg: string;
  /** The motto. */
  desc: string;
}

export const FACTIONS: readonly Faction[] = [
  {
    id: 'knights',
    name: 'Math Knights',
    emoji: '⚔️',
    color: '#3B82F6',
    bg: 'rgba(59,130,246,0.15)',
    desc: 'Precision & power',
  },
  {
    id: 'mages',
    name: 'Fire Mages',
    emoji: '🔥',
    color: '#EF4444',
    bg: 'rgba(239,68,68,0.15)',
    desc: 'Speed & destruction',
  },
  {
    id: 'scholars',
    name: 'Ocean Scholars',
    emoji: '🌊',
    color: '#06B6D4',
    bg: 'rgba(6,182,212,0.15)',
    desc: 'Wisdom & mastery',
  },
  {
    id: 'wizards',
    name: 'Storm Wizards',
    emoji: '⚡',
    color: '#A855F7',
    bg: 'rgba(168,85,247,0.15)',
    desc: 'Speed & streaks',
  },
];

export const factionById = (id: string): Faction | undefined =>
  FACTIONS.find(faction => faction.id === id);

/** Nothing for a player without a faction. */
export const getFaction = (): Faction | undefined => factionById(state.faction);

/** The first choice is free. */
export const SWITCH_PRICE = 500;

export function chooseFaction(player: PlayerState, id: string): 'joined' | 'same' | 'poor' {
  if (player.faction === id) return 'same';
  const price = player.faction ? SWITCH_PRICE : 0;
  if (player.money < price) return 'poor';
  player.money -= price;
  player.faction = id;
  return 'joined';
}
