/*
 * Serves the operator's requests at one POST address, where an action name picks a handler that
 * works on the stores. A request has to pass isOperator before its fields are read. The handlers
 * that change a single player look that player up first, so an unknown key changes nothing and is
 * answered with not_found. Gold and points go through the shared give, and the two differ just in
 * the field that they correct.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { AdminAction, AdminAnswers } from '../../contract/admin-messages';
import { isRecord } from '../../src/shared/stored';
import { isSameSecret } from '../access/access';
import type { TokenReader } from '../access/id-token';
import { refuse } from '../answers';
import { readCount, readText, readUserKey, readWhole } from '../fields';
import type { Stores } from '../stores';

interface AdminServices {
  stores: Stores;
  readToken: TokenReader;
  adminEmail: string;
  adminKey: string;
}

type Fields = Record<string, unknown>;
type Handlers = { [Action in AdminAction]: (fields: Fields) => AdminAnswers[Action] };

export function addAdminRoutes(app: FastifyInstance, services: AdminServices): void {
  const { stores, readToken, adminEmail, adminKey } = services;
  const { saves, boards } = stores;

  const handlers: Handlers = {
    stats() {
      const { users, correct, gold } = boards.totals();
      return { ok: true, total_users: users, total_correct: correct, total_gold: gold };
    },
    list_users(fields) {
      // Pages count from 1, so a request for page 0 gets the first one.
      const page = Math.max(1, readCount(fields.page));
      return { ok: true, users: boards.users(page, readText(fields.search).trim()) };
    },
    give_gold(fields) {
      const shown = give(fields, money => ({ money }));
      return shown ? { ok: true, new_balance: shown.money } : refuse('not_found');
    },
    give_points(fields) {
      const shown = give(fields, totalCorrect => ({ totalCorrect }));
      return shown ? { ok: true, new_total: shown.totalCorrect } : refuse('not_found');
    },
    set_streak(fields) {
      const userKey = readUserKey(fields.user_key);
      if (!saves.find(userKey)) return refuse('not_found');
      saves.setStreak(userKey, readCount(fields.streak));
      return { ok: true };
    },
    remove_user(fields) {
      const userKey = readUserKey(fields.user_key);
      if (!saves.find(userKey)) return refuse('not_found');
      return { ok: true, deleted: stores.erasePlayer(userKey) };
    },
  };

  app.post('/admin.php', async (request): Promise<object> => {
    if (!(await isOperator(request))) return refuse('forbidden — sign in again as the operator');
    const fields = isRecord(request.body) ? request.body : {};
    const { action } = fields;
    // Own properties alone count: a name such as toString would otherwise find an inherited
    // function and run it as a handler.
    const isKnown = typeof action === 'string' && Object.hasOwn(handlers, action);
    return isKnown ? handlers[action as AdminAction](fields) : refuse('unknown_action');
  });

  async function isOperator({ headers }: FastifyRequest): Promise<boolean> {
    // The key is compared before the token is read, so a wrong key costs no check of a signature.
    // While the address or the key is unset, nobody is the operator.
    if (!adminEmail || !adminKey || !isSameSecret(headers['x-admin-key'], adminKey)) return false;
    return (await readToken(headers.authorization)) === adminEmail.toLowerCase();
  }

  function give(fields: Fields, gift: (amount: number) => Parameters<typeof saves.give>[1]) {
    const userKey = readUserKey(fields.user_key);
    if (!saves.find(userKey)) return undefined;
    saves.give(userKey, gift(readWhole(fields.amount)));
    // Read again after the gift, so that the answer carries the new value: 1000 given on 100 shows
    // 1100.
    return saves.find(userKey)?.shown;
  }
}
