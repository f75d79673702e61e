import type { FastifyInstance } from 'fastify';
import type { Pace } from './pace';

/** A save is five levels deep. Some thousands would overflow the stack of whoever walks them. */
const DEEPEST = 32;
/** Some three times what 100,000 right answers make. Millions would keep everybody else waiting. */
const MOST_VALUES = 500_000;
/** A long game repeats its names. New ones take the parser a while, and the more there are, the longer each. */
const MOST_NEW_NAMES = 70_000;

/** A value with a `toString` of its own fails whoever takes it for a text or a number. */
const HIDES_TEXT = nameInJson('toString');

/** A beacon or an old plugin may name another type, but every body is JSON. */
export function readBodiesAsJson(app: FastifyInstance, pace: Pace): void {
  app.removeAllContentTypeParsers();
  // Records from one device are laid over those of others, where these keys would do harm.
  const parse = app.getDefaultJsonParser('remove', 'remove');
  app.addContentTypeParser<string>('*', { parseAs: 'string' }, (request, text, done) => {
    const read = () => {
      if (isTooMuch(text) || HIDES_TEXT.test(text)) {
        done(Object.assign(new Error('No record of the game'), { statusCode: 400 }));
      } else parse(request, text, done);
    };
    pace(request.ip, text.length).then(read, done);
  });
}

function isTooMuch(json: string): boolean {
  const newNames = new Set<string>();
  let depth = 0;
  let values = 0;
  let names = 0;
  let inText = false;
  let textStart = 0;
  for (let i = 0; i < json.length; i++) {
    const sign = json[i];
    if (sign === '\\') i++;
    else if (sign === '"') {
      inText = !inText;
      if (inText) textStart = i;
    } else if (inText) continue;
    else if (sign === ',') values++;
    else if (sign === ':') {
      // Nearly every save ends before it is worth the time to tell names apart.
      if (++names > MOST_NEW_NAMES) newNames.add(json.slice(textStart, i));
    } else if (sign === '[' || sign === '{') depth++;
    else if (sign === ']' || sign === '}') depth--;
    if (depth > DEEPEST || values > MOST_VALUES || newNames.size > MOST_NEW_NAMES) return true;
  }
  return false;
}

/** Finds a name however its signs are written. */
function nameInJson(name: string): RegExp {
  const signs = Array.from(name, sign => `(?:${sign}|\\\\u00${sign.charCodeAt(0).toString(16)})`);
  return new RegExp(`"${signs.join('')}"\\s*:`, 'i');
}
