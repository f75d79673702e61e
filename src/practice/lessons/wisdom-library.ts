/*
 * Holds a fixed table of short spoken-style maths tips, filed by topic, and the shape that each
 * tip has. Nothing here runs beyond building the table once when the module loads, and the import
 * is a type, so it vanishes from the running program. The `satisfies` clause at the end checks the
 * keys: a taught mode without a list, or a key outside the allowed set, stops the type check. The
 * declared type is wider and accepts a lookup by any string, so an unknown topic yields undefined,
 * and the code that looks it up has to do the borrowing itself.
 */
import type { TaughtMode } from '../curriculum/worlds';

/**
 * One tip, made of three required strings. A card has no id, and its speaker cannot serve as one,
 * since the sage has five cards under `multiply` alone; within a list it is the tag that differs
 * from card to card. The lists are readonly to the type checker, but these fields are not, and
 * nothing is frozen at run time. Every reader gets the same objects, so code that wants to alter a
 * text should copy the card first, or the change stays for all later readers until the module is
 * loaded again.
 */
export interface WisdomCard {
  /** Who speaks. */
  title: string;
  /**
   * A few words that name the trick or the situation, such as 'Make a ten' for 8 + 5. It tells
   * apart the cards of one speaker in the same list, so a new card needs a tag that its list does
   * not have yet. Tags are written without a closing full stop, though some are questions and end
   * in a question mark.
   */
  tag: string;
  /**
   * The tip itself, complete without the player's current problem, because its numbers are fixed
   * in the prose and nothing computes them. Whoever changes one number must rework the rest by
   * hand: for 5, 6, 7, 8 and 34 the sum is 60, so the mean is 60 ÷ 5 = 12, while the median stays
   * at 7. The text is plain, without markup; powers are superscript characters, as in 2¹⁰, and the
   * signs are −, × and ÷, so a search for the keyboard's hyphen or asterisk does not find the
   * sums.
   */
  body: string;
}

/** The ways to reckon in one's head all come from the sage, the uses from people at work. */
const SAGE = 'The Sage of Shortcuts';

