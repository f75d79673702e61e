/*
 * Makes the word problems of the market. A template holds a story with gaps and a function that
 * draws numbers for them and works out the answer. The generator picks one template, fills the
 * gaps and adds the sign for the answer field. All chance comes from the random source passed in,
 * so a seeded one repeats its problems.
 */
import { pickOne, type Random, wholeBetween } from '../../../shared/random';

export interface MarketProblem {
  story: string;
  answer: number;
  /** Stands before the answer: a dollar sign where the story asks for money. */
  sign: string;
}

interface Template {
  op: string;
  /** Numbers take the places in braces; a dollar sign before one stays. */
  story: string;
  /** The fixed numbers of the story. */
  priceEach?: number;
  price?: number;
  budget?: number;
  perPack?: number;
  /** The story asks for a number of things. All others ask for dollars. */
  isCount?: true;
  /**
   * Each name returned here, apart from the answer, must match a gap in the story, or the braces
   * stay visible.
   */
  draw(random: Random): { a?: number; b?: number; total?: number; answer: number };
}

// biome-ignore-start lint/suspicious/noTemplateCurlyInString: the braces are filled in later
export const MARKET_PROBLEMS: readonly Template[] = [
  {
    op: 'mul',
    priceEach: 2,
    story: 'Apples cost $2 each. You buy {a} apples. How much do you pay?',
    draw(random) {
      const a = wholeBetween(2, 9, random);
      return { a, answer: 2 * a };
    },
  },
  {
    op: 'div',
    price: 5,
    isCount: true,
    story: 'A bag of rice costs $5. You have ${total}. How many bags can you buy?',
    draw(random) {
      // Drawing the answer first keeps the division whole: 4 bags make $20, with nothing left
      // over.
      const answer = wholeBetween(2, 7, random);
      return { total: 5 * answer, answer };
    },
  },
  {
    op: 'orange',
    story: 'Oranges are 3 for $1. You need {a} oranges. How many dollars?',
    draw(random) {
      // Four dollars give 12 oranges, so the number is always a multiple of three.
      const answer = wholeBetween(1, 5, random);
      return { a: 3 * answer, answer };
    },
  },
  {
    op: 'combo',
    story:
      'Milk is $4 a gallon. Bread is $3 a loaf. You buy {a} gallons and {b} loaves. Total cost?',
    draw(random) {
      const a = wholeBetween(1, 3, random);
      const b = wholeBetween(1, 4, random);
      return { a, b, answer: 4 * a + 3 * b };
    },
  },
  {
    op: 'sub',
    budget: 20,
    price: 1,
    story: 'You have $20. Bananas cost $1 each and you buy {a}. How much change do you get back?',
    draw(random) {
      // Between 3 and 14 bananas leave $17 to $6, so there is always change.
      const a = wholeBetween(3, 14, random);
      return { a, answer: 20 - a };
    },
  },
  {
    op: 'ceil_div',
    perPack: 12,
    isCount: true,
    story:
      'Eggs come in dozens (12). You need {a} eggs for a recipe. How many dozens must you buy?',
    draw(random) {
      const a = wholeBetween(13, 42, random);
      // Rounds up because a started dozen must be bought whole: 24 eggs take 2, but 25 take 3.
      return { a, answer: Math.ceil(a / 12) };
    },
  },
  {
    op: 'div_cost',
    story:
      'A watermelon costs ${a} and you split it equally among {b} friends. How much does each person pay?',
    draw(random) {
      const b = wholeBetween(2, 5, random);
      const answer = wholeBetween(2, 4, random);
      // The price is built from the share, so 4 friends paying $3 each make a melon of $12.
      return { a: b * answer, b, answer };
    },
  },
  {
    op: 'sale',
    story:
      'Cereal is on sale: buy 2 get 1 free! Each box costs $4. You want {a} boxes. How much do you actually pay?',
    draw(random) {
      const a = wholeBetween(3, 7, random);
      // Every third box is free. Of 7 boxes 2 are free, and the other 5 cost $20.
      return { a, answer: 4 * (a - Math.floor(a / 3)) };
    },
  },
];
// biome-ignore-end lint/suspicious/noTemplateCurlyInString: the braces are filled in later

export function _genMarketProblem(random: Random = Math.random): MarketProblem {
  const { story, isCount, draw } = pickOne(MARKET_PROBLEMS, random);
  // The function is called apart from its template, so it must not use "this". Taking the answer
  // out keeps it from the filling.
  const { answer, ...numbers } = draw(random);
  const filled = Object.entries(numbers).reduce(
    (text, [name, number]) => text.replace(`{${name}}`, String(number)),
    story,
  );
  // The space before the 1 keeps a number such as 11 from losing its plural.
  return {
    story: filled.replace(' 1 gallons', ' 1 gallon').replace(' 1 loaves', ' 1 loaf'),
    answer,
    sign: isCount ? '' : '$',
  };
}
