import { findHttp, type HttpAnswer } from './http';

type Headers = Record<string, string>;
/** A record, or text that holds JSON already. */
type Body = object | string;

/**
 * The way to the game server. Inside the phone app other origins answer the phone's
 * own client alone; it is looked up at every call, because it can come late.
 */
export const ZQHttp = {
  async getJson(url: string, headers: Headers = {}): Promise<unknown> {
    const http = findHttp();
    if (http) return parseAnswer(await http.get({ url, headers }));
    return (await fetch(url, { headers })).json();
  },

  async getText(url: string, headers: Headers = {}): Promise<string> {
    const http = findHttp();
    if (http) {
      const data = readAnswer(await http.get({ url, headers, responseType: 'text' }));
      return typeof data === 'string' ? data : JSON.stringify(data);
    }
    const response = await fetch(url, { headers });
    if (!response.ok) throw new Error(`fetch failed: ${url}`);
    return response.text();
  },

  async postJson(url: string, headers: Headers = {}, body: Body = {}): Promise<unknown> {
    if (!headers['Content-Type'] && !headers['content-type']) {
      headers['Content-Type'] = 'application/json';
    }
    const http = findHttp();
    if (http) return parseAnswer(await http.post({ url, headers, data: asRecord(body) }));
    const text = typeof body === 'string' ? body : JSON.stringify(body);
    return (await fetch(url, { method: 'POST', headers, body: text })).json();
  },
};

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
