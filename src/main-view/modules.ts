import { resendWhenOnline } from '../online/cloud-save/cloud-save-client';
import { startAnalytics } from '../online/reports/analytics';
import { openAtGesture } from '../shared/sound-gate';
import { publish } from '../shell/ground/publish';
import * as modules from './module-names';

publish(modules);

modules.API.installGlobalErrorHandlers();
resendWhenOnline();
startAnalytics();
openAtGesture();
