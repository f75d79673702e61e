import { shuffled } from '../../shared/random';
import { readStored } from '../../shared/stored';
import { view } from '../../shell/ground/view';
import { makeBoard } from './worked-board';
import {
  buildSteps,
  distractors,
  type WorkedOp,
  type WorkedStep,
  workedAnswer,
} from './worked-steps';

interface Options {
  /** Narration is wanted unless this is false. */
  voice?: boolean;
  /** How long a step stands where nothing is spoken. */
  stepMs?: number;
}

interface Run {
  board: ReturnType<typeof makeBoard>;
  steps: WorkedStep[];
  answer: number;
  remainder: number;
  voice: boolean;
  stepMs: number;
  /** False once the run has been stopped or replaced. */
  isCurrent: () => boolean;
  /** Runs the action only if the run is still the current one then. */
  later: (delayMs: number, action: () => void) => void;
}

const STEP_MS = 1900;
/** A clip that stalls must not hold up the lesson. */
const LONGEST_NARRATION_MS = 9000;

const OPERATOR_WORDS: Record<WorkedOp, string> = {
  '+': 'plus',
  '-': 'minus',
  '*': 'times',
  '/': 'divided_by',
};

/** Counts the runs: whatever an earlier run still has pending finds another number here. */
let generation = 0;
let timers: ReturnType<typeof setTimeout>[] = [];

function stop(): void {
  generation++;
  for (const timer of timers) clearTimeout(timer);
  timers = [];
  try {
    view.MegaVoice?.stop();
  } catch {
    // The lesson is over, spoken or not.
  }
}

function start(container: HTMLElement, a: number, op: WorkedOp, b: number, options: Options): Run {
  stop();
  const mine = generation;
  const isCurrent = () => mine === generation;
  return {
    board: makeBoard(container, a, op, b),
    steps: buildSteps(a, op, b),
    answer: workedAnswer(a, op, b),
    remainder: op === '/' && b > 0 ? a % b : 0,
    voice: options.voice !== false && readStored('zq_lesson_voice') !== '0',
    stepMs: options.stepMs || STEP_MS,
    isCurrent,
    later(delayMs, action) {
      const act = () => isCurrent() && action();
      if (isCurrent()) timers.push(setTimeout(act, delayMs));
    },
  };
}

const say = (run: Run, tokens: (string | number)[], onDone?: () => void) => {
  if (run.voice) view.MegaVoice?.speak(tokens, { interrupt: true, onDone });
};

/** Goes on once the words have been spoken, or after `silentMs` where nothing speaks. */
function narrate(run: Run, tokens: (string | number)[], silentMs: number, next: () => void): void {
  if (!run.voice || !view.MegaVoice) {
    run.later(silentMs, next);
    return;
  }
  let advanced = false;
  const advance = () => {
    if (advanced) return;
    advanced = true;
    next();
  };
  run.later(LONGEST_NARRATION_MS, advance);
  say(run, tokens, () => run.later(400, advance));
}

const spoken = (step: WorkedStep) => [step.left, OPERATOR_WORDS[step.op], step.right];

/** Shows and speaks the steps from `index` up to, but without, `end`. */
function demonstrate(run: Run, index: number, end: number, then: () => void): void {
  const step = run.steps[index];
  if (!step || index >= end) {
    then();
    return;
  }
  run.board.addStep(step);
  run.board.caption(step.caption);
  run.later(430, () => run.board.popResult(step.result));
  const words = [...(step.clip ? [step.clip] : []), ...spoken(step), 'is', step.result];
  narrate(run, words, run.stepMs, () => demonstrate(run, index + 1, end, then));
}

function finish(run: Run, caption: string, praiseClip: string, onComplete: () => void): void {
  run.board.showAnswer(run.remainder > 0 ? `${run.answer} R ${run.remainder}` : `${run.answer}`);
  run.board.caption(caption);
  say(run, [praiseClip]);
  try {
    onComplete();
  } catch {
    // The solution has been shown; what the caller makes of it is its own affair.
  }
}

/** Asks for the last result; the first tap decides. */
function askLastStep(run: Run, onDone: (gotIt: boolean) => void): void {
  const step = run.steps.at(-1) as WorkedStep;
  run.board.addQuestion(step);
  run.board.caption('Your turn — what is the answer?');
  say(run, ['praise_yourturn', ...spoken(step)]);
  const choices = shuffled([step.result, ...distractors(step.result)], Math.random);
  run.board.offerChips(choices, step.result, gotIt => {
    if (!run.isCurrent()) return;
    run.board.popResult(step.result);
    run.board.caption(
      gotIt ? 'Yes! You worked it out!' : 'So close — here it is. You’ll get the next one!',
    );
    if (gotIt) view.Haptic?.medium();
    const words = [gotIt ? 'praise_gotit' : 'praise_soclose', step.result];
    narrate(run, words, gotIt ? 1300 : 1900, () => onDone(gotIt));
  });
}

/** Plays a worked solution of a whole-number problem in a container. One run at a time in the whole view. */
export const EquationEngine = {
  /** Shows every step. Answers the number of steps at once. */
  animate(
    container: HTMLElement | null,
    a: number,
    op: WorkedOp,
    b: number,
    options: Options & { onComplete?: (answer: number) => void } = {},
  ): number | undefined {
    if (!container) return undefined;
    const run = start(container, a, op, b, options);
    run.later(500, () =>
      demonstrate(run, 0, run.steps.length, () =>
        finish(run, 'You solved it — one step at a time!', 'praise_onestep', () =>
          options.onComplete?.(run.answer),
        ),
      ),
    );
    return run.steps.length;
  },

  /** Shows every step but the last, which the player completes. */
  practice(
    container: HTMLElement | null,
    a: number,
    op: WorkedOp,
    b: number,
    options: Options & { onComplete?: (answer: number, gotIt: boolean) => void } = {},
  ): void {
    if (!container) return;
    const run = start(container, a, op, b, options);
    const end = (gotIt: boolean) =>
      finish(
        run,
        gotIt ? 'You solved it yourself — genius!' : 'Now you know the trick — try the next one!',
        gotIt ? 'praise_genius' : 'praise_trynext',
        () => options.onComplete?.(run.answer, gotIt),
      );
    run.later(500, () => demonstrate(run, 0, run.steps.length - 1, () => askLastStep(run, end)));
  },

  buildSteps,
  stop,
};