/** Topics without a list of their own borrow that of `multiply`. */
export const WISDOM_LIBRARY: Readonly<Record<string, readonly WisdomCard[]>> = {
  add: [
    {
      title: SAGE,
      tag: 'Make a ten',
      body: 'For 8 + 5, take 2 from the 5 and give it to the 8. Now you have 10 + 3, and that is 13. Tens are easy stepping stones.',
    },
    {
      title: SAGE,
      tag: 'Tens before ones',
      body: 'For 46 + 37, add the tens first: 40 + 30 = 70. Then the ones: 6 + 7 = 13. Together that makes 83.',
    },
    {
      title: SAGE,
      tag: 'Near doubles',
      body: 'When two numbers are neighbors, double the smaller one and add 1. So 7 + 8 is 7 + 7 + 1, and that is 15.',
    },
    {
      title: SAGE,
      tag: 'Round, then repair',
      body: 'Adding 29 feels hard, but adding 30 is easy. For 45 + 29, jump up to 75 and step back 1. You land on 74.',
    },
    {
      title: 'The Shopkeeper',
      tag: 'Adding up a basket',
      body: 'I start with the biggest price and add the rest: $12, then $5 more, then $3 more. That makes $20 before you find your purse.',
    },
    {
      title: 'The Pilot',
      tag: 'Counting passengers',
      body: '18 people sit in my plane and 7 more come aboard. 18 + 2 = 20, and 5 more makes 25. With all 25 on board, we can fly!',
    },
  ],
  subtract: [
    {
      title: SAGE,
      tag: 'Count up the gap',
      body: 'For 52 − 48, there is no need to count back 48 steps. Count up from 48 to 52 instead. It takes 4 steps, so the answer is 4.',
    },
    {
      title: SAGE,
      tag: 'Stop at the ten',
      body: 'For 15 − 8, first take away 5 and rest at 10. There are 3 still to take away, and 10 − 3 = 7.',
    },
    {
      title: SAGE,
      tag: 'Slide both numbers',
      body: 'Add the same to both numbers and the gap stays the same. 63 − 28 turns into 65 − 30, and that is 35.',
    },
    {
      title: SAGE,
      tag: 'Take too much',
      body: 'To take away 19, take away 20 and give 1 back. So 54 − 19 goes like this: 54 − 20 = 34, and 34 + 1 = 35.',
    },
    {
      title: 'The Shopkeeper',
      tag: 'Giving change',
      body: 'A toy costs $13 and you pay with $20. I count up: $2 takes me to $15, and $5 more to $20. Your change is $7.',
    },
    {
      title: 'The Mountain Guide',
      tag: 'How far to the top',
      body: 'The peak is 940 meters high and we have climbed to 700. 940 − 700 = 240, so there are 240 meters to go. Drink some water!',
    },
  ],
  add_sub: [
    {
      title: SAGE,
      tag: 'Undo to check',
      body: 'Adding and subtracting undo each other. If you think that 34 − 9 = 25, add the 9 again: 25 + 9 = 34. Now you are sure.',
    },
    {
      title: SAGE,
      tag: 'Read the sign first',
      body: 'Look at the sign before you look at the numbers. Plus makes the pile bigger, minus makes it smaller. Then see if your answer fits.',
    },
    {
      title: 'The Librarian',
      tag: 'Books out, books in',
      body: 'My shelf held 60 books. 15 went out this morning and 8 came back. 60 − 15 = 45, and 45 + 8 = 53 books are there now.',
    },
  ],
  multiply: [
    {
      title: SAGE,
      tag: 'Double, then double',
      body: 'To multiply by 4, double the number and double it again. For 4 × 7, go from 7 to 14, and from 14 to 28.',
    },
    {
      title: SAGE,
      tag: 'Nines made easy',
      body: 'For 9 × 6, take 10 × 6 = 60 and remove one 6. That leaves 54. The trick works for every number times 9.',
    },
    {
      title: SAGE,
      tag: 'Five is half of ten',
      body: 'Times 5 is half of times 10. For 5 × 8, think of 80 and take half: 40. Even 5 × 46 is quick, because half of 460 is 230.',
    },
    {
      title: SAGE,
      tag: 'Swap the numbers',
      body: '3 × 8 and 8 × 3 give the same answer, 24. So whenever you learn one fact, you get a second one for free.',
    },
    {
      title: SAGE,
      tag: 'Break it apart',
      body: 'Is 7 × 8 hard? Split the 7 into 5 and 2. Then 5 × 8 = 40 and 2 × 8 = 16, and together they make 56.',
    },
    {
      title: 'The Cook',
      tag: 'Rolls on a tray',
      body: 'My tray holds 6 rows of 4 rolls. I never count them one by one: 6 × 4 = 24. Five trays hold 5 × 24 = 120 rolls.',
    },
    {
      title: 'The Tile Setter',
      tag: 'Rows of tiles',
      body: 'This floor needs 12 rows with 9 tiles in each row. 12 × 9 = 108, so I order 108 tiles and a few spare ones.',
    },
    {
      title: 'The Musician',
      tag: 'Beats in a waltz',
      body: 'A waltz has 3 beats in every bar. A tune of 8 bars lasts 8 × 3 = 24 beats. Count them with me: one, two, three!',
    },
    {
      title: 'The Gardener',
      tag: 'Rows of tulips',
      body: 'In the fall I plant 7 rows of 6 tulip bulbs. 7 × 6 = 42, so 42 flowers can say hello to me in spring.',
    },
  ],
  divide: [
    {
      title: SAGE,
      tag: 'Think backwards',
      body: 'For 42 ÷ 6, ask yourself: 6 times what makes 42? You know that 6 × 7 = 42, so the answer is 7.',
    },
    {
      title: SAGE,
      tag: 'Halve it twice',
      body: 'To divide by 4, take half and then half again. Half of 52 is 26, and half of 26 is 13. So 52 ÷ 4 = 13.',
    },
    {
      title: SAGE,
      tag: 'Split the big number',
      body: 'For 96 ÷ 8, split 96 into 80 and 16. 80 ÷ 8 = 10 and 16 ÷ 8 = 2. Put together, that makes 12.',
    },
    {
      title: SAGE,
      tag: 'Ten, then double',
      body: 'To divide by 5, divide by 10 and double the result. 130 ÷ 10 = 13, and twice 13 is 26. So 130 ÷ 5 = 26.',
    },
    {
      title: 'The Coach',
      tag: 'Fair teams',
      body: '24 children want to play and I need 4 teams. 24 ÷ 4 = 6, so every team gets 6 players and nobody is left out.',
    },
    {
      title: 'The Cook',
      tag: 'Same for everyone',
      body: 'I have 35 dumplings for 7 guests. 35 ÷ 7 = 5, so 5 go on each plate. Sharing fairly is what division is for.',
    },
    {
      title: 'The Farmer',
      tag: 'Eggs in boxes',
      body: 'My hens laid 60 eggs, and each box holds 12. 60 ÷ 12 = 5, so I fetch 5 boxes before I start to pack.',
    },
  ],
  mixed: [
    {
      title: SAGE,
      tag: 'Fact families',
      body: '3, 8 and 24 are a family: 3 × 8 = 24, 8 × 3 = 24, 24 ÷ 3 = 8 and 24 ÷ 8 = 3. Learn one fact and you know four.',
    },
    {
      title: SAGE,
      tag: 'Test your answer',
      body: 'Multiplying undoes dividing. If you think that 56 ÷ 7 = 8, multiply back: 8 × 7 = 56. Now you know that you are right.',
    },
    {
      title: 'The Carpenter',
      tag: 'Boards and shelves',
      body: 'I cut a board of 180 cm into 3 shelves: 180 ÷ 3 = 60 cm each. Four boards like that give me 4 × 3 = 12 shelves.',
    },
  ],
  fraction: [
    {
      title: 'The Cook',
      tag: 'Half a recipe',
      body: 'The recipe feeds 4, but today we are 2. So I take 1/2 of everything. Half of 300 grams of flour is 150 grams.',
    },
    {
      title: 'The Musician',
      tag: 'Notes are fractions',
      body: 'A quarter note lasts 1/4 as long as a whole note. So four quarter notes, or two half notes, fill the same time.',
    },
    {
      title: 'The Tailor',
      tag: 'Part of a cloth',
      body: 'I need 3/4 of a cloth that is 200 cm long. 200 ÷ 4 = 50, and 3 × 50 = 150. So I cut at 150 cm: snip!',
    },
  ],
  decimal: [
    {
      title: 'The Coach',
      tag: 'Tenths of a second',
      body: 'Two runners look equally fast. One needs 12.4 seconds and the other 12.6, so only 0.2 seconds decide who wins.',
    },
    {
      title: 'The Banker',
      tag: 'Dimes and cents',
      body: '$3.75 is 3 dollars, 7 dimes and 5 cents. The first place after the point counts tenths, the second counts hundredths.',
    },
    {
      title: 'The Nurse',
      tag: 'Reading a fever',
      body: 'A healthy body is close to 37 degrees Celsius. When my thermometer shows 38.5, that is 1.5 degrees more: time for bed!',
    },
  ],
  percent: [
    {
      title: 'The Shopkeeper',
      tag: 'Reading a sale sign',
      body: '25% off means that a quarter of the price is gone. A coat for $40 gets $10 cheaper, so you pay only $30.',
    },
    {
      title: 'The Bookkeeper',
      tag: 'Ten percent first',
      body: 'To find 10%, I move the decimal point one place to the left. 10% of $40 is $4. Twice as much, $8, is 20%.',
    },
    {
      title: 'The Weather Watcher',
      tag: 'A chance of rain',
      body: 'A 70% chance of rain means: out of 100 days like this one, about 70 get wet. So take your umbrella along!',
    },
  ],
  ratio: [
    {
      title: 'The Painter',
      tag: 'Mixing green',
      body: 'My green is 2 parts blue and 3 parts yellow. With 4 cups of blue I need 6 cups of yellow, and it stays the same green.',
    },
    {
      title: 'The Sailor',
      tag: 'The scale of a map',
      body: 'On my map, 1 cm stands for 5 km. Two islands that are 4 cm apart on paper are 4 × 5 = 20 km apart at sea.',
    },
    {
      title: 'The Cyclist',
      tag: 'Gears of a bike',
      body: 'My chain runs over 40 teeth in front and 20 at the back. That is 2 to 1, so one turn of the pedals turns the wheel twice.',
    },
  ],
  algebra: [
    {
      title: 'The Programmer',
      tag: 'A box named x',
      body: 'In my programs, x is a box for a number that I do not know yet. If 3x + 5 = 26, then 3x = 21, and the box holds 7.',
    },
    {
      title: 'The Taxi Driver',
      tag: 'A rule for the fare',
      body: 'I charge $3 to start and $2 for every mile. For x miles that is 2x + 3 dollars. A ride of 10 miles costs $23.',
    },
    {
      title: 'The Scientist',
      tag: 'Keep the balance',
      body: 'An equation is like a pair of scales. Take the same from both sides and it stays level: x + 4 = 9 becomes x = 5.',
    },
  ],
  area: [
    {
      title: 'The Painter',
      tag: 'Buying enough paint',
      body: 'My wall is 5 meters long and 3 meters high. 5 × 3 = 15, so I need paint for 15 square meters, and not a drop more.',
    },
    {
      title: 'The Farmer',
      tag: 'The size of a field',
      body: 'My field is 30 meters long and 20 meters wide. 30 × 20 = 600 square meters. Now I know how much seed to buy.',
    },
    {
      title: 'The Tile Setter',
      tag: 'Count the squares',
      body: 'Area is the number of squares that cover a shape. 4 rows of 6 squares cover a small floor: 4 × 6 = 24 squares.',
    },
  ],
  angles: [
    {
      title: 'The Skateboarder',
      tag: 'Turning around',
      body: 'With a 360 I spin all the way around and look ahead again. With a 180 I make half a turn and look back.',
    },
    {
      title: 'The Carpenter',
      tag: 'Square corners',
      body: 'Each corner of a door has 90 degrees, a right angle. All four corners together have 4 × 90 = 360 degrees.',
    },
    {
      title: 'The Clockmaker',
      tag: 'Angles on a clock',
      body: 'In one hour the minute hand turns 360 degrees. There are 12 numbers, so from one to the next it turns 360 ÷ 12 = 30 degrees.',
    },
  ],
  squareroot: [
    {
      title: 'The Gardener',
      tag: 'A square patio',
      body: 'I have 49 square stones for a square patio. √49 = 7, because 7 × 7 = 49. So I lay 7 rows of 7 stones.',
    },
    {
      title: 'The Game Designer',
      tag: 'A square world',
      body: 'My game map is a big square of 400 small squares. √400 = 20, so the map is 20 squares wide and 20 squares high.',
    },
    {
      title: 'The Scientist',
      tag: 'How long a fall lasts',
      body: 'From 4 times the height, a ball falls only twice as long, because √4 = 2. From 5 meters it takes about 1 second, from 20 about 2.',
    },
  ],
  negatives: [
    {
      title: 'The Weather Watcher',
      tag: 'Below zero',
      body: 'At night it was −4 degrees, at noon it is 3. From −4 up to 0 are 4 steps, and 3 more make 7. It got 7 degrees warmer.',
    },
    {
      title: 'The Diver',
      tag: 'Under the waves',
      body: 'The top of the sea is 0. I dive down to −12 meters and swim up 5: −12 + 5 = −7. I am still 7 meters below the waves.',
    },
    {
      title: 'The Banker',
      tag: 'Taking away a debt',
      body: 'If you owe $5, you have −5. When somebody takes that debt away, you are $5 better off. So minus a minus is a plus!',
    },
  ],
  exponent: [
    {
      title: 'The Biologist',
      tag: 'Cells that double',
      body: 'One cell splits into 2, then 4, then 8. After 10 rounds there are 2¹⁰ = 1024 cells. Powers grow very fast!',
    },
    {
      title: 'The Programmer',
      tag: 'What a byte can hold',
      body: 'A bit is either 0 or 1. With 8 bits I can write 2⁸ = 256 different numbers. We call those 8 bits one byte.',
    },
    {
      title: 'The Librarian',
      tag: 'Rice on a chessboard',
      body: 'In an old tale, a king puts 1 grain of rice on the first square, 2 on the next, then 4, then 8. Square eleven already holds 2¹⁰ = 1024 grains.',
    },
  ],
  logarithm: [
    {
      title: 'The Earthquake Expert',
      tag: 'Steps of ten',
      body: 'On the Richter scale, one step up makes the needle swing 10 times as far. A 6 swings it 10² = 100 times as far as a 4.',
    },
    {
      title: 'The Sound Engineer',
      tag: 'Counting loudness',
      body: '10 decibels more means 10 times the power of a sound. 20 decibels more means 10² = 100 times. My scale counts the exponents.',
    },
    {
      title: 'The Chemist',
      tag: 'How sour is it?',
      body: 'Pure water has pH 7, and tomato juice is close to pH 4. Each step down is 10 times as acidic, so 3 steps make 10³ = 1000 times.',
    },
  ],
  trig: [
    {
      title: 'The Surveyor',
      tag: 'How tall is a tower?',
      body: 'I stand 30 meters from a tower and look up at its top at 45°. tan 45° = 1, so the top is 30 meters above my eyes.',
    },
    {
      title: 'The Game Designer',
      tag: 'Running in circles',
      body: 'To send a planet around its sun, I let cosine move it left and right, and sine move it up and down. It draws a perfect circle.',
    },
    {
      title: 'The Architect',
      tag: 'Too steep a ramp',
      body: 'sin 30° = 0.5, so a ramp at 30° rises by half its length. A ramp of 10 meters would climb 5 meters. Nobody could roll up that!',
    },
  ],
  graphing: [
    {
      title: 'The Sailor',
      tag: 'Two numbers, one spot',
      body: 'Two numbers find any place on my sea chart: how far east, and how far north. The point (3, 5) works just like that.',
    },
    {
      title: 'The Engineer',
      tag: 'The slope of a road',
      body: 'For every 100 meters forward, this road climbs 5 meters. Its slope is 5/100. Drivers read "5%" on the sign.',
    },
    {
      title: 'The Doctor',
      tag: 'A line that grows',
      body: 'I mark how tall you are every year and join the points. Where the line is steep, you grew fast. Where it is flatter, you grew slowly.',
    },
    {
      title: 'The Game Designer',
      tag: 'Moving a hero',
      body: 'Every dot on a screen has an x and a y. When my hero runs to the right, x grows. When he jumps, only y changes.',
    },
  ],
  finance: [
    {
      title: 'The Banker',
      tag: 'Money that grows',
      body: 'Leave $100 in a bank that pays 5% interest a year. After one year you find $105. The $5 came while you were asleep!',
    },
    {
      title: 'The Shopkeeper',
      tag: 'Which one is cheaper?',
      body: '50% off $80 leaves $40, but 20% off $45 leaves $36. The biggest sale sign is not always the lowest price.',
    },
    {
      title: 'The Bookkeeper',
      tag: 'Plan before you spend',
      body: 'I write down what comes in and what goes out. With $50 in and $35 out, $15 is left to save. Paper never forgets.',
    },
  ],
  statistics: [
    {
      title: 'The Coach',
      tag: 'Goals in a game',
      body: 'We scored 2, 4 and 6 goals in three games. That is 12 goals, and 12 ÷ 3 = 4. So our mean is 4 goals a game.',
    },
    {
      title: 'The Tailor',
      tag: 'The favorite size',
      body: 'I sell more coats in size 8 than in any other. The value that comes up most is called the mode, so I sew plenty of size 8.',
    },
    {
      title: 'The Scientist',
      tag: 'One strange number',
      body: 'Of 5, 6, 7, 8 and 34, the median is 7. The strange 34 does not move it, but it pulls the mean all the way up to 12.',
    },
  ],
  pythagorean: [
    {
      title: 'The Carpenter',
      tag: 'The 3-4-5 trick',
      body: 'Is this corner square? I mark 3 feet on one side and 4 feet on the other. If the marks are 5 feet apart, it is!',
    },
    {
      title: 'The Firefighter',
      tag: 'How long a ladder?',
      body: 'My ladder stands 5 feet from the wall and must reach 12 feet up. 5² + 12² = 13², so I take the one of 13 feet.',
    },
    {
      title: 'The Pilot',
      tag: 'The straight way home',
      body: 'I fly 6 miles east and then 8 miles north. The straight way home is only 10 miles long, because 6² + 8² = 10².',
    },
  ],
  volume: [
    {
      title: 'The Mover',
      tag: 'Packing the truck',
      body: 'A box is 3 feet long, 2 feet wide and 2 feet high. 3 × 2 × 2 = 12, so it fills 12 cubic feet of my truck.',
    },
    {
      title: 'The Diver',
      tag: 'Water for my fish',
      body: 'My fish tank is 50 cm long, 30 cm wide and 40 cm high. That is 60,000 cubic cm. 1000 of them make a liter, so I need 60 liters.',
    },
    {
      title: 'The Engineer',
      tag: 'A round water tank',
      body: 'The floor of my round tank has 2 square meters, and the water stands 3 meters high. 2 × 3 = 6 cubic meters of water.',
    },
  ],
  conversion: [
    {
      title: 'The Cyclist',
      tag: 'Speed times time',
      body: 'I ride 20 km in one hour. In 3 hours I get 3 × 20 = 60 km far. Distance is speed times time, for bikes and for rockets.',
    },
    {
      title: 'The Cook',
      tag: 'A bigger pot of soup',
      body: 'Soup for 4 people needs 200 grams of beans. 12 people are 3 times as many, so I take 3 × 200 = 600 grams.',
    },
    {
      title: 'The Nurse',
      tag: 'Grams and milligrams',
      body: '1 gram is 1000 milligrams. When a tablet holds 500 milligrams of medicine, that is half a gram. I always check twice.',
    },
  ],
  scientific_notation: [
    {
      title: 'The Astronomer',
      tag: 'A short way to write',
      body: 'The Sun is about 150,000,000 km away from us. I write 1.5 × 10⁸ km, and nobody has to count the zeros.',
    },
    {
      title: 'The Biologist',
      tag: 'Very small things',
      body: 'A red blood cell is about 0.000008 meters wide. I write 8 × 10⁻⁶ meters. The minus in the exponent means: tiny!',
    },
    {
      title: 'The Scientist',
      tag: 'The speed of light',
      body: 'In one second, light travels about 300,000 km, or 3 × 10⁵ km. That is more than 7 times around the Earth.',
    },
  ],
  order_of_operations: [
    {
      title: 'The Programmer',
      tag: 'Computers obey it too',
      body: 'I type 2 + 3 × 4, and my computer answers 14, not 20. It multiplies before it adds, and so should you.',
    },
    {
      title: 'The Shopkeeper',
      tag: 'Tickets and a drink',
      body: 'A drink for $4 and 3 tickets for $5 each cost 4 + 3 × 5 dollars. First 3 × 5 = 15, then 4 + 15 = 19. You pay $19.',
    },
    {
      title: 'The Engineer',
      tag: 'Parentheses matter',
      body: '(2 + 3) × 4 = 20, but 2 + 3 × 4 = 14. Forget the parentheses in a plan, and the bridge ends in the river!',
    },
  ],
} satisfies Record<TaughtMode | 'add_sub' | 'mixed', readonly WisdomCard[]>;
