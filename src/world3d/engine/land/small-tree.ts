/*
 * Joins a brown trunk and a flat-shaded green crown in one group, then triples it: the 0.8 trunk
 * ends up 2.4 tall.
 */
import { CylinderGeometry, Group, IcosahedronGeometry } from 'three';
import { castShadows } from '../scene-graph';
import { partOf } from './instances';

/** A plain little tree that needs no model. */
export function makeTree(): Group {
  const tree = new Group().add(
    partOf(new CylinderGeometry(0.12, 0.16, 0.8), 0.4, { color: 0x6b4a2a }),
    partOf(new IcosahedronGeometry(0.7), 1.1, { color: 0x3f8a36, flatShading: true }),
  );
  tree.scale.setScalar(3);
  return castShadows(tree);
}
