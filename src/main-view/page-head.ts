import { APP_VERSION_NAME, NATIVE_VERSION } from './native-build';
import { view } from './view';

view.APP_VERSION = NATIVE_VERSION;
view.APP_VERSION_NAME = APP_VERSION_NAME;
