/**
 * Every line that is spoken in the 3D world. The voice tool records its clips from this file,
 * so it imports nothing. A clip is found by the exact text: a changed line needs a new recording.
 */

export type Speaker =
  'elder' | 'babushka' | 'bogatyr' | 'narrator' | 'yarilo' | 'marisha' | 'foma' | 'olya' | 'stoyan';

export interface SpokenLine {
  /** Address of the clip, seen from the 3D world's page. */
  file: string;
  /** As it is shown, with quotes, pictures and the speaker's name where it has them. */
  text: string;
  speaker: Speaker;
}

export const QUEST_LINES = [
  {
    speaker: 'elder',
    say: '“The Murk drained our home, little one. Gather wood and berries — and we shall rebuild.” — Grandfather',
    return:
      '“A home at last — and a true beginning. The land remembers a little more now.” — Grandfather',
  },
  {
    speaker: 'elder',
    say: '“A family needs a roof, child. Fell timber and raise them a home.” — Grandfather',
    return:
      '“The village grows — and so must your numbers. Now ADD what you gather.” — Grandfather',
  },
  {
    speaker: 'babushka',
    say: '“None shall go hungry. Plant a garden where the soil is kind.” — Babushka the Herbalist',
    return:
      '“The earth gives back to those who tend it with patience. Remember that, child.” — Babushka',
  },
  {
    speaker: 'bogatyr',
    say: '“Mark your land, Architect. Raise a wall and a gate.” — the Bogatyr Ancestor',
    return:
      '“Your settlement stands, strong and growing. Beyond the forest more ancestors wait — and a harder road. The kingdom grows as your wits grow. ✨” — the Bogatyr Ancestor',
  },
  {
    speaker: 'elder',
    say: '“Beyond the river lies the sacred grove of the ancestors. Cross the dark water, gather all you can, and raise their shrine — light the old flame, and the Murk will yield at last.” — Grandfather',
    return:
      '“The eternal flame burns again. You crossed the dark water and remembered the old numbers — now YOU are a guide for those who follow. ✨” — Grandfather',
  },
] as const;

export const WORLD_RESPONSE_LINE =
  '“You are learning to ADD what you gather — and see, the land remembers! Where you learn, the Murk pulls back and flowers wake.” — Grandfather';

export const PRAISE = [
  'Yes, that is right. You could feel it, could you not?',
  'Well done, little one. Every answer makes you stronger.',
  'Just so! Practice is making you quick.',
  'That is the one. Your mind is growing like a young oak.',
  'Good work, child. You knew that one in your bones.',
] as const;

export const ENCOURAGE = [
  'Not yet, little one. Every mistake makes your brain stronger.',
  'Take a breath and try once more. I know you can.',
] as const;

export const WISDOM = [
  'The forest teaches patience, little one. As you count and build, you learn to care for living things.',
  'Numbers live everywhere in nature — petals, branches, the phases of the moon. Learn math, and you understand the world.',
  'Be gentle with the land and it gives back. Be patient with your mind, and it grows. You are doing both, beautifully.',
  'Every great builder began as a child who kept trying. You are that child — and you will do wonderful things.',
] as const;

export const COMMISSION_CALLS = {
  cottage: '“More families seek the hearth, Architect — raise them a cottage.”',
  well: '“The village thirsts. Sink a well beside the square.”',
  windmill: '“Catch the wind — a mill to grind the harvest into bread.”',
  bakery: '“Turn grain to bread — raise a bakery, and none shall hunger.”',
  market: '“Open a market — let coin flow through the kingdom.”',
  'gold mine': '“Dig deep for gold, Architect, and the kingdom prospers.”',
  school: '“Raise a school — that the young may learn the old numbers.”',
  terem: '“Build a carved tower-house, fit to honour an elder.”',
} as const;

export const COMMISSION_RETURN = [
  '“The kingdom grows brighter, and the Murk gives up more ground. Well built, Architect.”',
  '“Another stone in a kingdom that will outlast us all. The land remembers you.”',
  '“See how the people gather where you build? You are their Architect now.”',
  '“With every wall you raise, the old dark forgets a little more of its hunger.”',
] as const;

/** Saves hold places in this list, so it keeps its order. */
export const MEMORIES = [
  'They say the first hearth fire was fed one log at a time, and that is how our people learned to count.',
  'Legend tells that a window lights up in the village each time a child works out something new.',
  'It is said that the sacred stone carries one small mark for every lesson, and still has room for yours.',
  'The elders say the bakers cut each loaf into equal parts, so that no one ever left the table cross.',
  'They say the river began as a single drop that kept on adding one more.',
  'It is said that a farmer planted four rows of five turnips, and knew there were twenty without counting them.',
  'The elders say the Murk is only forgetting, and that it shrinks from anyone who asks a question.',
  'Legend tells that the miller counted four sails at every turn, and so the wind taught him his fours.',
  'They say the old bridges were built from both banks at once, and the two halves met to make one whole.',
  'It is said that the school bell rang once for every pupil, and was never happier than when it rang all morning.',
  'Legend tells of a girl who counted the stars in tens, and reached a hundred before the moon came up.',
  'The elders say that learning is like a good well: share it with the whole village, and it is still full.',
  'They say a mapmaker measured the land step by step, and left the edges blank for you to fill.',
  'It is said that a kingdom is never finished, only remembered, by each child who learns its numbers anew.',
] as const;

