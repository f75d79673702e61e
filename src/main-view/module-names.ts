/** The module objects, in the order in which the scripts used to load. */
export { Haptic } from '../mentor/haptics';
export { SoundEngine } from '../mentor/sound-engine';
