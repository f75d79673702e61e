import { getAvatarStage } from '../../shell/ground/hud/avatar';
import { state } from '../../shell/ground/state/player-state';

/** The city's hero is the player's ruler. The map asks for both at every frame. */
export const _getAvatarStage = (): string => getAvatarStage().id;

export const _getPlayerGender = (): 'f' | 'm' => (state.gender === 'f' ? 'f' : 'm');
