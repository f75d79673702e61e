/*
 * Loads the faction ranking into a board and draws each faction with a bar for its share of the
 * best score. The server's rows are first merged into the fixed list of factions and sorted, then
 * drawn. That order matters, because the drawing takes the first entry's score as the full width.
 */
import { html, nothing } from 'lit-html';
import type { FactionRow, FactionWarAnswer } from '../../../contract/sync-messages';
import { APP_SECRET_VAL } from '../../platform/build-settings';
import { FACTIONS, type Faction } from '../../shell/ground/standing/factions';
import { state } from '../../shell/ground/state/player-state';
import { awaitContent } from './await-content';
import { boardNote, boardRow } from './board-row';
import { readSync } from './read-sync';

const PLACES = ['🥇', '🥈', '🥉', '4️⃣'];

interface Standing {
  faction: Faction;
  score: number;
  members: number;
}

export async function showFactionWar(board: HTMLElement): Promise<void> {
  const fill = awaitContent(board, boardNote('Loading Faction War…'));
  const query = { action: 'faction_war', secret: APP_SECRET_VAL };
  try {
    const answer = await readSync<FactionWarAnswer>(query);
    // A missing answer, or one that is not ok, counts as no rows and shows the factions at zero. A
    // request that throws gets the offline note instead.
    fill(warBoard(standings((answer?.ok && answer.factions) || [])));
  } catch {
    fill(boardNote('Offline — faction data unavailable'));
  }
}

/** All four factions, the strongest first; one without a row from the server has no points yet. */
function standings(rows: FactionRow[]): Standing[] {
  // The map makes a new array, so sorting leaves the shared table alone. Equal scores keep the
  // order of that table.
  return FACTIONS.map(faction => {
    const row = rows.find(({ faction: id }) => id === faction.id);
    return { faction, score: readWhole(row?.total_xp), members: readWhole(row?.members) };
  }).sort((a, b) => b.score - a.score);
}

/** Databases like to send their sums as text. */
const readWhole = (value: unknown) => Number.parseInt(String(value), 10) || 0;

const warBoard = (places: Standing[]) => html`
  <ol class="board war">${places.map((place, i) => warRow(place, i, places[0]!.score))}</ol>
  ${state.faction ? nothing : boardNote('Join a faction in STATS to compete!')}`;

function warRow({ faction, score, members }: Standing, index: number, bestScore: number) {
  // With 300 points against a best of 1200 the bar is 25% wide. When nobody has points, dividing
  // by 1 gives 0% instead of NaN.
  const share = (score / (bestScore || 1)) * 100;
  const isOwn = faction.id === state.faction;
  return boardRow({
    place: PLACES[index] ?? '',
    name: html`${faction.emoji} ${faction.name}
      ${isOwn ? html`<em class="badge">YOUR FACTION</em>` : nothing}`,
    line: [faction.desc, `${members} member${members === 1 ? '' : 's'}`],
    more: html`<span class="bar"><i style="width:${share}%"></i></span>`,
    score: score.toLocaleString(),
    unit: 'weekly XP',
    isOwn,
    color: faction.color,
  });
}