export const VILLAGER_PERSONAS = [
  {
    name: 'Old Yarilo',
    speaker: 'yarilo',
    clips: 'vp_y',
    lines: [
      '“Three sons I have, and each plants four saplings — that’s twelve young trees, Architect!”',
      '“The land remembers every number you speak. Speak kindly to it.”',
      '“In my day we counted the geese by twos. Honk, honk — that’s two!”',
    ],
  },
  {
    name: 'Marisha the Baker',
    speaker: 'marisha',
    clips: 'vp_m',
    lines: [
      '“Two loaves for every house — count the chimneys and you’ll know my morning’s work.”',
      '“Good math makes good bread: measure twice, bake once.”',
      '“Six buns to a tray, always six. The dough insists.”',
    ],
  },
  {
    name: 'Foma the Fisher',
    speaker: 'foma',
    clips: 'vp_f',
    lines: [
      '“Caught seven fish, gave three to the elder — four for my supper. Easy, see?”',
      '“The river runs deep where it’s dark. Mind the Murk on the far bank.”',
      '“A net of knots holds more than a net of holes, friend.”',
    ],
  },
  {
    name: 'Little Olya',
    speaker: 'olya',
    clips: 'vp_o',
    lines: [
      '“I can count to a hundred now! Wanna hear? …well, almost a hundred.”',
      '“If I share 8 berries with my brother, we each get four. Fair’s fair!”',
      '“There were three deer. Now there’s two. Where’d the third wander off to?”',
    ],
  },
  {
    name: 'Babushka Vera',
    speaker: 'babushka',
    clips: 'vp_v',
    lines: [
      '“Every brick you lay pushes the dark back a little. I’ve watched it lift.”',
      '“Knowledge is the only key that never rusts, child.”',
      '“Plant your turnips in rows of five and you’ll never lose the count.”',
    ],
  },
  {
    name: 'Grumpy Stoyan',
    speaker: 'stoyan',
    clips: 'vp_s',
    lines: [
      '“Hmph. Built a wall once — twelve logs. Would’ve been eight if I could add.”',
      '“Too many mushrooms this year. Counted forty before I quit.”',
      '“You again. Fine. The kingdom looks… less terrible. Carry on.”',
    ],
  },
] as const;

/** The first line is the first region's. */
export const REGION_LORE = [
  'You wake in The Awake — where the land first remembers how to count. Gather, and begin.',
  'You cross into The Harvest — its market bells ring for all who can add and multiply what they reap.',
  'You enter The Order — the old fortress of ranks and rows, where numbers march in disciplined lines.',
  'You reach The Vector — the Aether Spire, where the bounty must be shared and divided with care.',
  'You stand in The Infinite — the cosmic temple, where everything you have learned becomes one.',
] as const;

export const KNOWLEDGE_LINE = 'Your learning lifts the Murk.';

export const ELDER_INTRO: SpokenLine = {
  file: 'audio/vo_grandfather_intro.mp3',
  text: 'Welcome home, little one. A grey Murk has crept over our land, and the land has forgotten its numbers. But you can help it remember. Gather wood and berries, and we shall rebuild together.',
  speaker: 'elder',
};

/** One for each region; the text is its subtitle too. */
export const NARRATIONS: readonly SpokenLine[] = [
  'Here numbers are read like words, from left to right. Start with the biggest place, and the smaller ones will follow.',
  'To take away is to add a negative: five minus three and five plus negative three both land on two. A step back is still a step.',
  'Round a number up to add it, then give back the extra. To compare two fractions, multiply across and see which side is greater.',
  'Division is multiplication walking backwards. To share twelve among three, ask yourself: three times what makes twelve?',
  'This is the highest temple, where arithmetic grows into calculus. Here, steps too small to see add up to the curve of the sky.',
].map((text, i) => ({ file: `audio/narration_tier${i + 1}.mp3`, text, speaker: 'narrator' }));

export const GUIDE_FOLDER = 'audio/guide/';

const guideLine = (name: string, text: string, speaker: Speaker = 'elder'): SpokenLine => ({
  file: `${GUIDE_FOLDER}${name}.mp3`,
  text,
  speaker,
});

/** What the guide's voice can say. Its manifest maps each text to the file's name in the folder. */
export const guideLines = (): SpokenLine[] => [
  ...QUEST_LINES.map((quest, i) => guideLine(`q${i + 1}_say`, quest.say, quest.speaker)),
  ...QUEST_LINES.map((quest, i) => guideLine(`q${i + 1}_ret`, quest.return, quest.speaker)),
  guideLine('wr_add', WORLD_RESPONSE_LINE),
  ...PRAISE.map((text, i) => guideLine(`pr_${i}`, text)),
  ...ENCOURAGE.map((text, i) => guideLine(`en_${i}`, text)),
  ...WISDOM.map((text, i) => guideLine(`wi_${i}`, text)),
  ...Object.values(COMMISSION_CALLS).map((text, i) => guideLine(`c${i + 1}_say`, text)),
  ...COMMISSION_RETURN.map((text, i) => guideLine(`cr_${i}`, text)),
  ...MEMORIES.map((text, i) => guideLine(`mem_${i}`, text)),
  ...VILLAGER_PERSONAS.flatMap(({ clips, lines, speaker }) =>
    lines.map((text, i) => guideLine(`${clips}${i}`, text, speaker)),
  ),
  ...REGION_LORE.map((text, i) => guideLine(`rl_${i + 1}`, text)),
  guideLine('kn_0', KNOWLEDGE_LINE),
];
