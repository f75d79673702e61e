// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest';
import { view } from '../view';

beforeEach(() => {
  localStorage.clear();
  vi.resetModules();
});

/** The card asks the mentor module, the voice reads the player's record. */
async function startWith(chosenHere: string) {
  localStorage.setItem('zq_mentor', chosenHere);
  const { state } = await import('./player-state');
  const { Mentor } = await import('../../../mentor/card/mentor');
  const merge = (_: unknown, __: unknown, cloud: object) => Object.assign(state, cloud);
  Object.assign(view, {
    state,
    Mentor,
    DB: { merge, queueCloudSave() {}, load: (offline: () => void) => offline() },
  });
  return () => [Mentor.getSelected().id, state.mentor];
}

test("a cloud save keeps to this device's mentor", async () => {
  const speakers = await startWith('sofia');
  const { takeCloudSave } = await import('../../roof/account/cloud-merge');
  takeCloudSave({ mentor: 'archimedes' }, {});
  expect(speakers()).toEqual(['sofia', 'sofia']);
});

test('a restored game brings its own mentor', async () => {
  const speakers = await startWith('archimedes');
  document.body.innerHTML = '<input id="restore-code-input" value="ABC1234">';
  localStorage.setItem('zq_save_ABC1234', '{"name":"Mira","mentor":"sofia"}');
  const { performRestore } = await import('../../roof/account/restore');
  await performRestore();
  expect(speakers()).toEqual(['sofia', 'sofia']);
});
