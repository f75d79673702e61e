import { _openLibraryInterior } from './library';
import { _openMarketInterior } from './market';

/** Opens a finished building from inside, where it has one. Answers false for all others. */
export function _onBuildingTap(id: string, gx: number, gy: number): boolean {
  if (id === 'cathedral') _openLibraryInterior({ id, gx, gy });
  else if (id === 'market') _openMarketInterior({ id, gx, gy });
  else return false;
  return true;
}
