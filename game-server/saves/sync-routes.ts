/*
 * Answers the game's requests to load, store, delete and restore saves, and to show boards,
 * classes and a child's progress. Requests that name a key pass `checkAccess` before the stores
 * are touched, while those that bring a player or class code pass a limit in `guesses`. Loading
 * and restoring first bring back the furthest game, then send the stored bytes without parsing
 * them. Coins and adjustments from elsewhere wait beside a save as `pending`: a load tells them to
 * the device, a restore works them into the save.
 */
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import type {
  ClassListAnswer,
  FactionWarAnswer,
  LeaderboardAnswer,
  LoadAnswer,
  ParentViewAnswer,
  Refused,
  RestoreAnswer,
  SaveAnswer,
} from '../../contract/sync-messages';
import { isRecord } from '../../src/shared/stored';
import { getRankFor } from '../../src/shell/ground/standing/ranks';
import type { AccessCheck } from '../access/access';
import type { Guesses } from '../access/guesses';
import { refuse } from '../answers';
import { statsOfSave } from '../classroom/read-stats';
import { isAccountKey, readText, readUserKey } from '../fields';
import type { Stores } from '../stores';
import { deliver, isWaiting, workIn } from './adjustments';
import { readReferralCode } from './referral-code';
import { type FoundSave, isComparable } from './save-store';
import { summarise } from './save-summary';

/** Some three times what 100,000 right answers make. More than this has no room in a browser's store either. */
const LARGEST_SAVE = 5 * 1024 * 1024;
const REFERRAL_COINS = 1000;

interface SyncServices {
  stores: Stores;
  checkAccess: AccessCheck;
  guesses: Guesses;
  now: () => number;
}

type Query = Record<string, unknown>;
/**
 * `object` also covers a finished Buffer, which `restore` returns in place of a plain answer.
 */
type Read = (query: Query, request: FastifyRequest, reply: FastifyReply) => object;

