import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    include: ['{src,contract,game-server,tools}/**/*.test.ts'],
    environment: 'node',
  },
});
