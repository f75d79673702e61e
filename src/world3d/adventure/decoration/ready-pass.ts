/*
 * Moves what already stands in the world onto the final terrain. The ground is raised first, as
 * everything after it asks for heights; props, deposits, animals, nodes and plants are then
 * seated, and new firs are planted once the old nodes have reached their places. Both exported
 * passes hand their work to runSteps as a record of named steps, whose key order is the order of
 * work.
 */
import type { Object3D } from 'three';
import { covers } from '../../engine/footprint';
import { guarded } from '../../engine/guarded';
import { publish } from '../../engine/hooks/publish';
import { advDeer, seatDeer } from '../../engine/land/deer';
import { findFooting } from '../../engine/land/deer-behaviour';
import { _procScatter } from '../../engine/land/forest-floor';
import { buildShoreField, ground } from '../../engine/land/ground';
import { raiseGround } from '../../engine/land/ground-shape';
import { _reseatScatter } from '../../engine/land/instances';
import { reseatProp } from '../../engine/land/props';
import { firMarks } from '../../engine/land/terrain-images';
import { seedWaterfall } from '../../engine/land/waterfall';
import { NAV } from '../../engine/navigation';
import { FLAT, inWater, snapToGround, TERRAIN } from '../../engine/terrain-height';
import { groundDistance } from '../../engine/world-layout';
import { advProps } from '../../engine/world-lists';
import { DEPOSITS, gatherNodes } from '../adventure-state';
import { builtGround } from '../building/footprints';
import { placedBuildings } from '../building/kingdom';
import { addNode } from '../gathering/gather-nodes';
import { reseatMeadow } from './meadow';

const MOST_FIRS = 22;

/** A failure ends only its own step. */
function runSteps(steps: Record<string, () => unknown>): void {
  // Object.entries keeps the order in which these names were written, so moving a key in a record
  // moves its step.
  for (const [name, step] of Object.entries(steps)) guarded(`[TerrainSystem] ${name}`, step);
}

export function applyHeightmap(): void {
  // This stands outside the steps on purpose of order: if it throws, nothing is snapped to a
  // ground that was not raised.
  raiseGround(ground.geometry);
  runSteps({
    nodes: () => gatherNodes.map(node => snapToGround(node.g)),
    buildings: () => placedBuildings.map(building => snapToGround(building.group)),
    deer: () => advDeer.forEach(seatDeer),
  });
}

/**
 * A thing on dry land keeps its x and z. One in water moves to the land that was found, or stays
 * where it is when none was; in each case it is then snapped to the ground.
 */
function bringAshore(thing: Object3D, alignSlope: boolean): void {
  const { x, z } = thing.position;
  const land = NAV.isWaterAt(x, z) && NAV.snapToValid(NAV.MASK_LAND, x, z, 55);
  if (land) thing.position.set(land.x, 0, land.z);
  snapToGround(thing, alignSlope);
}

function reseatDeposits(): void {
  for (const deposit of DEPOSITS) {
    bringAshore(deposit.g, true);
    // A deposit holds x and z of its own beside those of its group, and the minimap reads the
    // former. Without this copy its dot would stay at the old place.
    Object.assign(deposit, { x: deposit.g.position.x, z: deposit.g.position.z });
  }
}

/** A mark counts as tried even when the ground there is taken. */
function spawnFromSplat(): void {
  let tried = 0;
  for (const mark of firMarks()) {
    // Wood nodes nearer than 8 crowd a mark out; one at exactly 8 does not, and other kinds of
    // node are ignored.
    const crowded = gatherNodes.some(
      node => node.kind === 'wood' && groundDistance(node.g.position, mark) < 8,
    );
    // Marks passed over here do not use up the allowance, so crowded or flooded ones leave room
    // for later marks. Once 22 are tried, the rest fall through.
    if (tried === MOST_FIRS || crowded || inWater(mark.x, mark.z)) continue;
    // On a bad line the child may have built here before the images came.
    if (!builtGround().some(ground => covers(ground, mark, 1))) addNode('wood', mark.x, mark.z);
    tried++;
  }
  // Counts the marks tried, so it is higher than the number of firs planted when buildings covered
  // some of them.
  publish({ __splatFirs: tried });
}

/** Once the terrain images are read, all that was placed at the start is seated on the final ground. */
export function runReadyPass(redoApron: () => void): void {
  runSteps({
    ground: applyHeightmap,
    props: () => advProps.forEach(reseatProp),
    deposits: reseatDeposits,
    deer: () => advDeer.forEach(findFooting),
    nodes: () => gatherNodes.map(node => bringAshore(node.g, false)),
    meadow: reseatMeadow,
    'forest floor': () => _procScatter.map(parts => _reseatScatter(parts, true)),
    apron: redoApron,
    beach: buildShoreField,
    firs: spawnFromSplat,
    // On flat terrain the left side is already true and no waterfall is seeded.
    waterfall: () => FLAT || seedWaterfall(),
  });
  console.info(`🗺 TerrainSystem loaded (${TERRAIN.N}px heightmap + splatmap)`);
}
