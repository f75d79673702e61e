// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest';
import { ACHIEVEMENTS } from '../../rewards/achievements/achievement-table';
import { resetPlayer, state } from '../../shell/ground/state/player-state';
import { run } from '../../shell/ground/state/run-variables';
import { view } from '../../shell/ground/view';
import { renderLeaderboard } from './leaderboard-screen';

const getJson = vi.fn();
beforeEach(() => {
  resetPlayer();
  document.body.innerHTML = '<div id="lb-content"></div>';
  // The boards read through view.ZQHttp, so replacing it here puts every answer in the hands of
  // the test.
  view.ZQHttp = { getJson } as unknown as NonNullable<typeof view.ZQHttp>;
  // A reset also drops the answers set by the test before, which clearing the calls alone would
  // not do.
  getJson.mockReset();
});

/**
 * Templates leave line breaks and indentation between their parts; they are folded into single
 * spaces so that the patterns below can match.
 */
const textOf = (element: Element | null) => element?.textContent?.replace(/\s+/g, ' ').trim();
const rows = () => [...document.querySelectorAll('.board li')];
const board = () => textOf(document.getElementById('lb-board'));

async function show(scope: typeof run._lbScope, answer: unknown): Promise<void> {
  getJson.mockImplementation(async () => {
    if (answer instanceof Error) throw answer;
    return answer;
  });
  renderLeaderboard(scope);
  // The mark goes away when the newest question for the place is filled, with rows or with a note,
  // so this also waits out failed requests.
  await vi.waitFor(() => expect(document.querySelector('[aria-busy]')).toBeNull());
}

test('a row tells who it is, what they reached and whether it is the player', async () => {
  state.name = 'MIRA';
  const [known, sixth] = ACHIEVEMENTS;
  // Six ids, one more than a row looks at: the first is known, four are not, and the last is known
  // but beyond the cut. Only the first icon may appear.
  const ids = [known!.id, 'renamed', 'renamed', 'renamed', 'renamed', sixth!.id];
  // The tags in the first name must come out as plain text. The lower-case and the three-letter
  // country get no flag, and the third row lacks a name and all its numbers.
  const leaderboard = [
    { name: '<b>Tom</b>', totalCorrect: 50, country: 'DE', faction: 'mages', achievements: ids },
    { name: 'Mira', totalCorrect: 49, weeklyXP: 7, dailyStreak: 3, country: 'de' },
    { name: '', country: 'DEU' },
    { name: 'mira' },
  ];
  await show('alltime', { ok: true, leaderboard });
  expect(rows().map(textOf)).toEqual([
    expect.stringMatching(/^🥇 ?🇩🇪 <b>Tom<\/b> 🔥 ?🌿 Scholar · 0🔥 ?\S+ ?50 ?correct$/),
    expect.stringMatching(/^🥈 ?Mira YOU ?📖 Village Apprentice · 3🔥 ?49 ?correct$/),
    expect.stringMatching(/^🥉 ?📖 Village Apprentice · 0🔥 ?0 ?correct$/),
    expect.stringMatching(/^#4 ?mira YOU/),
  ]);
  expect(document.querySelector('.icons')?.textContent).toBe(known!.icon);
  await show('weekly', { ok: true, leaderboard });
  expect(textOf(rows()[1]!)).toMatch(/7 ?this week$/);
  // With no name of their own, the player must not be taken for the nameless third row.
  state.name = '';
  await show('alltime', { ok: true, leaderboard });
  expect(board()).not.toContain('YOU');
});

test('the faction war shows all four, also those of which the server knows nothing', async () => {
  state.faction = 'wizards';
  // Sums arrive as text or as something unreadable, which counts as 0. The three factions at zero
  // then keep the order of the faction table, so Math Knights, without a row, stand above Fire
  // Mages.
  const factions = [
    { faction: 'wizards', total_xp: '1200', members: '1' },
    { faction: 'mages', total_xp: 'none', members: 2 },
  ];
  await show('faction', { ok: true, factions });
  expect(rows().map(textOf)).toEqual([
    expect.stringMatching(/^🥇 ?⚡ Storm Wizards YOUR FACTION ?.* · 1 member ?1,200 ?weekly XP$/),
    expect.stringMatching(/^🥈 ?⚔️ Math Knights ?.* · 0 members ?0 ?weekly XP$/),
    expect.stringMatching(/^🥉 ?🔥 Fire Mages ?.* · 2 members ?0/),
    expect.stringMatching(/^4️⃣ ?🌊 Ocean Scholars/),
  ]);
});

// A refusal from the server reads like an empty board, while a thrown error reads as offline. A
// class that holds only its teacher has no students.
test.each([
  ['alltime', { ok: true, leaderboard: [] }, 'No players yet — be the first!'],
  ['weekly', { ok: false }, 'No players yet — be the first!'],
  ['weekly', new Error('offline'), '⚡ Offline — leaderboard unavailable'],
  ['faction', new Error('offline'), 'Offline — faction data unavailable'],
  ['class', { ok: true, class: [{ isTeacher: true }] }, 'No students yet — share your code!'],
  ['class', new Error('offline'), '⚡ Offline'],
] as const)('%s, answered with %o: %s', async (scope, answer, text) => {
  // The class code is what brings in the fourth tab counted at the end.
  state.classCode = 'ABC234';
  await show(scope, answer);
  expect(board()).toBe(text);
  expect(document.querySelectorAll('.mode-tab')).toHaveLength(4);
});

test('an answer that comes after another tab was opened is left out', async () => {
  let answerFirst = (_: unknown) => {};
  // The first request takes this open promise, so the answer set later by show serves only the
  // second one.
  getJson.mockReturnValueOnce(new Promise(resolve => (answerFirst = resolve)));
  renderLeaderboard('alltime');
  await show('faction', { ok: true, factions: [] });
  answerFirst({ ok: true, leaderboard: [{ name: 'Late' }] });
  // A turn of the real clock lets the late answer run to its end; without it the check would pass
  // before anything could be overwritten.
  await new Promise(resolve => setTimeout(resolve));
  expect(board()).toContain('Math Knights');
  expect(run._lbScope).toBe('faction');
});
