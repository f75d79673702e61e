/*
 * Reads the list of icon candidates from `meta.json` and makes the shell command that installs one
 * of them. The entries arrive as unknown data, and each is turned into a `Candidate` before it is
 * handed out.
 */
import { isRecord } from '../../../shared/stored';

export const CANDIDATE_FOLDER = 'img/icon-options/';

export interface Candidate {
  /** As in `crown_01`. */
  id: string;
  ok: boolean;
  file: string;
  label: string;
  /** The part of the art kit that made it. */
  api: string;
  model?: string;
  description?: string;
  error?: string;
}

function candidateFrom(entry: unknown): Candidate {
  if (!isRecord(entry)) throw new Error('meta.json holds an entry that is no record');
  // A missing or null field becomes an empty string, which the cards treat as absent.
  const text = (field: keyof Candidate) => String(entry[field] ?? '');
  return {
    id: text('id'),
    ok: Boolean(entry.ok),
    file: text('file'),
    label: text('label'),
    api: text('api'),
    model: text('model'),
    description: text('description'),
    error: text('error'),
  };
}

export const MAKE_COMMAND = 'npm run art icon-options';

export async function readCandidates(): Promise<Candidate[]> {
  // The time in the query keeps the browser from answering with an older list out of its cache.
  const answer = await fetch(`${CANDIDATE_FOLDER}meta.json?t=${Date.now()}`);
  if (!answer.ok) throw new Error(`meta.json does not exist yet. "${MAKE_COMMAND}" writes it.`);
  const entries: unknown = await answer.json();
  if (!Array.isArray(entries)) throw new Error('meta.json holds no list');
  return entries.map(candidateFrom);
}

/**
 * The id `crown_01` yields the text `01`, so the leading zero is kept and the command copies
 * `crown_01.png`.
 */
export function installCommand({ id }: Candidate): string {
  // Digits only: the line is there to be pasted into a shell.
  const number = id.slice(id.indexOf('_') + 1).replace(/\D/g, '');
  return `cp public/${CANDIDATE_FOLDER}crown_${number}.png public/img/crown.png`;
}