export function addSyncRoutes(app: FastifyInstance, services: SyncServices): void {
  const { stores, checkAccess, guesses, now } = services;
  const { saves, boards, accounts, referrals, classes } = stores;

  app.get('/sync.php', async (request, reply) => {
    const query = request.query as Query;
    if (query.action === undefined) return load(query, request, reply);
    const read = reads.get(query.action);
    return read ? read(query, request, reply) : refuse('unknown_action');
  });

  // In a Map a query such as `action=constructor`, or a repeated `action` that arrives as a list,
  // finds nothing and is refused. A plain object would find inherited members.
  const reads = new Map<unknown, Read>([
    ['restore_code', restore],
    ['parent_view', showToParent],
    ['leaderboard', showLeaderboard],
    ['faction_war', (): FactionWarAnswer => ({ ok: true, factions: boards.factionWar(now()) })],
    ['class', showClass],
  ]);

  /** With the stored record as its `state` and `mastery`, of which nothing is read on the way. */
  function withRecord(
    reply: FastifyReply,
    answer: object,
    userKey: string,
    money?: number,
  ): Buffer {
    const { state, mastery } = saves.readBytes(userKey, money);
    // Fastify would send a Buffer as a plain byte stream, so the type has to be set by hand.
    reply.type('application/json; charset=utf-8');
    // The closing brace of the answer is cut off and the record put in its place: `{"ok":true}`
    // becomes `{"ok":true,"state":…,"mastery":…}`. This needs an answer with at least one field,
    // or the comma would follow the opening brace.
    return Buffer.concat([
      Buffer.from(`${JSON.stringify(answer).slice(0, -1)},"state":`),
      state,
      Buffer.from(',"mastery":'),
      mastery,
      Buffer.from('}'),
    ]);
  }

  async function load(
    query: Query,
    request: FastifyRequest,
    reply: FastifyReply,
  ): Promise<Extract<LoadAnswer, Refused> | Buffer> {
    const userKey = readUserKey(query.key);
    if (!userKey) return refuse('bad_request');
    const { refusal, session } = await checkAccess(request, userKey);
    if (refusal) return refuse(refusal);
    // Has to come before `find`, as it may put another game in the place of the current one.
    saves.bringBackFurthest(userKey, now());
    const save = saves.find(userKey);
    // A session that the check has opened goes out even when there is no save yet, so the device
    // can use it for its first one.
    if (!save) return { ...refuse('not_found'), ...(session && { session }) };
    const answer = { ok: true, ...(session && { session }) };
    // The 3D world reads the save too, but sends no such header. It keeps no coins, and would lose a gift.
    if (request.headers['x-app-secret'] === undefined) return withRecord(reply, answer, userKey);
    const { gift, adjust } = deliver(save.pending);
    // A game that counts says itself which gifts its copy holds.
    if (query.merges === undefined) saves.markTold(userKey, save.pending);
    // The gift is added in the answer only: 60 stored coins and a gift of 1000 are sent as 1060.
    // Without a gift the money stays as stored.
    const news = { ...answer, ...(adjust && { adjust }), ...(gift > 0 && { gift }) };
    return withRecord(reply, news, userKey, gift > 0 ? save.money + gift : undefined);
  }

  app.post('/sync.php', { bodyLimit: LARGEST_SAVE }, async (request): Promise<SaveAnswer> => {
    const body = isRecord(request.body) ? request.body : {};
    const userKey = readUserKey(body.user_key);
    const { state, mastery } = body;
    if (!userKey || !isRecord(state) || !isRecord(mastery)) return refuse('bad_request');
    if (!isComparable(state)) return refuse('bad_request');
    const record = { state, mastery };
    const summary = summarise(state);
    // Both questions are handed over as functions, so the stores are searched only if the check
    // needs the answer.
    const { refusal, session } = await checkAccess(request, userKey, {
      begins: () => !saves.find(userKey) || stores.bringsClass(userKey, summary),
      knowsPlayer: () => saves.isPlayer(userKey, summary.playerCode),
    });
    if (refusal) return refuse(refusal);
    // Only a game that sends `merges` can deal with this refusal by merging and sending again.
    // Others are stored as they come.
    if (body.merges === true && saves.isOutdated(userKey, state)) return refuse('outdated');
    const friendCode = readReferralCode(body.claim_ref);
    if (!guesses.admitSave(request.ip, userKey, record, summary, friendCode)) {
      return refuse('too_many');
    }
    // Everything that can refuse the save lies above this line, so a refused one leaves no trace
    // in the record, the class or the friend's coins.
    saves.replace(userKey, record, now(), body.merges === true);
    // The device tells its class only now and then, and the last answers of a lesson never.
    if (summary.classCode) {
      classes.keepStats(userKey, statsOfSave(state, now()), now(), summary.classCode);
    }
    thankFriend(userKey, friendCode);
    return { ok: true, ...(session && { session }) };
  });

  // An empty code, one that nobody owns and the sender's own all end here without a word, and the
  // save still counts as stored. That a sender is rewarded only once is left to the store.
  function thankFriend(sender: string, code: string): void {
    const friend = code && referrals.ownerOf(code);
    if (friend && friend !== sender) stores.thankFriend(sender, friend, REFERRAL_COINS);
  }

  app.post('/delete.php', async (request): Promise<SaveAnswer> => {
    const body = isRecord(request.body) ? request.body : {};
    const userKey = readUserKey(body.user_key);
    if (!userKey) return refuse('bad_request');
    const { refusal } = await checkAccess(request, userKey);
    if (refusal) return refuse(refusal);
    // A player who never reached the server must be able to delete, too.
    stores.erasePlayer(userKey, body.guest_saves);
    return { ok: true };
  });

  // The limit is asked before the search, so a request over it does not learn whether the code
  // exists. Callers tell the two results apart by `ok`, which only a refusal has.
  function findPlayer(query: Query, request: FastifyRequest): FoundSave | Refused {
    const code = readText(query.code);
    if (!guesses.admitPlayerCode(request.ip, code)) return refuse('too_many');
    return saves.findByPlayerCode(code) ?? refuse('not_found');
  }

  function restore(
    query: Query,
    request: FastifyRequest,
    reply: FastifyReply,
  ): RestoreAnswer | Buffer {
    const found = findPlayer(query, request);
    if ('ok' in found) return found;
    const { userKey, current } = found;
    // The code belongs to an earlier player of this key. That game moves to a new key, and the
    // save of the present player stays where it is.
    if (!current) {
      if (!guesses.admitPlayer(request.ip, userKey)) return refuse('too_many');
      const { state, mastery } = found.read();
      // A Google account stays with the player who has it now.
      const own = { state: { ...state, isGoogle: false, googleEmail: '' }, mastery };
      const newKey = saves.moveToNewKey(userKey, own, now());
      return { ok: true, ...own, user_key: newKey };
    }
    saves.bringBackFurthest(userKey, now());
    // Read again because the line above may have changed the record that `found` was made from.
    const { pending } = saves.find(userKey) ?? current;
    if (isWaiting(pending)) {
      // An older game cannot tell these from its own, and would take them again with its next load.
      const { state, mastery } = saves.read(userKey) ?? found.read();
      // Has to be stored before the answer is built, since `withRecord` sends what the store holds
      // at that moment.
      saves.replace(userKey, { state: workIn(state, pending), mastery }, now());
    }
    // For a guest's key this is `false`, and spreading `false` adds no field.
    const session = isAccountKey(userKey) && { session: accounts.openSession(userKey) };
    return withRecord(reply, { ok: true, user_key: userKey, ...session }, userKey);
  }

  function showToParent(query: Query, request: FastifyRequest): ParentViewAnswer {
    const found = findPlayer(query, request);
    if ('ok' in found) return found;
    const { userKey, current } = found;
    if (current) saves.bringBackFurthest(userKey, now());
    const save = current && saves.find(userKey);
    // What is in `shown` wins over fields of the same name in the save. An earlier player's game
    // has no such row, so its facts are read from the state itself.
    const child = save ? { ...save, ...save.shown } : summarise(found.read().state);
    const { totalCorrect, dailyStreak, bestStreak, grade } = child;
    const rank = getRankFor(totalCorrect).name;
    return { ok: true, player: { totalCorrect, dailyStreak, bestStreak, grade, rank } };
  }

  function showLeaderboard(query: Query): LeaderboardAnswer {
    // Any other scope, or none, gives the board of all time.
    const rows = query.scope === 'weekly' ? boards.weekly(now()) : boards.allTime(now());
    return { ok: true, leaderboard: rows };
  }

  function showClass(query: Query, request: FastifyRequest): ClassListAnswer {
    const code = readText(query.code);
    if (!code) return refuse('bad_request');
    // Class codes have a limit of their own, and an empty code is turned away before it is asked.
    if (!guesses.admitClassCode(request.ip, code)) return refuse('too_many');
    return { ok: true, class: boards.classList(code, now()) };
  }
}
