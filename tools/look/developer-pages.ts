import type { Page } from 'playwright-core';
import { SIGNS_OF_SUCCESS } from '../../test/browser/developer-pages';

export const DEVELOPER_VIEWS = Object.entries(SIGNS_OF_SUCCESS).map(([address, sign]) => ({
  name: `dev-${address.replace('.html', '')}`,
  player: 'stranger' as const,
  // The building viewers paint their light once, at the start, so their paint cannot be put off.
  visit: { page: address, sparePaint: !/^(bld|env)_/.test(address) },
  async open(page: Page) {
    const end = Date.now() + 40_000;
    while (!(await page.evaluate(sign)) && Date.now() < end) {
      await page.evaluate('scrollBy(0, 200)');
      await page.waitForTimeout(200);
    }
    await page.evaluate('scrollTo(0, 0)');
  },
}));
