import { readFile } from 'node:fs/promises';
import type { Plugin as BuilderPlugin } from 'esbuild';
import postcss, { type AtRule, type ChildNode, type Plugin, type Rule } from 'postcss';

const COLOUR = String.raw`(#\w+|\w+|var\([^()]*\))(?: ([\d.]+)%)?`;
const MIX = new RegExp(String.raw`color-mix\(\s*in srgb,\s*${COLOUR},\s*${COLOUR}\s*\)`, 'g');

/** The stronger of two colours. One that is mixed with nothing keeps its depth, and turns grey where only the page knows it. */
function plainColour(_: string, one: string, part: string, other: string, otherPart: string) {
  const percent = Number(part ?? 100 - Number(otherPart ?? 50));
  if (other !== 'transparent') return percent < 50 ? other : one;
  const hex = /^#(\w\w)(\w\w)(\w\w)$/.exec(one) ?? ['', 'aa', 'aa', 'be'];
  const [red, green, blue] = hex.slice(1).map(pair => Number.parseInt(pair, 16));
  return `rgb(${red} ${green} ${blue} / ${percent}%)`;
}

const RIM = Array(4).fill('0 0 4px var(--slate)');

/**
 * What browsers learned only after the oldest ones that the game is built for, the latest first:
 * whoever lacks one of them lacks those above it, too.
 */
const LEARNED = [
  // Chrome 123, which learned this colour as well, was the first to paint a letter over its stroke.
  {
    test: 'color: light-dark(red, red)',
    find: /^-webkit-text-stroke: \d+px var\(--slate\)$/,
    instead: () => `-webkit-text-stroke: 0; text-shadow: ${RIM}`,
  },
  // Chrome 111, Safari 16.2
  { test: 'color: color-mix(in srgb, red, red)', find: MIX, instead: plainColour },
  // Chrome 108
  {
    test: 'height: 1dvh',
    find: /(?<=[\d.])[sld](?=v(h|w|min|max)\b)/g,
    instead: () => '',
  },
];

/** Adds plainer declarations for older browsers, which would drop a rule's own or paint them wrongly. */
function addPlainer(rule: Rule): void {
  const declarations = rule.nodes.filter(node => node.type === 'decl');
  let texts = declarations.map(String);
  // Not at the end: the rules inside this one may set the same anew.
  let place: ChildNode | undefined = declarations.at(-1);
  for (const { test, find, instead } of LEARNED) {
    const plainer = texts.map(text => text.replace(find, instead));
    const changed = plainer.filter((text, i) => text !== texts[i]);
    if (changed.length > 0) {
      const block = `@supports not (${test}) { ${changed.join('; ')} }`;
      place?.after(postcss.parse(block, { from: rule.source?.input.from }));
      place = place?.next();
    }
    texts = plainer;
  }
}

/** Safari reads this form only since version 16.4, and drops the rules inside. */
function refuseBareNot(query: AtRule): void {
  if (/\bnot \(/.test(query.params)) throw query.error('Write "not all and (…)"');
}

/** For every sheet of the build, so that a new rule may use what today's browsers know. */
export const olderBrowsers: Plugin = {
  postcssPlugin: 'older-browsers',
  Once: sheet => {
    sheet.walkRules(addPlainer);
    sheet.walkAtRules('media', refuseBareNot);
  },
};

/** The same for the sheets that esbuild puts together. */
export const forOlderBrowsers: BuilderPlugin = {
  name: olderBrowsers.postcssPlugin,
  setup: build =>
    build.onLoad({ filter: /\.css$/ }, async ({ path }) => {
      const text = await readFile(path, 'utf8');
      const { css } = await postcss([olderBrowsers]).process(text, { from: path });
      return { contents: css, loader: 'css' };
    }),
};
