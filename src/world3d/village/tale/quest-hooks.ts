import { $ } from '../../../shared/element';
import { activeMission, answerField, submitAnswer } from '../page/building-page';
import { QUEST } from './geese-swans';
import { openGate, quest, startQuest } from './geese-swans-quest';

/** Plays the tale without taps. */
export const questHooks = {
  start(): string {
    startQuest();
    return 'started';
  },
  open(): string {
    if (!quest) return 'no-quest';
    openGate();
    return $('mq')?.textContent ?? '';
  },
  solve(): string {
    if (!activeMission) return 'no-mission';
    const { answer } = activeMission.p;
    answerField().value = String(answer);
    submitAnswer();
    return `answered ${answer}`;
  },
  state: () => ({
    step: quest?.step ?? null,
    gates: QUEST.gates.length,
    done: quest?.phase === 'done',
    gold: $('r-gold')?.textContent,
    lvl: $('r-lvl')?.textContent,
  }),
};
