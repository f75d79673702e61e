/*
 * Hands the whole set of module objects to publish, then starts the page's services one after
 * another; the late script is set going last and itself waits for an active screen.
 */
import { resendWhenOnline } from '../online/cloud-save/cloud-save-client';
import { startAnalytics } from '../online/reports/analytics';
import { mendPictures } from '../shared/broken-pictures';
import { openAtGesture } from '../shared/sound-gate';
import { publish } from '../shell/ground/publish';
import * as modules from './module-names';
import { startLateScript } from './start-late-script';

publish(modules);

modules.API.installGlobalErrorHandlers();
resendWhenOnline();
startAnalytics();
openAtGesture();
mendPictures();
startLateScript();
