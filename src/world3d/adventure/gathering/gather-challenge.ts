/** Every gather is paid for with one problem. The panel closes only on the right answer. */
import { render } from 'lit-html';
import { $ } from '../../../shared/element';
import { pickOne } from '../../../shared/random';
import { buzz } from '../../engine/effects/feedback';
import { flow, flowPush, flowRate } from '../../engine/effects/flow';
import { replay, roomPop } from '../../engine/messages';
import { chime, sfx } from '../../engine/sound/effects';
import { adventure, type ChallengeRecord } from '../adventure-state';
import { showPalette } from '../building/placement';
import { speak } from '../guide-voice';
import { breatherActive, showBreather } from '../learning/breather';
import { saveAdv } from '../save-request';
import { ENCOURAGE } from '../story-lines';
import { RMETA } from '../wallet';
import { closePad, correctOnPad, openPad, pressKey } from './answer-pads';
import { mathFocus, showFocusPicker } from './focus-picker';
import { type GatherProblem, makeGatherProblem, resolveOp } from './gather-problems';
import { problemPicture, problemTitle } from './problem-picture';
import { markMult, nextMultFact, timesTables } from './times-table-boxes';

/**
 * Stays set after a right answer; it is advNode going back to null that ends the round.
 */
let problem: GatherProblem | undefined;
let onRightAnswer: (record: ChallengeRecord) => void;

const board = () => $('advq')!.querySelector<HTMLElement>('.board')!;

/** What a right answer sets going opens challenges in turn, so it is handed in. */
export function setUpChallenge(afterRightAnswer: typeof onRightAnswer): void {
  onRightAnswer = afterRightAnswer;
  // The nine keys lie ready before the first problem.
  openPad('count', advAnswer);
  // The drawn keys stay, but without an open pad each press is refused until a problem comes.
  closePad();
  addEventListener('keydown', event => {
    // With Ctrl, Meta or Alt the key belongs to the browser, and a key held down would fill the
    // display from a single press.
    const plain = !(event.ctrlKey || event.metaKey || event.altKey || event.repeat);
    if (plain && pressKey(event.key)) event.preventDefault();
  });
}

export function gatherChallenge(record: ChallengeRecord): void {
  // Leaves before advNode is set, so the node keeps its loot and can be tapped again later.
  if (breatherActive()) {
    showBreather();
    roomPop('✦ Aether Stabilization — manage your empire for a moment');
    return;
  }
  const op = resolveOp(mathFocus(), adventure.mathTier, Math.random);
  const nextFact = () => nextMultFact(timesTables, flowRate(), Math.random);
  problem = makeGatherProblem(op, record.count, nextFact, Math.random);
  // The count goes in as the number of things lying there and comes out as the pay. A node holding
  // 6 may ask 3 × 4 and then pay 3 to 5, while adding splits the 6 itself, say into 2 + 4, and
  // pays 6.
  record.count = problem.loot;
  record.answer = problem.answer;
  record.multFact = problem.fact ?? null;
  adventure.advNode = record;

  const { emo, noun } = RMETA[record.kind];
  render(problemTitle(problem.op, noun), $('advq-title')!);
  render(problemPicture(problem, emo), $('advq-row')!);
  // The chips appear only for a record that carries a wake.
  showFocusPicker(record.wake !== undefined);
  openPad(problem.op, advAnswer);
  board().classList.remove('shake');
  // After the answer it would lie on the world with the old balance.
  showPalette(false);
  $('advq')!.classList.add('open');
  chime(true);
}

/**
 * Takes the right answer, not the one entered, and hands it to the pad to show. The panel stays
 * open and advNode stays set, so the same problem waits for another try.
 */
function wrongAnswer(answer: number): void {
  sfx('wrong');
  replay(board(), 'shake');
  if (Math.random() < 0.7) speak(pickOne(ENCOURAGE, Math.random));
  flowPush(false);
  flow._combo = 0;
  buzz([50, 40, 50]);
  correctOnPad(answer);
}

export function advAnswer(entered: number): void {
  const record = adventure.advNode;
  // A second tap after the right answer ends here, as advNode is null by then.
  if (!record || !problem) return;
  const { answer, fact } = problem;
  // Marked before the answer is acted on, because the next challenge may draw its fact from these
  // same tables.
  if (fact) markMult(timesTables, fact.key, entered === answer);
  if (entered === answer) {
    // The round is closed before the callback runs. The callback may open the next challenge, and
    // closing afterwards would wipe that one out.
    adventure.advNode = null;
    closePad();
    $('advq')!.classList.remove('open');
    onRightAnswer(record);
  } else wrongAnswer(answer);
  // Last, so that the save holds the loot too.
  saveAdv();
}
