import { state } from '../../shell/state/player-state';
import { getAvatarStage } from '../../shell/world-map/avatar';

/** The city's hero is the player's ruler. The map asks for both at every frame. */
export const _getAvatarStage = (): string => getAvatarStage().id;

export const _getPlayerGender = (): 'f' | 'm' => (state.gender === 'f' ? 'f' : 'm');
