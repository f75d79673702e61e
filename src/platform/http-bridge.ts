import { findHttp, type HttpAnswer } from './http';

type Headers = Record<string, string>;
/** A record, or text that holds JSON already. */
type Body = object | string;

/** A line that has brought nothing for so long is dead, though nobody has cut it. */
const LONGEST_SILENCE_MS = 30_000;
/** From its first sign on. The newest scripts are long, and lines can be slow. */
const LONGEST_ANSWER_MS = 300_000;
const PATIENCE = { connectTimeout: LONGEST_SILENCE_MS, readTimeout: LONGEST_SILENCE_MS };

/**
 * The way to the game server. Inside the phone app other origins answer the phone's
 * own client alone; it is looked up at every call, because it can come late.
 */
export const ZQHttp = {
  async getJson(url: string, headers: Headers = {}): Promise<unknown> {
    const http = findHttp();
    if (http) return parseAnswer(await http.get({ url, headers, ...PATIENCE }));
    return JSON.parse((await ask(url, { headers })).text);
  },

  async getText(url: string, headers: Headers = {}): Promise<string> {
    const http = findHttp();
    if (http) {
      const request = { url, headers, responseType: 'text', ...PATIENCE } as const;
      const data = readAnswer(await http.get(request));
      return typeof data === 'string' ? data : JSON.stringify(data);
    }
    const { ok, text } = await ask(url, { headers });
    if (!ok) throw new Error(`fetch failed: ${url}`);
    return text;
  },

  async postJson(url: string, headers: Headers = {}, body: Body = {}): Promise<unknown> {
    if (!headers['Content-Type'] && !headers['content-type']) {
      headers['Content-Type'] = 'application/json';
    }
    const http = findHttp();
    if (http) {
      return parseAnswer(await http.post({ url, headers, data: asRecord(body), ...PATIENCE }));
    }
    const text = typeof body === 'string' ? body : JSON.stringify(body);
    return JSON.parse((await ask(url, { method: 'POST', headers, body: text })).text);
  },
};

async function ask(url: string, request: RequestInit & { body?: string }) {
  const line = new AbortController();
  const endAfter = (ms: number) => setTimeout(() => line.abort(), ms);
  // Nothing tells how far a body has got. A slow line gets a second for each thousand letters.
  let end = endAfter(LONGEST_SILENCE_MS + (request.body?.length ?? 0));
  try {
    const answer = await fetch(url, { ...request, signal: line.signal });
    clearTimeout(end);
    end = endAfter(LONGEST_ANSWER_MS);
    return { ok: answer.ok, text: await answer.text() };
  } finally {
    clearTimeout(end);
  }
}

/** The phone's client calls any answer a success; a browser's JSON answers count whatever their status. */
function readAnswer(answer: HttpAnswer | undefined): unknown {
  const status = answer?.status ?? 0;
  if (!answer || status < 200 || status >= 300) throw new Error(`http ${status}`);
  return answer.data;
}

function parseAnswer(answer: HttpAnswer | undefined): unknown {
  const data = readAnswer(answer) ?? '';
  return typeof data === 'string' ? JSON.parse(data) : data;
}

function asRecord(body: Body): unknown {
  if (typeof body !== 'string') return body;
  try {
    return JSON.parse(body);
  } catch {
    // Not JSON: the phone sends the text as it is.
    return body;
  }
}
