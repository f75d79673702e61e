import { fetchFile, insist } from './file-line';

/** What has come once lies in the browser's cache, or is in the page. */
const brought = new Map<string, Promise<unknown>>();

function addSheet(href: string): Promise<void> {
  if ([...document.styleSheets].some(sheet => sheet.href === href)) return Promise.resolve();
  const sheet = Object.assign(document.createElement('link'), {
    rel: 'stylesheet',
    crossOrigin: '',
    href,
  });
  document.head.append(sheet);
  return new Promise((done, fail) => {
    sheet.onload = () => done();
    sheet.onerror = () => {
      sheet.remove();
      fail(new Error(`no sheet ${href}`));
    };
  });
}

async function bring(address: string): Promise<void> {
  const file = await fetchFile(address);
  if (file && address.endsWith('.css')) await insist(() => addSheet(address));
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
