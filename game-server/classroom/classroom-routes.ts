/*
 * Serves the classroom requests of teachers and students. POST reaches the handlers that change
 * something and GET those that read; both go through answer, which checks the action, the user key
 * and the access before a handler runs. Classes can also come about without create_class: a code
 * that a teacher's device made offline becomes a class when a student first brings it, by joining
 * or by the save behind a student's statistics. What a teacher sees or sets passes ownClass, which
 * ties the class named in the request to the player.
 */
import { randomInt } from 'node:crypto';
import type { FastifyInstance } from 'fastify';
import type { ClassroomAction, ClassroomAnswers } from '../../contract/classroom-messages';
import { isRecord } from '../../src/shared/stored';
import type { AccessCheck } from '../access/access';
import type { Guesses } from '../access/guesses';
import { refuse } from '../answers';
import { oneLine, readCount, readText, readUserKey } from '../fields';
import type { Stores } from '../stores';
import { classDashboard, rosterRow } from './class-report';
import type { SchoolClass } from './class-store';
import { readStats } from './read-stats';

/**
 * There are 32 signs, without I, O, 0 and 1, which are easily mixed up. The number 32 in
 * newJoinCode has to match this length: with fewer signs some picks would be undefined and the
 * code would come out too short.
 */
const CODE_SIGNS = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789';
const CODE_LENGTH = 6;
const LARGEST_GOAL = 500;
const LONGEST_NAME = 20;

interface ClassroomServices {
  stores: Stores;
  checkAccess: AccessCheck;
  guesses: Guesses;
  now: () => number;
}

type Fields = Record<string, unknown>;
type Handlers = {
  [Action in ClassroomAction]: (
    userKey: string,
    fields: Fields,
    address: string,
  ) => ClassroomAnswers[Action];
};

