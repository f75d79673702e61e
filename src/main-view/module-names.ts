/** The module objects, which `js/modules.js` publishes by these names. */

export { Pathfinding } from '../empire/pathfinding';
export { Mentor } from '../mentor/card/mentor';
export { LottieEngine } from '../mentor/celebrations/celebrations';
export { TutorialEngine } from '../mentor/lesson-player/lesson-player';
export { Haptic } from '../mentor/sound/haptics';
export { MusicEngine } from '../mentor/sound/music';
export { SoundEngine } from '../mentor/sound/sound-engine';
export { Voice } from '../mentor/speech/mentor-voice';
export { MegaVoice } from '../mentor/speech/number-speech';
export { DB } from '../online/cloud-save/cloud-save-client';
export { FBA } from '../online/reports/analytics';
export { API } from '../online/services';
export { Notify } from '../rewards/reminders/notify';
export { Social } from '../rewards/social/social';
export { EmpireTeaser } from '../shell/roof/guards/empire-teaser';
export { SafeMode } from '../shell/roof/guards/safe-mode';
export { ForceUpdate } from '../shell/roof/update/version-gate';
