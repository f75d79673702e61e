/*
 * Plays whole room visits by key presses and checks verdicts, display, pay and level. A small
 * script language stands for the pad, and every problem has a known answer, so each table row
 * reads as one short story.
 */
import { expect, test } from 'vitest';
import { MISSIONS } from '../../../missions/building-missions';
import { ROOM_THEME } from './room-themes';
import { checkAnswer, nextRoomProblem, roomPay, startVisit, typeKey } from './room-visit';

const random = () => 0;

/** A visit whose every problem has this answer, and tells its level as its story. */
function visitAsking(answer: number) {
  const gen = (level: number) => ({ story: String(level), answer, hint: 'hint', explain: 'why' });
  // Only the generator of a real farm mission is replaced; its other fields stay as they are.
  const visit = startVisit(ROOM_THEME.farm, [{ ...MISSIONS.farm[0], gen }], random);
  /** `<` deletes and `=` checks. Answers the verdicts. */
  const press = (keys: string) =>
    [...keys].flatMap(key => {
      // An ignored check gives an empty list, which `flatMap` drops, so the result holds real
      // verdicts alone.
      if (key === '=') return checkAnswer(visit, random) ?? [];
      typeKey(visit, key === '<' ? 'del' : key);
      return [];
    });
  return { visit, press };
}

// After a miss the next digit starts a new number, as 44 and then 45 shows, and a repeated check
// does nothing. A problem whose answer was shown counts among the solved ones too.
test.each([
  ['nothing typed', '=<=', [], '', 0],
  ['a seventh digit', '1234567', [], '123456', 0],
  ['a slip that is deleted', '46<5=', ['right'], '45', 1],
  ['drumming on after a right answer', '45==7<=', ['right'], '45', 1],
  ['a double tap on a wrong answer', '44==', ['miss'], '44', 0],
  ['typing at once after a miss', '44=45=', ['miss', 'right'], '45', 1],
  ['two misses', '1=2==', ['miss', 'shown'], '45', 1],
])('%s', (_, keys, verdicts, display, solved) => {
  const { visit, press } = visitAsking(45);
  expect([press(keys), visit.input, visit.solved]).toEqual([verdicts, display, solved]);
});

test.each([
  [45, [32, 34, 32, 34]],
  [3, [6, 8, 6, 8]],
])('the answer %i pays more along a streak, which a miss ends', (answer, pays) => {
  const { visit, press } = visitAsking(answer);
  // Each text is typed before the right answer. The slip in the third round takes the pay for 45
  // from 34 back to 32.
  const paid = ['', '', '1=', ''].map(miss => {
    press(`${miss}${answer}=`);
    const pay = roomPay(visit);
    nextRoomProblem(visit, random);
    return pay;
  });
  expect(paid).toEqual(pays);
});

test('the level rises with every second problem, also when answers were only shown', () => {
  const { visit, press } = visitAsking(45);
  // Two misses end a problem by showing its answer, so the second and third rounds move on without
  // a right one.
  const levels = ['45=', '1=1=', '1=1=', '45=', '45='].map(keys => {
    const { story } = visit.p;
    press(keys);
    nextRoomProblem(visit, random);
    return story;
  });
  expect(levels).toEqual(['1', '1', '2', '2', '3']);
});
