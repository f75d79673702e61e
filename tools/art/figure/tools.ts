import { all, points, pole, slab } from '../buildings/carpentry';
import type { Geometry } from '../shapes/geometry';
import { plate } from '../shapes/joinery';
import type { V3 } from '../shapes/math';
import { GRIP } from './body';
import { type Motion, TOOL_BONE } from './clips';
import type { Skeleton } from './skeleton';
import { followBones } from './skin-weights';

const handle = (length: number) => pole([0, -0.08, 0], [0, length, 0], 0.016, 'woodPale');

const blade = (outline: string) =>
  plate(points(outline), 0.03, 'steel', { back: true, tint: 0.7 }).move([0, 0, -0.015]);

/** Upright, with the fist at the origin and the working side toward +x. */
const TOOLS = {
  axe: () => all(handle(0.42), blade('-.04,.32 .04,.32 .13,.25 .16,.35 .14,.44 .04,.39 -.04,.39')),
  pick: () => all(handle(0.42), blade('-.15,.33 0,.36 .2,.3 .1,.39 0,.41 -.08,.39')),
  hammer: () => all(handle(0.22), slab([0.14, 0.07, 0.07], 'wood', [0, 0.18, 0])),
};

type Tool = keyof typeof TOOLS;

const NAMES = Object.keys(TOOLS) as Tool[];
const FIST: V3 = [-GRIP[0], GRIP[1], GRIP[2]];

/** Each tool has a bone in the right fist, which stays tiny until a clip lets it grow. */
export function withToolBones({ bones, number }: Skeleton): Skeleton {
  const added = NAMES.map(tool => ({
    name: TOOL_BONE + tool,
    parent: number('hand_r'),
    from: FIST,
    to: [FIST[0], FIST[1], FIST[2] + 0.4] as V3,
  }));
  const longer = [...bones, ...added];
  return {
    bones: longer,
    number: name =>
      name.startsWith(TOOL_BONE) ? longer.findIndex(bone => bone.name === name) : number(name),
  };
}

/** Somebody who has these tools at hand when a clip calls for them. */
export function equipped(person: { mesh: Geometry; skeleton: Skeleton }, tools: Tool[]) {
  const skeleton = withToolBones(person.skeleton);
  const held = tools.map(tool => {
    // The handle passes through the fist, and the edge looks the way of the fingers.
    const mesh = TOOLS[tool]().move(FIST, [Math.PI / 2, 0, (Math.PI * 5) / 4]);
    return followBones(mesh, skeleton, [TOOL_BONE + tool]);
  });
  return { mesh: all(person.mesh, held), skeleton };
}

export const using = (tool: Tool, motion: Motion): Motion => ({ ...motion, tool });
