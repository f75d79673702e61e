/*
 * Holds a maker for each figure under the name it is asked for by; none is built until its maker
 * runs. Some are thinned to a set number of triangles, others go through coarse, and the deer
 * through both.
 */
import { thinnedPerson } from '../../art/figure/thin-person';
import { equipped } from '../../art/figure/tools';
import { walkingDeer } from '../../art/nature/walking-deer';
import { peasant } from '../../art/people/peasant';
import { elder, marketWoman, villager, wanderer } from '../../art/people/village-folk';
import { recoloured } from '../../art/shapes/recolour';
import { coarse, type Makers, type Rigged } from './maker';
import { vasilisa } from './vasilisa';

async function darkHairedGirl() {
  const figure = await peasant('girl');
  const repaint = {
    skin: 'skinDeep',
    hairBlond: 'hairDark',
    irisBlue: 'irisBrown',
    red: 'goldCloth',
  } as const;
  // Repaints the mesh in place: nothing is taken from the call, and the same figure is handed on.
  recoloured(figure.mesh, repaint);
  return figure;
}

/** A portrait's hundred thousand triangles would take most of a frame's time. */
async function lighter(making: Promise<Rigged>, triangles: number): Promise<Rigged> {
  // Thins the mesh alone; the skeleton passes through as it is, so the same poses still apply.
  const { mesh, skeleton } = await making;
  return { mesh: await thinnedPerson(mesh, triangles), skeleton };
}

export const CAST: Makers = {
  elder: () => lighter(elder(), 34_000),
  wanderer: () => lighter(wanderer(), 22_000),
  vasilisa: () => lighter(vasilisa('open'), 48_000),
  vasilisaBlinking: () => lighter(vasilisa('closed'), 40_000),
  ...coarse({
    darkHairedGirl,
    marketWoman,
    villager,
    girl: () => peasant('girl'),
    boy: () => peasant('boy'),
    miner: async () => equipped(await villager(), ['pick']),
    walkingDeer: () => lighter(walkingDeer(), 3000),
  }),
};
