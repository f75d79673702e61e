/** In the order of the bar's cells, which also settles every tie. */
export const YIELD_TYPES = ['gold', 'knowledge', 'food', 'production'] as const;

export type YieldType = (typeof YIELD_TYPES)[number];
export type YieldRecord = Record<YieldType, number>;
/** Prices or rates. Texts list them in the order of their keys. */
export type YieldMap = Partial<YieldRecord>;

export const YIELD_ICONS = {
  gold: '💰',
  knowledge: '📚',
  food: '🥖',
  production: '🔨',
} satisfies Record<YieldType, string>;

/** Top, middle and bottom of a floating label. */
export const YIELD_COLORS = {
  gold: ['#FFE89A', '#FCD34D', '#A16207'],
  knowledge: ['#BFE3FF', '#60A5FA', '#1D4ED8'],
  food: ['#FED7AA', '#FB923C', '#9A3412'],
  production: ['#E5E7EB', '#9CA3AF', '#374151'],
} as const satisfies Record<YieldType, readonly string[]>;

export const noYields = (): YieldRecord => ({ gold: 0, knowledge: 0, food: 0, production: 0 });

export const yieldEntries = (map: YieldMap) => Object.entries(map) as [YieldType, number][];

/** The type with the largest rate. */
export const mainYield = (rates: YieldMap = {}): YieldType =>
  YIELD_TYPES.reduce((best, type) => ((rates[type] ?? 0) > (rates[best] ?? 0) ? type : best));

/** 0.3 × 1.5 lies a hair below 0.45 in binary; a child who works it out gets the half, and rounds up. */
export const roundHalfUp = (value: number): number => Math.round(value + 1e-9);

export const oneDecimal = (value: number): string => (roundHalfUp(value * 10) / 10).toFixed(1);

export const percent = (fraction: number): string => `${roundHalfUp(fraction * 100)}%`;
