import { run } from '../shell/state/run-variables';
import * as names from './game-names';
import { publish, publishVariables } from './publish';

publish(names);
publishVariables(run);
