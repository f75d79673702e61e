import { afterEach } from 'vitest';
import { CHANCE } from './chance';

afterEach(({ task }) => {
  if (task.result?.state === 'fail') {
    console.error(
      `"${task.name}" failed. To replay its file with the same luck, set CHANCE=${CHANCE}.`,
    );
  }
});
