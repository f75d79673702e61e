import { publish, publishVariables } from '../shell/ground/publish';
import { run } from '../shell/ground/state/run-variables';
import { view } from '../shell/ground/view';
import { startGame } from '../shell/roof/start/start-game';
import * as names from './game-names';

publish(names);
publishVariables(run);

startGame();

// The live loader trusts a downloaded copy of this script only when it got this far.
view._mainScriptRan = true;
