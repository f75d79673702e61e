import { expect, test } from 'vitest';
import { readLicences } from './licences';

test('licences name what was packed, the parts of ready-made scripts, and what the phone app holds', async () => {
  const licences = await readLicences([
    'src/main-view/game.ts',
    '/home/host/calcarion/node_modules/three/build/three.module.js',
    'node_modules/@google/model-viewer/dist/model-viewer.min.js',
  ]);
  for (const name of ['three', '@monogrid/gainmap-js', '@capgo/capacitor-social-login']) {
    expect(licences).toMatch(new RegExp(`^${name}$`, 'm'));
  }
  expect(licences).toContain('com.google.firebase:firebase-crashlytics: Apache License 2.0');
  expect(licences).toContain('three.js authors');
  expect(licences).not.toMatch(/facebook|fastify/);
});
