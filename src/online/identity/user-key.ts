import { readStored } from '../../shared/stored';
import { state } from '../../shell/ground/state/player-state';

/** The key by which a class knows the player. Until a cloud key is settled it may be "guest", which the server refuses. */
export const _zqUserKey = (): string =>
  (state.isGoogle && state.googleEmail) ||
  readStored('zq_user_key') ||
  state.googleEmail ||
  state.playerCode ||
  'guest';
