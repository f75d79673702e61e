import { type BuildingSlot, BuildingsRegistry, type SlotId } from './building-registry';

interface EngineMeta {
  cat: 'wall' | 'mine' | 'house' | 'defense';
  /** Width of the footprint in tiles, before the building scale. */
  foot: number;
  /** The kind of deposit that it must stand on. */
  deposit?: 'gold';
  produces?: 'gold';
  windmill?: true;
  wall?: 'oak';
  /** Knowledge gained when it is finished. */
  knowledge?: number;
}

const BUILD_ENGINE_META: Record<SlotId, EngineMeta> = {
  oak_rampart: { cat: 'wall', foot: 2, wall: 'oak' },
  gold_mine: { cat: 'mine', foot: 3.4, deposit: 'gold', produces: 'gold' },
  windmill: { cat: 'mine', foot: 4.2, windmill: true, produces: 'gold' },
  quarry: { cat: 'mine', foot: 3.4, produces: 'gold' },
  marketplace: { cat: 'house', foot: 4.4 },
  town_hall: { cat: 'house', foot: 4.6 },
  cottage: { cat: 'house', foot: 3.9 },
  bakery: { cat: 'house', foot: 4 },
  farm: { cat: 'house', foot: 4 },
  well: { cat: 'house', foot: 2.4 },
  school: { cat: 'house', foot: 4.6 },
  shrine: { cat: 'house', foot: 3.6, knowledge: 5 },
  sentinel_spire: { cat: 'defense', foot: 2.4 },
};

export const REG_EMOJI: Record<SlotId, string> = {
  town_hall: '🏛️',
  cottage: '🏠',
  marketplace: '🪙',
  gold_mine: '💰',
  bakery: '🍞',
  windmill: '🌬️',
  school: '📚',
  quarry: '⛏️',
  farm: '🌾',
  well: '⛲',
  shrine: '🔥',
  oak_rampart: '🛡️',
  sentinel_spire: '🔮',
};

/** All that placing, building and upgrading need to know of a slot. */
export interface PlacementDefinition extends BuildingSlot, Omit<EngineMeta, 'cat'> {
  key: SlotId;
  regId: SlotId;
  label: string;
  cost: { gold: number };
  type: EngineMeta['cat'];
  /** The model's file in the buildings' folder. Walls draw their own pieces and have none. */
  glb?: string;
}

export function regToDef(id: SlotId): PlacementDefinition {
  const slot = BuildingsRegistry[id];
  const { cat, ...meta } = BUILD_ENGINE_META[id];
  return {
    auraRadius: 12,
    slowFactor: 0.4,
    ...slot,
    ...meta,
    key: id,
    regId: id,
    label: `${REG_EMOJI[id]} ${slot.name}`,
    cost: { gold: slot.costGold },
    type: cat,
    glb: meta.wall ? undefined : slot.modelPath.replace('buildings/', ''),
  };
}
