const YAW_R = Math.PI / 2;
const YAW_L = -Math.PI / 2;
/** He sets off only when he nearly faces the new way. */
const FACING_RAD = 0.3;

export interface Pacing {
  /** From the middle of his way. */
  paceX: number;
  paceDir: 1 | -1;
  /** How far he walks to each side. */
  paceHalf: number;
  /** World units a second. */
  paceSpeed: number;
  faceYaw: number;
}

export const startPacing = (height: number): Pacing => ({
  paceX: 0,
  paceDir: 1,
  paceHalf: 0.85 * height,
  paceSpeed: 0.22 * height,
  faceYaw: YAW_R,
});

/** To and fro; at each end he stops and turns by way of the viewer. */
export function pace(walk: Pacing, seconds: number): void {
  const turn = (walk.paceDir === 1 ? YAW_R : YAW_L) - walk.faceYaw;
  walk.faceYaw += turn * Math.min(1, 5 * seconds);
  if (Math.abs(turn) >= FACING_RAD) return;
  walk.paceX += walk.paceDir * walk.paceSpeed * seconds;
  if (Math.abs(walk.paceX) <= walk.paceHalf) return;
  walk.paceX = walk.paceDir * walk.paceHalf;
  walk.paceDir = walk.paceDir === 1 ? -1 : 1;
}
