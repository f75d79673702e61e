import * as modules from './module-names';
import { publish } from './publish';

publish(modules);
