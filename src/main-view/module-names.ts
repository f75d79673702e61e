/** The module objects, in the order in which the scripts used to load. */

export { Pathfinding } from '../empire/pathfinding';
export { LottieEngine } from '../mentor/celebrations';
export { Haptic } from '../mentor/haptics';
export { TutorialEngine } from '../mentor/lesson-player';
export { Mentor } from '../mentor/mentor';
export { Voice } from '../mentor/mentor-voice';
export { MusicEngine } from '../mentor/music';
export { MegaVoice } from '../mentor/number-speech';
export { SoundEngine } from '../mentor/sound-engine';
export { FBA } from '../online/analytics';
export { DB } from '../online/cloud-save/cloud-save-client';
export { API } from '../online/services';
export { Notify } from '../rewards/reminders/notify';
export { Social } from '../rewards/social/social';
export { EmpireTeaser } from '../shell/guards/empire-teaser';
export { SafeMode } from '../shell/guards/safe-mode';
export { ForceUpdate } from '../shell/update/version-gate';
