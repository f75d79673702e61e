import type { BrowserContext } from 'playwright-core';

/** Collects what no page may do: throw, ask another host, or ask for a file that is not there. */
export function watchFaults(device: BrowserContext, ownAddress: string): string[] {
  const faults: string[] = [];
  device.on('weberror', fault => faults.push(`error: ${fault.error().message}`));
  device.on('request', request => {
    const address = request.url();
    if (/^(https?|wss?):/.test(address) && !address.startsWith(`${ownAddress}/`)) {
      faults.push(`another host: ${address}`);
    }
  });
  device.on('response', async answer => {
    if (answer.status() !== 404) return;
    // A test that takes a file away answers in the server's place.
    const isFromServer = await answer.serverAddr().catch(() => true);
    if (isFromServer) faults.push(`not found: ${answer.url()}`);
  });
  return faults;
}
