import { run } from '../../shell/ground/state/run-variables';

export const isTimedModeRunning = (): boolean =>
  run.decreeActive || run.blitzActive || run.bossActive || run.marathonActive;
