/*
 * Checks that only addresses with the same origin as the page count as its own. The URL parser
 * reads backslashes as slashes here, and what stands before `@` is a user name, not the host.
 */
import { expect, test } from 'vitest';
import { isOwnAddress } from './own-address';

test.each([
  ['img/hero.glb', true],
  ['/assets/hero.glb', true],
  ['https://game.example/play/hero.glb', true],
  ['https://other.example/hero.glb', false],
  ['//other.example/hero.glb', false],
  ['\\\\other.example/hero.glb', false],
  ['https://game.example@other.example/hero.glb', false],
  ['https://game.example:8443/hero.glb', false],
  ['data:model/gltf+json,{}', false],
  ['https://', false],
])('%s is our own: %s', (address, own) => {
  expect(isOwnAddress(address, 'https://game.example/play/char3d.html')).toBe(own);
});
