import { startGame } from '../shell/start/start-game';
import { run } from '../shell/state/run-variables';
import * as names from './game-names';
import { publish, publishVariables } from './publish';
import { view } from './view';

publish(names);
publishVariables(run);

// The live loader trusts a downloaded copy of this script only when it got this far.
view._mainScriptRan = true;

startGame();
