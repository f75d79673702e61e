import { fetchFile } from './file-line';

/** What has come once lies in the browser's cache, or is in the page. */
const brought = new Map<string, Promise<unknown>>();

/** With its pictures inside, since a browser asks only once for those that a sheet names. */
async function addSheet(sheet: Blob, address: string): Promise<void> {
  const parts = (await sheet.text()).split(/url\(([^)]+)\)/);
  const whole = parts.map(async (part, i) => {
    if (i % 2 === 0) return part;
    const picture = part.startsWith('data:') || (await fetchFile(new URL(part, address).href));
    return `url(${picture instanceof Blob ? URL.createObjectURL(picture) : part})`;
  });
  const style = document.createElement('style');
  style.textContent = (await Promise.all(whole)).join('');
  document.head.append(style);
}

async function bring(address: string): Promise<void> {
  if ([...document.styleSheets].some(({ href }) => href === address)) return;
  const file = await fetchFile(address);
  if (file && address.endsWith('.css')) await addSheet(file, address);
}

/** Runs a plain script as soon as it has come. Where there is none, nothing happens. */
export async function runScript(address: string): Promise<void> {
  const file = await fetchFile(address);
  if (!file) return;
  const script = document.createElement('script');
  // The name is for reports of errors.
  script.text = `${await file.text()}\n//# sourceURL=${address}`;
  document.body.append(script);
}

/**
 * Starts a script that a page imports after its first one. A browser that has failed to get one of its
 * files never asks for it again, so all of them have to come first. The build puts this before each
 * `import()`, with the files' addresses as seen from the importing one.
 */
export async function startWhenHere<Module>(
  start: () => Promise<Module>,
  files: readonly string[] = [],
  importer = location.href,
): Promise<Module> {
  await Promise.all(
    files.map(file => {
      const { href } = new URL(file, importer);
      const coming = brought.get(href) ?? bring(href);
      brought.set(href, coming);
      return coming;
    }),
  );
  return start();
}
