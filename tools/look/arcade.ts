/*
 * Lists the pictures to take of the arcade: the hero, the room with its machines, the picker and
 * the games themselves. A game's view goes through the picker, starts the game and may then play a
 * little, so that the picture shows more than an opening position.
 */
import type { Page } from 'playwright-core';
import { enterRoom, type GameId, openPicker, startGame } from '../../test/browser/arcade-player';
import type { View } from './views';

const visit = { sparePaint: true };

const room = (steps: number) => async (page: Page) => {
  await enterRoom(page);
  for (let i = 0; i < steps; i++) await page.keyboard.press('ArrowRight');
  await page.waitForTimeout(2000);
};

function stall(
  id: GameId,
  key: string,
  label: string,
  then?: (page: Page) => Promise<unknown>,
): View {
  const open = async (page: Page) => {
    await openPicker(page, key, label);
    await startGame(page, id);
    await then?.(page);
  };
  // The name comes from the game alone, so a second view of the same game needs another one, as
  // `arcade-over` has; otherwise both would be saved under one file name.
  return { name: `arcade-${id}`, player: 'middle', open };
}

/**
 * Presses go one after the other; for `t2048` the list of three arrows, repeated 12 times, makes
 * 36 of them.
 */
const keys =
  (...names: string[]) =>
  async (page: Page) => {
    for (const name of names) await page.keyboard.press(name);
  };

export const ARCADE_VIEWS: View[] = [
  {
    name: 'arcade-hero',
    player: 'stranger',
    visit,
    open: page => page.locator('#avatar3d-canvas').waitFor(),
  },
  { name: 'arcade-room', player: 'middle', visit, open: room(2) },
  { name: 'arcade-locked', player: 'new', visit, open: room(1) },
  {
    name: 'arcade-picker',
    player: 'middle',
    open: page => openPicker(page, 'multiply', 'MULTIPLICATION'),
  },
  stall('blast', 'add', 'ADDITION', page => page.waitForTimeout(4000)),
  stall('snake', 'subtract', 'SUBTRACTION'),
  stall('gp', 'multiply', 'MULTIPLICATION', page => page.waitForTimeout(3400)),
  stall('judge', 'divide', 'DIVISION'),
  stall('memory', 'fraction', 'FRACTIONS', keys('ArrowRight', 'Enter')),
  stall(
    't2048',
    'multiply',
    'MULTIPLICATION',
    keys(...Array(12).fill(['ArrowLeft', 'ArrowDown', 'ArrowRight']).flat()),
  ),
  {
    ...stall('snake', 'add', 'ADDITION', async page => {
      // Nothing steers after this press, and the picture waits for the game to be over.
      await page.keyboard.press('ArrowUp');
      await page.locator('.arc-over').waitFor();
    }),
    name: 'arcade-over',
  },
];
