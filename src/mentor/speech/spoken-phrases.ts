/**
 * What the clips of the number speech say that are not numbers. They are chained
 * with numbers, as in "Add the biggest parts first" + "30" + "plus" + "50", and a
 * worked step is cut off after 9 seconds: keep them short. After a change run
 * `npm run voice`. The game itself never loads this table.
 */
export const SPOKEN_PHRASES = {
  plus: 'plus',
  minus: 'minus',
  times: 'times',
  divided_by: 'divided by',
  equals: 'equals',
  is: 'is',

  cap_add_big: 'Add the biggest parts first.',
  cap_next_piece: 'Add on the next piece.',
  cap_sub_backwards: 'Subtraction is addition backwards.',
  cap_take_next: 'Take away the next piece.',
  cap_mul_pieces: 'Break it into easy pieces.',
  cap_mul_addparts: 'Add the pieces together.',
  // Comes before 96 divided by 6 and before 6 times 10, so it has to suit both.
  cap_div_reverse: 'Division is multiplication backwards.',

  praise_onestep: 'You solved it, one step at a time!',
  // The sum follows.
  praise_yourturn: 'Your turn. What is the answer?',
  // The result follows the next two.
  praise_gotit: 'Yes! You worked it out!',
  praise_soclose: 'So close. Here it is.',
  praise_genius: 'You solved it yourself, genius!',
  praise_trynext: 'Now you know the trick. Try the next one!',
} as const;