export function addClassroomRoutes(app: FastifyInstance, services: ClassroomServices): void {
  const { stores, checkAccess, guesses, now } = services;
  const { classes, saves, knows } = stores;

  const changes: Pick<
    Handlers,
    'create_class' | 'join_class' | 'sync_class_stats' | 'update_class'
  > = {
    create_class(userKey, fields, address) {
      if (!admitPlayer(userKey, address)) return refuse('too_many');
      // A teacher who asks again gets the class that exists, and the name in the second request is
      // ignored.
      const own = classes.byOwner(userKey) ?? createClass(userKey, fields);
      return { ok: true, class: { classUid: own.ownerUid, joinCode: own.joinCode } };
    },
    join_class(userKey, fields, address) {
      const code = readText(fields.code).toUpperCase();
      // The guess is counted before the code is looked up, so trying codes runs into the limit
      // whether or not they exist.
      if (!guesses.admitClassCode(address, code)) return refuse('too_many');
      const joined = findClass(code);
      if (!joined) return refuse('invalid_code');
      if (runsClass(userKey, joined)) return refuse('teacher_cannot_join_own_class');
      // Comes after the checks of the code, so a mistyped code does not use up the allowance for
      // new players.
      if (!admitPlayer(userKey, address)) return refuse('too_many');
      addStudent(userKey, joined, fields.display_name, fields.grade_level);
      return {
        ok: true,
        status: 'active',
        class: { classUid: joined.publicUid, name: joined.name },
      };
    },
    sync_class_stats(userKey, fields, address) {
      if (!isRecord(fields.stats)) return refuse('bad_request');
      const stats = readStats(fields.stats);
      // The first attempt fails for a player who is in no class. Then the class code in the save
      // may still link the student, and the statistics are written again, as the first attempt
      // stored nothing.
      const isKept =
        classes.keepStats(userKey, stats, now()) ||
        (joinBySave(userKey, address) && classes.keepStats(userKey, stats, now()));
      return isKept ? { ok: true } : refuse('not_in_class');
    },
    update_class(userKey, fields) {
      const own = ownClass(userKey, fields.class_uid);
      if (!own) return refuse('not_owner');
      // A goal above the limit is lowered and not refused: 800 is kept as 500.
      classes.setGoal(own.ownerUid, Math.min(LARGEST_GOAL, readCount(fields.weekly_goal)));
      return { ok: true };
    },
  };

  const reads: Pick<Handlers, 'class_dashboard' | 'class_roster'> = {
    class_dashboard(userKey, fields) {
      const students = readStudents(userKey, fields);
      if (!students) return refuse('not_owner');
      // A class without students is no error: the answer is ok and has no dashboard.
      if (students.length === 0) return { ok: true };
      return { ok: true, dashboard: classDashboard(students, now()) };
    },
    class_roster(userKey, fields) {
      const students = readStudents(userKey, fields);
      if (!students) return refuse('not_owner');
      const roster = students.map(student => rosterRow(student, now()));
      // Most points of the week come first. The sort is stable, so students with equal points stay
      // in the order of the store, which is by name.
      return { ok: true, roster: roster.sort((a, b) => b.weeklyPoints - a.weeklyPoints) };
    },
  };

  app.post('/classroom.php', request => answer(changes, request.body, request));
  app.get('/classroom.php', request => answer(reads, request.query, request));

  // Gets its handlers from the route, so a reading action sent by POST is unknown, and so is a
  // change sent by GET.
  async function answer(
    handlers: Partial<Handlers>,
    fields: unknown,
    request: Parameters<AccessCheck>[0],
  ): Promise<object> {
    if (!isRecord(fields)) return refuse('bad_request');
    const { action } = fields;
    // Without the test for own properties, a name such as constructor would pass as an action.
    const isKnown = typeof action === 'string' && Object.hasOwn(handlers, action);
    const handle = isKnown ? handlers[action as ClassroomAction] : undefined;
    if (!handle) return refuse('unknown_action');
    const userKey = readUserKey(fields.user_key);
    if (!userKey) return refuse('bad_request');
    // Whoever makes a class sees into it from then on.
    const begins = () => action === 'create_class' || !saves.find(userKey);
    const { refusal, session } = await checkAccess(request, userKey, { begins });
    if (refusal) return refuse(refusal);
    // A new session goes out even with a handler's refusal, since access was granted before the
    // handler ran.
    return { ...handle(userKey, fields, request.ip), ...(session && { session }) };
  }

  function readStudents(userKey: string, fields: Fields) {
    const own = ownClass(userKey, fields.class_uid);
    // Undefined means that the class is not the player's, an empty list that nobody has joined.
    // The callers answer these differently.
    return own && classes.students(own.ownerUid);
  }

  // Someone whom the stores already know passes without being counted; the limit is for new keys
  // from one address.
  const admitPlayer = (userKey: string, address: string) =>
    knows(userKey) || guesses.admitPlayer(address, userKey);

  /** The code that the teacher may have handed out while offline stays good. */
  function createClass(userKey: string, fields: Fields): SchoolClass {
    const ownCode = heldCode(userKey);
    // The offline code is given up for a fresh one if another class already has it. A class made
    // by findClass comes with no fields and so gets the default name.
    return classes.create({
      ownerKey: userKey,
      joinCode: ownCode && !classes.byCode(ownCode) ? ownCode : newJoinCode(),
      name: oneLine(readText(fields.name, 80)) || 'My Math Class',
      grade: readText(fields.grade_level, 10),
    });
  }

  /** Pupils know their teacher's code too, so to have it in one's save is not enough. */
  function heldCode(userKey: string): string {
    const save = saves.find(userKey);
    // Both must hold: the save still says teacher, and the store names this player as the one who
    // brought the code first.
    return save?.isTeacher && classes.holderOf(save.teacherCode) === userKey
      ? save.teacherCode
      : '';
  }

  function newJoinCode(): string {
    for (;;) {
      const signs = Array.from({ length: CODE_LENGTH }, () => CODE_SIGNS[randomInt(32)]);
      const code = signs.join('');
      // A code also has to be free among those that teachers hold without a class yet. Otherwise
      // the pupils of such a teacher would land in this class.
      if (!classes.byCode(code) && !classes.holderOf(code)) return code;
    }
  }

  /** A code made offline is known from the teacher's save alone; its class is made here. */
  function findClass(code: string): SchoolClass | undefined {
    const known = classes.byCode(code);
    if (known || !code) return known;
    const teacher = classes.holderOf(code);
    if (!teacher) return undefined;
    // A teacher may already run a class under another code, and then the offline code leads to
    // that one and no second class is made.
    return classes.byOwner(teacher) ?? createClass(teacher, {});
  }

  /** Links a student who joined offline, by the class code that the save has brought. */
  function joinBySave(userKey: string, address: string): boolean {
    const code = saves.find(userKey)?.classCode;
    // This code counts as a guess as well, or saves with invented codes would be a way round the
    // limit of join_class.
    const joined = code && guesses.admitClassCode(address, code) && findClass(code);
    if (!joined || runsClass(userKey, joined)) return false;
    // A request with statistics is not asked for name and grade here; they come from the saved
    // game.
    const state = saves.read(userKey)?.state;
    addStudent(userKey, joined, state?.name, state?.grade);
    return true;
  }

  function addStudent(userKey: string, joined: SchoolClass, name: unknown, grade: unknown): void {
    // Array.from splits by code points, so cutting at 20 does not tear an emoji made of two code
    // units in half.
    const shortName = Array.from(oneLine(readText(name))).slice(0, LONGEST_NAME);
    classes.join(userKey, joined.ownerUid, shortName.join(''), readText(grade, 10), now());
  }

  /** A teacher's key changes with a restore; the save still holds what opens the class. */
  function runsClass(userKey: string, { ownerKey, ownerUid }: SchoolClass): boolean {
    // The save counts only while it says teacher, so a student whose save names the class does not
    // run it.
    const save = saves.find(userKey);
    return ownerKey === userKey || (save?.isTeacher === true && save.classUid === ownerUid);
  }

  function ownClass(userKey: string, uid: unknown): SchoolClass | undefined {
    const named = classes.byUid(readText(uid));
    // If the class exists, this decides alone: somebody else's class gives undefined and does not
    // fall back to the player's own.
    if (named) return runsClass(userKey, named) ? named : undefined;
    // After a backup was put back, the pupils' next answers have made her class anew.
    return saves.find(userKey)?.classUid === uid ? classes.byOwner(userKey) : undefined;
  }
}
