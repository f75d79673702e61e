import type { Film } from '../script';
import { INTRO } from './intro';
import { ROOM_FILMS } from './rooms';
import { VASILISA_TALKING } from './vasilisa-talking';

export const FILMS: Film[] = [INTRO, VASILISA_TALKING, ...ROOM_FILMS];
