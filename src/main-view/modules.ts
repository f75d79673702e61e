import { startAnalytics } from '../online/analytics';
import { resendWhenOnline } from '../online/cloud-save/cloud-save-client';
import * as modules from './module-names';
import { publish } from './publish';

publish(modules);

modules.API.installGlobalErrorHandlers();
resendWhenOnline();
startAnalytics();
