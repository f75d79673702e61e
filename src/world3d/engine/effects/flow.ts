const WINDOW = 8;

/** How the learner is doing lately. `_flowWin`: the last answers, 1 for a right one. */
export const flow = { _combo: 0, _flowWin: [] as (0 | 1)[] };

export function flowPush(ok: boolean): void {
  flow._flowWin.push(ok ? 1 : 0);
  if (flow._flowWin.length > WINDOW) flow._flowWin.shift();
}

/** The share of right answers. Fewer than four say too little, and count as going well enough. */
export function flowRate(): number {
  const answers = flow._flowWin;
  return answers.length < 4 ? 0.75 : answers.filter(Boolean).length / answers.length;
}
