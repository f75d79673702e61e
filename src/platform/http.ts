import { phonePlugin } from './phone-plugin';

export interface HttpRequest {
  url: string;
  headers?: Record<string, string>;
  data?: unknown;
  responseType?: 'text' | 'json' | 'arraybuffer';
  connectTimeout?: number;
  /** Without any news in between, in ms. */
  readTimeout?: number;
}

export interface HttpAnswer {
  status: number;
  headers?: Record<string, string>;
  /** Text, or already parsed when the server called it JSON. */
  data: unknown;
}

export interface HttpPlugin {
  get(request: HttpRequest): Promise<HttpAnswer>;
  post(request: HttpRequest): Promise<HttpAnswer>;
}

/** The phone's own HTTP client, which other origins answer. Browsers have none and use `fetch`. */
export function findHttp(): HttpPlugin | undefined {
  const plugin = phonePlugin<HttpPlugin>('CapacitorHttp');
  return plugin?.get && plugin.post ? (plugin as HttpPlugin) : undefined;
}
