import { g2048 } from './2048/2048-page';
import { blast } from './blast/blast-page';
import { grandprix } from './grand-prix/race-page';
import { judge } from './judge/judge-page';
import { memory } from './memory/memory-page';
import { openPicker } from './picker';
import { close } from './session';
import { snakeGame } from './snake/snake-page';

/** The mini-games. They pay nothing and keep only their best scores and the easy switch. */
export const ArcadeGames = {
  open: openPicker,
  blast,
  grandprix,
  judge,
  memory,
  snake: snakeGame,
  t2048: g2048,
  close,
};
