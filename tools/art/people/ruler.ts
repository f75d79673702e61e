import { addHands, addNeck } from '../figure/body';
import { addFace } from '../figure/face';
import { Figure } from '../figure/figure';
import { addBraidedHair, addShortHair } from '../figure/hair';
import type { PoseName } from '../figure/poses';
import type { Colour } from '../palette';
import type { Shape } from '../shapes/distance';

export type Who = 'boy' | 'girl';

export interface RulerLook {
  bearing: PoseName;
  underHat?: boolean;
  closed?: ('l' | 'r')[];
  ribbon?: Colour;
}

/**
 * The player: the same boy or girl in every rank. Only clothes and bearing tell how far they
 * have come. Answers the figure and, for a girl, her hair.
 */
export async function ruler(
  who: Who,
  { bearing, underHat, closed, ribbon }: RulerLook,
): Promise<{ figure: Figure; hair?: Shape }> {
  const figure = new Figure('child', bearing);
  const girl = who === 'girl';
  await addFace(figure, {
    brow: girl ? 'hairBlond' : 'hairBrown',
    iris: girl ? 'irisBlue' : 'irisBrown',
    girl,
  });
  await addHands(figure, { closed });
  await addNeck(figure);
  if (girl) {
    return { figure, hair: await addBraidedHair(figure, 'hairBlond', { underHat, ribbon }) };
  }
  await addShortHair(figure, 'hairBrown', underHat);
  return { figure };
}
