/**
 * Holds the riddles of the daily puzzle and the shape they share. showDailyPuzzle picks a row by
 * the remainder of the day of the year: with 20 rows, a dayOfYear of 47 gives 47 % 20 = 7, the
 * riddle about months with 28 days. From there draw shows the question and its choices, and answer
 * compares the tapped index with the stored one. The player's state keeps only the date and
 * whether it was solved, not which riddle it was. So moving, adding or removing rows can put a
 * different riddle, already marked as solved, before someone who has finished today's.
 */
export interface Puzzle {
  /**
   * Shown as plain text and not read aloud; only the explanation is spoken. The wording has to
   * settle a single answer, because just one index counts as right. Take the crown and its
   * cushion: 10 coins looks right, as 110 - 100 = 10, but then the crown would cost 110 and both
   * together 120. With 5 the crown costs 105, and the sum is 110. Check a new riddle in the same
   * way against each of its four choices.
   */
  q: string;
  /**
   * The tuple type makes the compiler refuse a row with three or five choices. It does not check
   * the index below, which is a plain number and must stay between 0 and 3: with a 4, no button
   * could be right and the riddle could not be solved. Whoever reorders the choices must move the
   * index along. In the rope riddle index 0 is '4', so a tap on '6' sends 2, which is marked wrong
   * while '4' is marked right. Texts must differ, since a copy of the right one at another index
   * would count as wrong.
   */
  choices: readonly [string, string, string, string];
  /** Index of the right choice. */
  ans: number;
  /** Shown and read aloud after the answer. */
  explain: string;
}

/** One for each day, over and over. */
export const DAILY_PUZZLES: readonly Puzzle[] = [
  {
    q: 'A lily patch doubles its size every day. On day 30 it covers the whole pond. On which day did it cover half of it?',
    choices: ['Day 29', 'Day 15', 'Day 28', 'Day 20'],
    ans: 0,
    explain: 'It doubles every day, so it was half as big just one day earlier.',
  },
  {
    q: 'You run a race and overtake the runner in second place. Which place are you in now?',
    choices: ['Second', 'First', 'Third', 'Last'],
    ans: 0,
    explain: 'You took the place of the runner you passed. One runner is still ahead of you.',
  },
  {
    q: 'A crown and its cushion cost 110 coins together. The crown costs 100 coins more than the cushion. What does the cushion cost?',
    choices: ['5 coins', '10 coins', '1 coin', '15 coins'],
    ans: 0,
    explain: 'A cushion for 5 and a crown for 105 make 110, and the difference is exactly 100.',
  },
  {
    q: '17 knights stand on the wall. All but 9 go to dinner. How many are still on the wall?',
    choices: ['9', '8', '17', '0'],
    ans: 0,
    explain: '"All but 9" means that 9 stay behind. No need to subtract!',
  },
  {
    q: 'Three bakers bake three cakes in three hours. How many bakers do you need to bake 30 cakes in 30 hours?',
    choices: ['3', '30', '10', '1'],
    ans: 0,
    explain:
      'Together three bakers finish one cake every hour. In 30 hours the same three bake 30 cakes.',
  },
  {
    q: 'A drawer holds 10 red and 10 blue socks, and the candle is out. How many socks must you take to be sure of two in the same color?',
    choices: ['3', '2', '11', '10'],
    ans: 0,
    explain: 'There are only two colors, so among any three socks two must match.',
  },
  {
    q: 'A snail climbs a tower of 10 steps. Every day it climbs 3 steps, and every night it slides back 2. On which day does it reach the top?',
    choices: ['Day 8', 'Day 10', 'Day 7', 'Day 9'],
    ans: 0,
    explain: 'After 7 nights it sits on step 7. On day 8 it climbs the last 3 steps.',
  },
  {
    q: 'How many months of the year have 28 days?',
    choices: ['12', '1', '4', '11'],
    ans: 0,
    explain: 'Every month has a 28th day. Most of them simply go on after it.',
  },
  {
    q: 'What comes next in this row? 1, 1, 2, 3, 5, 8, …',
    choices: ['13', '11', '12', '16'],
    ans: 0,
    explain: 'Each number is the sum of the two before it, and 5 + 8 = 13.',
  },
  {
    q: 'Six friends meet. Each of them shakes hands once with every other. How many handshakes is that?',
    choices: ['15', '30', '36', '12'],
    ans: 0,
    explain: 'Each of the 6 shakes 5 hands. That is 30, but every handshake was counted twice.',
  },
  {
    q: 'A brick weighs 1 kilogram plus half a brick. How much does a whole brick weigh?',
    choices: ['2 kg', '1.5 kg', '1 kg', '3 kg'],
    ans: 0,
    explain: 'The kilogram must be the other half of the brick, so both halves weigh 2 kilograms.',
  },
  {
    q: 'You write down every number from 1 to 100. How many times do you write the digit 7?',
    choices: ['20', '10', '11', '19'],
    ans: 0,
    explain:
      'Ten numbers end in 7, and ten have a 7 for their tens, from 70 to 79. The 77 has both.',
  },
  {
    q: 'Two mothers and two daughters share 3 apples. Each of them gets a whole apple. How can that be?',
    choices: ['They are 3 people', 'One apple is hidden', 'They take turns', 'It is impossible'],
    ans: 0,
    explain:
      'A grandmother, a mother and a girl: the one in the middle is a mother and a daughter.',
  },
  {
    q: 'You cut a long rope into 5 pieces, one cut after the other. How many cuts do you make?',
    choices: ['4', '5', '6', '3'],
    ans: 0,
    explain: 'Every cut makes one piece more. You began with one piece, so 4 cuts make 5.',
  },
  {
    q: 'A tower clock strikes 3. From the first to the last stroke it takes 4 seconds. How long does it take to strike 6?',
    choices: ['10 seconds', '8 seconds', '12 seconds', '6 seconds'],
    ans: 0,
    explain:
      'Count the pauses: 3 strokes have 2 pauses of 2 seconds, and 6 strokes have 5 of them.',
  },
  {
    q: 'How many squares can you find on a board of 3 × 3 fields? Count the big ones too.',
    choices: ['14', '9', '10', '13'],
    ans: 0,
    explain: 'There are 9 small squares, 4 squares of 2 × 2 and the whole board: 9 + 4 + 1 = 14.',
  },
  {
    q: 'Of 9 coins that look alike, one is false and a little lighter. How few weighings on a balance are enough to find it for sure?',
    choices: ['2', '3', '4', '8'],
    ans: 0,
    explain:
      'Weigh 3 against 3 to learn which three hide it. Then weigh 1 against 1 of those three.',
  },
  {
    q: 'A train 100 meters long drives through a tunnel of 100 meters. It rolls 100 meters a minute. For how long is at least some part of it inside?',
    choices: ['2 minutes', '1 minute', '3 minutes', 'Half a minute'],
    ans: 0,
    explain:
      'The front needs 1 minute to reach the far end. Then the rest of the train needs 1 more.',
  },
  {
    q: 'You multiply all ten digits: 0, 1, 2, 3, 4, 5, 6, 7, 8 and 9. What is the result?',
    choices: ['0', '45', '362,880', '100'],
    ans: 0,
    explain: 'One of the digits is 0, and anything times 0 is 0.',
  },
  {
    q: 'What do you get when you add all the numbers from 1 to 10?',
    choices: ['55', '50', '45', '100'],
    ans: 0,
    explain: 'Pair them up: 1 + 10, 2 + 9, 3 + 8, and so on. That makes 5 pairs of 11.',
  },
];
