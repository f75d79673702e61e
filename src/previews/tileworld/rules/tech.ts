import { BUILDINGS } from './catalogue';

export const TECH = [
  { topic: 'Basic Arithmetic', at: 0, unlocks: ['cottage', 'farm', 'school'], future: [] },
  { topic: 'Multiplication', at: 30, unlocks: ['market', 'mine'], future: ['workshop'] },
  { topic: 'Fractions', at: 80, unlocks: [], future: ['bakery', 'mill'] },
  { topic: 'Geometry', at: 150, unlocks: [], future: ['builder_upgrade'] },
  { topic: 'Word Problems', at: 220, unlocks: [], future: ['trade_post'] },
  { topic: 'Advanced Math', at: 350, unlocks: [], future: ['observatory', 'museum'] },
];

/** Right answers from which the second to the fifth builder help. The first is the hero. */
export const BUILDER_THRESHOLDS = [20, 60, 150, 350];
export const MAX_BUILDERS = BUILDER_THRESHOLDS.length + 1;

export const _maxBuilders = (progress: number): number =>
  1 + BUILDER_THRESHOLDS.filter(threshold => progress >= threshold).length;

export const _techState = (progress: number) => ({
  progress,
  unlocked: Object.fromEntries(
    Object.values(BUILDINGS).map(({ id, unlock }) => [id, progress >= unlock.at]),
  ),
  tiers: TECH,
});
