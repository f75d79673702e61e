/** `*` and `/` are drawn as × and ÷. */
export type WorkedOp = '+' | '-' | '*' | '/';

/** One line of a worked solution. */
export interface WorkedStep {
  left: number;
  op: WorkedOp;
  right: number;
  result: number;
  caption: string;
  /** Phrase clip that is spoken before the numbers. */
  clip: string | null;
}

/**
 * Reckons from left to right with whole place values (200, then 40, then 5) on a
 * running total, so nothing is ever carried or borrowed. Takes whole numbers from 0.
 */
export function buildSteps(a: number, op: string, b: number): WorkedStep[] {
  if (op === '+') return addSteps(a, b);
  if (op === '-') return subtractSteps(a, b);
  return op === '*' ? multiplySteps(a, b) : divideSteps(a, b);
}

/** The whole-number answer; a division leaves its remainder out, and by 0 gives 0. */
export function workedAnswer(a: number, op: string, b: number): number {
  if (op === '+') return a + b;
  if (op === '-') return a - b;
  if (op === '*') return a * b;
  return b === 0 ? 0 : Math.floor(a / b);
}

/** 245 as 200, 40 and 5. Keeps the zeros: 305 has three pieces. */
function placeValues(n: number): number[] {
  const digits = String(Math.abs(Math.round(n)));
  return [...digits].map((digit, i) => Number(digit) * 10 ** (digits.length - 1 - i));
}

const isPiece = (value: number) => value !== 0;

function addSteps(a: number, b: number): WorkedStep[] {
  const left = placeValues(a);
  const right = placeValues(b);
  const length = Math.max(left.length, right.length);
  const piece = (pieces: number[], i: number) => pieces[i - length + pieces.length] ?? 0;

  let total = piece(left, 0) + piece(right, 0);
  const steps: WorkedStep[] = [
    {
      left: piece(left, 0),
      op: '+',
      right: piece(right, 0),
      result: total,
      caption: 'Add the biggest parts first',
      clip: 'cap_add_big',
    },
  ];
  for (let i = 1; i < length; i++) {
    for (const next of [piece(left, i), piece(right, i)].filter(isPiece)) {
      steps.push({
        left: total,
        op: '+',
        right: next,
        result: total + next,
        caption: 'Add on the next piece',
        clip: 'cap_next_piece',
      });
      total += next;
    }
  }
  return steps;
}

function subtractSteps(a: number, b: number): WorkedStep[] {
  let total = a;
  const steps = placeValues(b)
    .filter(isPiece)
    .map((piece, i): WorkedStep => {
      const left = total;
      total -= piece;
      return {
        left,
        op: '-',
        right: piece,
        result: total,
        caption:
          i === 0
            ? 'Subtraction is just addition backwards — take the big part off'
            : 'Take away the next piece',
        clip: i === 0 ? 'cap_sub_backwards' : 'cap_take_next',
      };
    });
  if (steps.length > 0) return steps;
  return [{ left: a, op: '-', right: 0, result: a, caption: 'Nothing to take away', clip: null }];
}

function multiplySteps(a: number, b: number): WorkedStep[] {
  const small = Math.min(a, b);
  const products = placeValues(Math.max(a, b))
    .filter(isPiece)
    .map(
      (piece): WorkedStep => ({
        left: piece,
        op: '*',
        right: small,
        result: piece * small,
        caption: 'Break it into easy pieces',
        clip: 'cap_mul_pieces',
      }),
    );
  // A single product is a fact to know: there is nothing to break up or add.
  if (products.length < 2) {
    const only = products[0] ?? { left: a, op: '*', right: b, result: a * b };
    return [{ ...only, caption: '', clip: null }];
  }

  let total = products[0]?.result ?? 0;
  const sums = products.slice(1).map((product): WorkedStep => {
    const left = total;
    total += product.result;
    return {
      left,
      op: '+',
      right: product.result,
      result: total,
      caption: 'Add the pieces together',
      clip: 'cap_mul_addparts',
    };
  });
  return [...products, ...sums];
}

function divideSteps(a: number, b: number): WorkedStep[] {
  const silent = { caption: '', clip: null };
  if (b === 0) return [{ left: a, op: '/', right: b, result: 0, ...silent }];

  const quotient = Math.floor(a / b);
  const product = b * quotient;
  const remainder = a - product;
  const backwards: WorkedStep = {
    left: b,
    op: '*',
    right: quotient,
    result: product,
    caption: `What times ${b} makes ${product}?  →  ${quotient}`,
    clip: null,
  };
  // With something left over, "23 ÷ 5 = 4" would be untrue.
  if (remainder > 0) {
    const caption = `That leaves ${remainder} left over — the remainder`;
    return [
      backwards,
      { left: a, op: '-', right: product, result: remainder, caption, clip: null },
    ];
  }

  const division = { left: a, op: '/', right: b, result: quotient } as const;
  const steps: WorkedStep[] = [
    {
      ...division,
      caption: `Picture sharing ${a} into ${b} equal groups`,
      clip: 'cap_div_reverse',
    },
  ];
  if (quotient >= 10) {
    steps.push({
      left: b,
      op: '*',
      right: 10,
      result: 10 * b,
      caption: `Or go backwards — start from ${b} × 10`,
      clip: 'cap_div_reverse',
    });
  }
  steps.push(backwards, { ...division, caption: `So ${a} ÷ ${b} is ${quotient}`, clip: null });
  return steps;
}

/** Two wrong answers that a small slip would give. */
export function distractors(answer: number): number[] {
  const near = [1, -1, 10, -10, 2, -2, 5, -5].map(slip => answer + slip);
  return near.filter(value => value > 0).slice(0, 2);
}
