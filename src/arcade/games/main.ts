/*
 * Hands the arcade's effects and games to `publish` under their own names.
 */
import { publish } from '../../shell/ground/publish';
import { ArcadeGames } from './arcade-games';
import { ArcadeFX } from './effects';

publish({ ArcadeFX, ArcadeGames });
