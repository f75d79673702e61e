import { installEarlyErrorGuard } from '../online/early-error-guard';
import { ZQHttp } from '../online/http-bridge';
import { announceWebPreview } from '../shell/start/web-preview';
import { APP_VERSION_NAME, NATIVE_VERSION } from './native-build';
import { view } from './view';

view.ZQHttp = ZQHttp;
installEarlyErrorGuard();
view.APP_VERSION = NATIVE_VERSION;
view.APP_VERSION_NAME = APP_VERSION_NAME;
announceWebPreview();
