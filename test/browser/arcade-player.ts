import type { Page } from 'playwright-core';
import { firstScreen } from './game';

/** The arcade's own names for its stalls. */
export type GameId = 'blast' | 'snake' | 'gp' | 'judge' | 'memory' | 't2048';

/** Reckons a question as it stands on the page, with or without its ending. */
export function solve(question: string): number {
  const [, left, sign, right] = /([\d/]+)\s(\S+)\s(\d+)/.exec(question) ?? [];
  const [a, b] = [Number(left?.replace('1/', '')), Number(right)];
  const results: Record<string, number> = {
    '+': a + b,
    '−': a - b,
    '×': a * b,
    '÷': a / b,
    of: b / a,
  };
  return results[sign];
}

export const shownQuestion = async (page: Page): Promise<string> =>
  (await page.locator('.arc-problem').textContent()) ?? '';

/** Its scripts come late, and a tap waits ten seconds for them. */
export const arcadeIsHere = (page: Page) => page.waitForFunction('window.Arcade');

export async function enterRoom(page: Page): Promise<void> {
  await firstScreen(page);
  await arcadeIsHere(page);
  await page.getByRole('button', { name: 'ENTER THE ARCADE' }).click();
  await page.locator('#arcade-cab-label b').waitFor();
}

/** Straight to a cabinet's picker, past the room. */
export async function openPicker(page: Page, key: string, label: string): Promise<void> {
  await arcadeIsHere(page);
  await page.evaluate(`openArcadeGame('${key}', '${label}')`);
}

export const startGame = (page: Page, id: GameId): Promise<void> =>
  page.locator(`.arc-card[data-game="${id}"]`).click();

/** A real finger along these points. */
export async function swipe(page: Page, ...points: [x: number, y: number][]): Promise<void> {
  const screen = await page.context().newCDPSession(page);
  for (const [i, [x, y]] of points.entries()) {
    const type = i === 0 ? 'touchStart' : 'touchMove';
    await screen.send('Input.dispatchTouchEvent', { type, touchPoints: [{ x, y }] });
  }
  await screen.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  await screen.detach();
}

/** The places of the Memory cards, pair by pair. It peeks. */
export async function memoryPairs(page: Page): Promise<[number, number][]> {
  const faces = await page.locator('.arc-face').allTextContents();
  return faces.flatMap((face, i): [number, number][] =>
    /\s/.test(face) ? [[i, faces.indexOf(String(solve(face)))]] : [],
  );
}
