/*
 * Turns each row of CABS into an entry of the art set: the 'models/' prefix is cut because the
 * folder already supplies it, and the key picks the Subject for `cabinet`.
 */
import { CABS } from '../../../../src/arcade/cabinets';
import type { ArtSet } from '../../art-set';
import { cabinet } from './cabinet';
import { SUBJECTS } from './subjects';

/** The five cabinets of the arcade room. */
export const SET: ArtSet = {
  folder: 'models',
  statics: CABS.map(({ key, file }) => ({
    file: file.replace('models/', ''),
    source: ['sets/arcade/cabinet.ts', 'sets/arcade/subjects.ts'],
    make: () => cabinet(SUBJECTS[key]),
    triangles: 6000,
    hiddenWithin: 0,
    glow: ['glint'],
  })),
};
