export interface Race {
  /** Steps to the flag. */
  goal: number;
  /** The rival takes a step on every beat. */
  beatMs: number;
  player: number;
  rival: number;
}

export const newRace = (easy: boolean): Race => ({
  goal: easy ? 6 : 8,
  beatMs: easy ? 4800 : 3400,
  player: 0,
  rival: 0,
});

const MOVES = {
  right: { car: 'player', steps: 1 },
  wrong: { car: 'rival', steps: 0.5 },
  beat: { car: 'rival', steps: 1 },
} as const;

/** Moves the car that gains by what has happened. Answers the winner when this decides the race. */
export function advance(race: Race, cause: keyof typeof MOVES): 'player' | 'rival' | null {
  const { car, steps } = MOVES[cause];
  race[car] = Math.min(race.goal, race[car] + steps);
  return race[car] === race.goal ? car : null;
}
