/*
 * Both functions return nothing and leave tabs and mode unchanged.
 */
import type { World } from '../../practice/curriculum/worlds';

export function renderModeTabs(world: World): void {
  // stub
}
export function switchMode(modeId: string): void {
  // stub
}
