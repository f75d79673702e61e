import postcss from 'postcss';
import { expect, test } from 'vitest';
import { olderBrowsers } from './older-browsers';

/** What remains of a sheet in a browser that knows neither its newer units nor mixed colours. */
function readByOldest(sheet: string): string {
  const { root } = postcss([olderBrowsers]).process(sheet, { from: undefined });
  root.walkAtRules('supports', block => {
    block.replaceWith(block.nodes);
  });
  root.walkDecls(declaration => {
    if (/\d[sdl]v|color-mix/.test(declaration.value)) declaration.remove();
  });
  return root.toString().replace(/[\s;]+/g, ' ');
}

test.each([
  ['height: calc(100dvh - 2.5svh)', 'height: calc(100vh - 2.5vh)'],
  // What a rule inside sets anew still comes later.
  ['height: 9svh; @media print { height: 0 }', 'height: 9vh @media print { height: 0 }'],
  ['background: color-mix(in srgb, var(--c) 30%, #000)', 'background: #000'],
  ['background: color-mix(in srgb, var(--c), #fff 12%)', 'background: var(--c)'],
  ['background: color-mix(in srgb, #ff8000 25%, transparent)', 'background: rgb(255 128 0 / 25%)'],
  [
    'box-shadow: 0 1svh color-mix(in srgb, var(--c), transparent 70%)',
    'box-shadow: 0 1vh rgb(170 170 190 / 30%)',
  ],
])('%s reaches the oldest browsers as %s', (written, read) => {
  expect(readByOldest(`a { ${written} }`)).toBe(`a { ${read} }`);
});

test('a form of media query that the oldest browsers drop is refused', () => {
  expect(() => readByOldest('@media not (width: 0) { a { top: 0 } }')).toThrow('not all and');
  expect(readByOldest('@media not all and (width: 0) {}')).toContain('not all');
});
