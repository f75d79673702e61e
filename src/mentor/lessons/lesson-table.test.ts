import { expect, test } from 'vitest';
import { TUTORIALS } from './lesson-table';

const SIGNS: readonly (readonly [RegExp, string])[] = [
  [/<[^>]+>|\.(?!\d)/g, ' | '],
  [/×| times (?=\d)/g, ' * '],
  [/÷| divided by (?=\d)/g, ' / '],
  [/−| minus (?=\d)/g, ' - '],
  [/ plus (?=\d)/g, ' + '],
  [/[²³⁴⁵⁶]/g, '**$&'],
  [/²/g, '2'],
  [/³/g, '3'],
  [/⁴/g, '4'],
  [/⁵/g, '5'],
  [/⁶/g, '6'],
];

/** What a sum comes to, or nothing where the text is not a whole sum, such as the end of "2x + 5". */
function worth(sum: string): number | undefined {
  if (!/^[\d(-]/.test(sum.trim())) return;
  try {
    // Digits and signs only, so this works it out like a pocket calculator.
    return new Function(`return ${sum}`)() as number;
  } catch {
    return;
  }
}

/** Neighbours of an equals sign, at least one of them a sum: "9 × 7 = 70 − 7 = 63" has two such pairs. */
function equationsIn(text: string): [string, string][] {
  const plain = SIGNS.reduce((result, [from, to]) => result.replace(from, to), text);
  const pairs = plain.split(/[^\d .()+*/=-]/).flatMap(part => {
    const sides = part.split('=').map(side => side.trim());
    return sides.slice(1).map((side, i): [string, string] => [sides[i] as string, side]);
  });
  return pairs.filter(pair => pair.some(side => /\d\)? *[-+*/]/.test(side)));
}

test('every sum in the lessons is right, shown or spoken', () => {
  const wrong: string[] = [];
  let checked = 0;
  for (const [mode, { howTo, steps }] of Object.entries(TUTORIALS)) {
    const shown = [...howTo, ...steps.flatMap(step => [step.visual(), step.text, step.tip])];
    // Between numbers a child takes "is" for an equals sign.
    const texts = [...shown, ...steps.map(step => step.speech)].map(text =>
      text.replace(/(?<=\d) is (?=\d)/g, ' = '),
    );
    for (const [left, right] of texts.flatMap(equationsIn)) {
      const [a, b] = [worth(left), worth(right)];
      if (a === undefined || b === undefined) continue;
      checked++;
      if (Math.abs(a - b) > 1e-9) wrong.push(`${mode}: ${left} = ${right}`);
    }
  }
  expect(wrong).toEqual([]);
  expect(checked).toBeGreaterThan(200);
});
