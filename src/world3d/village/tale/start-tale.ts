import { publish } from '../../engine/hooks/publish';
import { tapClaimants } from '../../engine/slots';
import { installPage } from '../page/building-page';
import { installQuest, tapTale } from './geese-swans-quest';
import { questHooks } from './quest-hooks';

/** The tale can be played in both modes, each with a purse of its own. Only the village has its portal. */
export function startTale(grantGold: (coins: number) => unknown): void {
  installPage();
  installQuest(grantGold);
  tapClaimants.push(tapTale);
  publish({ __quest: questHooks });
}
