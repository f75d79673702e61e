import type { Page } from 'playwright-core';
import type { PlayerName } from './players';

export interface View {
  name: string;
  player: PlayerName;
  store?: Record<string, string>;
  /** From the first screen to the view. */
  open?: (page: Page) => Promise<unknown>;
}

/** Calls a function of the page by its published name. */
const call =
  (name: string, ...values: unknown[]) =>
  (page: Page) =>
    page.evaluate(
      ([fn, args]) =>
        (globalThis as unknown as Record<string, (...values: unknown[]) => unknown>)[fn]?.(...args),
      [name, values] as const,
    );

export const VIEWS: View[] = [
  { name: 'welcome', player: 'stranger' },
  { name: 'grade', player: 'stranger', open: call('showGradeScreen') },
  { name: 'worldmap', player: 'middle' },
  { name: 'worldmap-new', player: 'new' },
  { name: 'worldmap-rich', player: 'rich' },
  { name: 'worldmap-adult', player: 'adult' },
  { name: 'settings', player: 'middle', open: call('showSettings') },
];
