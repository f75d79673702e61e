import { execFile } from 'node:child_process';
import { promisify } from 'node:util';

const execute = promisify(execFile);

/** Runs a program and gives what it wrote, on both channels. */
export async function run(program: string, args: readonly string[]): Promise<string> {
  const { stdout, stderr } = await execute(program, args, { maxBuffer: 64 * 1024 * 1024 });
  return stdout + stderr;
}

/** Runs a program that writes sound instead of text. */
export async function runForBytes(program: string, args: readonly string[]): Promise<Buffer> {
  const options = { encoding: 'buffer', maxBuffer: 64 * 1024 * 1024 } as const;
  return (await execute(program, args, options)).stdout;
}

/** A chain of effects as `sox` and its like take it: words divided by blanks. */
export const words = (text: string): string[] => text.split(' ').filter(Boolean);

/** Works through a list, some items side by side. */
export async function sideBySide<T>(
  items: readonly T[],
  workers: number,
  work: (item: T) => Promise<void>,
): Promise<void> {
  const waiting = items.values();
  const worker = async () => {
    for (const item of waiting) await work(item);
  };
  await Promise.all(Array.from({ length: workers }, worker));
}
