/*
 * Holds the story quests as plain data, with the kinds of goods they can ask for and the test of
 * whether a wallet covers them. Each story record takes its lines from `QUEST_LINES` and adds
 * needs, a hint and a building. The quest ladder copies the list and lengthens it with commissions
 * of the same shape, so the card, the progress line and the placing treat both alike. A quest's
 * place in the array is its rung, so a new order would send a saved rung to another quest.
 */
import type { QuestBuildSpec } from '../adventure-state';
import { QUEST_LINES, WORLD_RESPONSE_LINE } from '../story-lines';

/**
 * The order matters: the progress line names wood before food, and when both are short it is wood
 * that `lackingKind` answers.
 */
export const NEEDED_KINDS = ['wood', 'food'] as const;
export type NeededKind = (typeof NEEDED_KINDS)[number];

export interface QuestRecord {
  say: string;
  /**
   * A kind left out counts as zero, so it is neither tested, shown nor paid for.
   */
  need: Partial<Record<NeededKind, number>>;
  /** The goal in a few words, for the card and the progress line. */
  hud: string;
  /**
   * Told a little after the building is raised, while `say` is told when the quest starts.
   */
  return: string;
  /**
   * Not a constant: `placeFoundation` writes the chosen site into `pos` of this same object. The
   * list being readonly does not prevent that, as the ladder's copy of it shares the records.
   */
  build: QuestBuildSpec;
  /** 1 for the first commission. */
  _commission?: number;
}

/** The preset sites of the second and third quest lie in the river: no player is offered them. */
export const STORY_QUESTS: readonly QuestRecord[] = [
  {
    ...QUEST_LINES[0],
    need: { wood: 10, food: 6 },
    hud: 'gather to raise your Town Center',
    build: {
      glb: 'town_center.glb',
      pos: [-5, 1.5],
      foot: [5, 7],
      pad: 2.7,
      ring: 2.6,
      confetti: 72,
      label: '✨ YOUR SETTLEMENT IS BORN!',
      reward:
        'The first hearth-fire catches — and the grey Murk draws back a step. You have crossed the threshold, Architect. ✨',
      onBuilt: {
        bark: '👋 “A home at last — thank you, Architect!”',
        cinematic: {
          title: 'A Settlement is Born',
          subtitle: 'The Murk recedes from your hearth…',
          viewSize: 6.5,
          panMs: 2400,
          holdMs: 4200,
        },
      },
    },
  },
  {
    ...QUEST_LINES[1],
    need: { wood: 8 },
    hud: 'gather wood to raise the first home (izba)',
    build: {
      glb: 'izba_opt.glb',
      pos: [3, -3],
      foot: [3, 5],
      pad: 2.3,
      ring: 2.1,
      label: '🏡 A HOME RISES!',
      reward: 'Smoke curls from the chimney — a family will sleep warm tonight. 🏡',
      onBuilt: { bark: '👋 “Bless this hearth!”', mathTier: 2, worldResponse: WORLD_RESPONSE_LINE },
    },
  },
  {
    ...QUEST_LINES[2],
    need: { food: 10 },
    hud: 'gather berries to plant a garden',
    build: {
      glb: 'farm_warm.glb',
      pos: [-9, -1],
      foot: [5, 5],
      pad: 2.6,
      ring: 2.4,
      label: '🌾 THE GARDEN GROWS!',
      reward: 'Green shoots break the dark soil — there will be fresh bread for everyone. 🌾',
      onBuilt: { bark: '👋 “Fresh bread for all!”' },
    },
  },
  {
    ...QUEST_LINES[3],
    need: { wood: 12 },
    hud: 'gather wood to raise a wall & gate',
    build: {
      glb: 'wall_gate.glb',
      pos: [8, 4],
      foot: [4, 4],
      pad: 2.4,
      ring: 2.2,
      label: '🛡️ YOUR LAND IS MARKED!',
      reward: 'The gate swings true on its hinges — your kingdom has an edge to call its own. 🛡️',
      onBuilt: {
        cinematic: {
          title: 'Your Kingdom Begins',
          subtitle: 'Beyond the river, the sacred grove waits…',
          viewSize: 14,
          panMs: 3200,
          holdMs: 4600,
          at: [-1, 3],
        },
      },
    },
  },
  {
    ...QUEST_LINES[4],
    need: { wood: 16, food: 8 },
    hud: 'cross the river & gather to raise the Ancestral Shrine',
    build: {
      glb: 'temple_ancestors_opt.glb',
      pos: [16, -13],
      foot: [4, 5],
      pad: 2.6,
      ring: 2.4,
      confetti: 90,
      label: '🔥 THE ETERNAL FLAME IS LIT!',
      reward:
        'The Murk recedes from the far bank — the land remembers, and the grove blooms again. 🔥',
      onBuilt: {
        knowledge: 8,
        eternalFlame: true,
        revealCells: 14,
        cinematic: {
          title: 'The Eternal Flame',
          subtitle: 'You have become a guide for those who follow…',
          viewSize: 9,
          panMs: 3000,
          holdMs: 5200,
        },
      },
    },
  },
];

/**
 * Rungs below this belong to the story and the rest are commissions counted from zero. With five
 * story quests, rung 4 is the shrine and rung 7 is commission 2.
 */
export const STORY_LEN = STORY_QUESTS.length;

/** The first kind of which the wallet holds too little; none when the quest's needs are met. */
export const lackingKind = (quest: QuestRecord, wallet: Record<NeededKind, number>) =>
  NEEDED_KINDS.find(kind => wallet[kind] < (quest.need[kind] ?? 0));
