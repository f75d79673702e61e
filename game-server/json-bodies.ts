import type { FastifyInstance } from 'fastify';

/** A save is five levels deep. Some thousands would overflow the stack of whoever walks them. */
const DEEPEST = 32;

/** A beacon or an old plugin may name another type, but every body is JSON. */
export function readBodiesAsJson(app: FastifyInstance): void {
  app.removeAllContentTypeParsers();
  // Records from one device are laid over those of others, where these keys would do harm.
  const parse = app.getDefaultJsonParser('remove', 'remove');
  app.addContentTypeParser<string>('*', { parseAs: 'string' }, (request, text, done) => {
    if (isTooDeep(text)) done(Object.assign(new Error('Nested too deeply'), { statusCode: 400 }));
    else parse(request, text, done);
  });
}

function isTooDeep(json: string): boolean {
  let depth = 0;
  let inText = false;
  for (let i = 0; i < json.length && depth <= DEEPEST; i++) {
    const sign = json[i];
    if (sign === '\\') i++;
    else if (sign === '"') inText = !inText;
    else if (!inText && (sign === '[' || sign === '{')) depth++;
    else if (!inText && (sign === ']' || sign === '}')) depth--;
  }
  return depth > DEEPEST;
}
