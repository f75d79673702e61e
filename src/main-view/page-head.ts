import { installEarlyErrorGuard } from '../online/reports/early-error-guard';
import { ZQHttp } from '../platform/http-bridge';
import { view } from '../shell/ground/view';
import { announceWebPreview } from '../shell/roof/start/web-preview';
import { fetchMissedParts } from './missed-parts';
import { APP_VERSION_NAME, NATIVE_VERSION } from './native-build';
import { fetchShippedAhead } from './shipped-files';

view.ZQHttp = ZQHttp;
installEarlyErrorGuard();
fetchMissedParts();
view.APP_VERSION = NATIVE_VERSION;
view.APP_VERSION_NAME = APP_VERSION_NAME;
view.BUILT_AT = import.meta.env.BUILT_AT;
announceWebPreview();
fetchShippedAhead();
