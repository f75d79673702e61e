import type { FastifyInstance } from 'fastify';
import { isRecord } from '../../src/shared/stored';
import type { Throttle } from '../access/throttle';
import { refuse } from '../answers';
import { oneLine, readText, readUserKey } from '../fields';
import type { ReportStore } from './report-store';

const SHORTEST_FEEDBACK = 5;
const LONGEST_FEEDBACK = 4000;
const LONGEST_EVENT = 512;

interface ReportServices {
  reports: ReportStore;
  now: () => number;
}

/** Takes errors from anybody: a page that fails early knows no secret yet. */
export function addErrorRoute(
  app: FastifyInstance,
  { reports, now, errorReports }: ReportServices & { errorReports: Throttle },
): void {
  app.post('/log_error.php', async request => {
    if (!errorReports.admit(request.ip)) return refuse('too_many');
    const body = isRecord(request.body) ? request.body : {};
    const { extra, src, line } = body;
    const details = extra ?? (src === undefined ? null : { src, line });
    reports.keepError(
      {
        type: logText(body.type, 64) || 'unknown',
        message: logText(body.message, 1024),
        stack: logText(body.stack, 2048),
        device: logText(body.ua, 256),
        version: logText(body.version, 20),
        screen: logText(body.screen, 64),
        playerCode: readText(body.playerId),
        extra: details === null ? '' : logText(JSON.stringify(details), 1024),
      },
      now(),
    );
    return { ok: true };
  });
}

export function addReportRoutes(
  app: FastifyInstance,
  { reports, now, feedbacks }: ReportServices & { feedbacks: Throttle },
): void {
  app.post('/telemetry.php', async request => {
    const body = isRecord(request.body) ? request.body : {};
    const type = logText(body.event_type, 64);
    if (!type) return refuse('bad_request');
    const data = isRecord(body.event_data) ? { ...body.event_data } : {};
    // Whoever has a class code can list the names of its children.
    if (type === 'class_code_shared') delete data.code;
    const text = JSON.stringify(data);
    // No event of the game is longer; a cut one could not be read.
    reports.keepEvent(type, text.length > LONGEST_EVENT ? '{}' : text, now());
    return { ok: true };
  });

  app.post('/feedback.php', async request => {
    const body = isRecord(request.body) ? request.body : {};
    const message = readText(body.message, LONGEST_FEEDBACK).trim();
    if (message.length < SHORTEST_FEEDBACK) return refuse('bad_request');
    // A flood would push everybody else's words out of the table.
    if (!feedbacks.admit(request.ip)) return refuse('too_many');
    reports.keepFeedback(
      {
        type: logText(body.type, 20),
        category: logText(body.category, 40),
        message,
        name: logText(body.name, 80),
        grade: logText(body.grade, 10),
        version: logText(body.version, 20),
        userKey: readUserKey(body.userKey),
      },
      now(),
    );
    return { ok: true };
  });
}

/** One line without the secrets that a failed request's address may carry. */
const logText = (value: unknown, longest: number) =>
  oneLine(readText(value, longest)).replace(/(secret|key|code|uid)=[^&\s"]+/g, '$1=…');
