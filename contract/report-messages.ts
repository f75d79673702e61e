export interface TelemetryEvent {
  event_type: string;
  event_data?: Record<string, unknown>;
}

export interface ErrorReport {
  type: string;
  message: string;
  stack: string;
  ua: string;
  version: string;
  /** Id of the screen that showed. */
  screen: string;
  /** The player code. The server keeps only a keyed hash of it. */
  playerId: string;
  extra: object | null;
}

/** Sent by the page head, before any module exists. */
export interface EarlyErrorReport {
  type: 'window_error' | 'unhandled_rejection';
  message: string;
  /** Script and line, for window errors. */
  src?: string;
  line?: number;
  ts: number;
}

export interface Feedback {
  type: string;
  category: string;
  message: string;
  name: string;
  grade: string;
  version: string;
  /** The cloud key. The server keeps only a keyed hash of it. */
  userKey: string;
}
