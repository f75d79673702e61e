import { player } from '../../engine/view-state';
import { tell } from '../guide-voice';
import { worldResponse } from '../quests/world-response';
import { KNOWLEDGE_LINE } from '../story-lines';
import { RES } from '../wallet';
import { discReveal } from './discovery-grid';

/** At knowledge `k` the Murk lifts for `rev` cells round the world's centre. */
const KNOW_TIERS = [
  {
    k: 5,
    rev: 11,
    msg: '✦ Knowledge 5 — your learning stirs the land, and the Murk lifts a little.',
  },
  {
    k: 12,
    rev: 16,
    msg: '✦ Knowledge 12 — the ancestors take notice. New ground remembers your name.',
  },
  {
    k: 22,
    rev: 22,
    msg: '✦ Knowledge 22 — the dark draws back from the river. Press on, Architect.',
  },
  {
    k: 36,
    rev: 30,
    msg: '✦ Knowledge 36 — mastery becomes a lantern; the far country opens to you.',
  },
  { k: 55, rev: 40, msg: '✦ Knowledge 55 — the kingdom shines with everything you have learned.' },
] as const;

/** Not saved, just as the discovered land is not: a new visit uncovers it again. */
let knowDone = 0;

/** Of several milestones passed at once the highest speaks for all: its land holds theirs. */
export function checkKnowledgeUnlocks(): void {
  const reached = KNOW_TIERS.findLast(({ k }) => k <= RES.knowledge);
  if (!reached || reached.k <= knowDone) return;
  knowDone = reached.k;
  discReveal(0, 0, reached.rev);
  const hero = player.hero?.position;
  if (hero) discReveal(hero.x, hero.z, Math.max(8, Math.floor(0.7 * reached.rev)));
  tell(reached.msg, KNOWLEDGE_LINE);
  worldResponse();
}
