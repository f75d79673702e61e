import { coarsely } from '../../shapes/detail';
import type { Geometry } from '../../shapes/geometry';
import { recoloured } from '../../shapes/recolour';

const ROOM = { across: 7.4, high: 5 };

/** A house as coarse as the city has it, in the middle of its picture and as large as fits. */
export async function sitterOf(make: () => Geometry): Promise<Geometry> {
  const house = await coarsely(make);
  const { low, high } = house.bounds();
  const across = Math.hypot(high[0] - low[0], high[2] - low[2]);
  const centred = house.move([-(low[0] + high[0]) / 2, 0, -(low[2] + high[2]) / 2]);
  return centred.move([0, 0, 0], [0, 0, 0], Math.min(ROOM.across / across, ROOM.high / high[1]));
}

export const inFolkColours = (house: Geometry): Geometry =>
  recoloured(house, {
    wood: 'plaster',
    logEnd: 'white',
    stone: 'white',
    brick: 'plaster',
    woodPale: 'gold',
    shingle: 'shingleBlue',
    shingleMoss: 'shingleBlue',
    straw: 'paintGreen',
    shingleTeal: 'paintRed',
    glass: 'aether',
  });
