/** What the 3D world has learned about the player whose game lies in the store. That game's record holds a copy. */
export const WEAKNESS_KEY = 'zq_srs';
