/*
 * Each movement is a function from phase, the share of a clip that has passed, to a pose with
 * joint angles in degrees. The functions derive many joints from one or two driving values, so the
 * body moves as one, and MOTIONS pairs each with its length in seconds. Movements on the ground
 * pass through grounded or planted, which settle the hips; those in the air or in water do not. In
 * pairs the left side comes first.
 */
import { lerp, rad, smooth } from '../shapes/math';
import { type Curve, cycle, humanMotion, type Motion, wave } from './clips';
import { grounded, POSES, type Pose } from './poses';

/** The other leg runs half a cycle later. */
const legsAt =
  (phase: number) =>
  (curve: Curve): [number, number] => [curve(phase), curve(phase + 0.5)];

const both = (degrees: number): [number, number] => [degrees, degrees];

/** For what is done on the spot: the feet stay where they are, and the hips give way. */
function planted(pose: Pose): Pose {
  // How far each ankle lies before its hip: the thigh carries it forward and the shin, at knee
  // minus thigh, takes it back. With thigh 46 and knee 76 this is 0.18 - 0.12, about 0.06. A joint
  // left out counts as 0.
  const ahead = [0, 1].map(i => {
    const thigh = rad(pose.thigh?.[i] ?? 0);
    return 0.25 * Math.sin(thigh) - 0.245 * Math.sin(rad(pose.knee?.[i] ?? 0) - thigh);
  });
  const { thigh = [0, 0], knee = [0, 0], hips = [0, 0, 0] } = pose;
  // The hips shift back by the mean of both ankles, so the feet stay put on average. The lines
  // after the spread must follow it, as they replace its thigh and foot. The foot angle undoes
  // thigh and knee to keep the sole level, so a foot given in the pose has no effect.
  return {
    ...grounded({ ...pose, hipsAt: [0, 0, -(ahead[0] + ahead[1]) / 2] }),
    // The legs hang from the hips, so they must take back what the hips lean.
    thigh: [thigh[0] + hips[0], thigh[1] + hips[0]],
    foot: [knee[0] - thigh[0], knee[1] - thigh[1]],
  };
}

/**
 * Keys are phase and degrees. There is none at 1 because the curve returns to its first key;
 * legsAt relies on that repetition, asking for phases up to 1.5. The thigh sweeps back until 0.5,
 * then the knee folds to 58 to clear the ground on the way forward.
 */
const WALK = {
  thigh: cycle([0, 25], [0.12, 20], [0.3, 2], [0.5, -20], [0.6, -16], [0.75, 18], [0.88, 31]),
  knee: cycle([0, 5], [0.12, 14], [0.3, 6], [0.48, 16], [0.6, 50], [0.72, 58], [0.88, 18]),
  foot: cycle([0, 14], [0.1, -2], [0.3, 4], [0.44, 8], [0.56, -22], [0.7, -6], [0.88, 8]),
  toe: cycle([0, 8], [0.15, 0], [0.4, 4], [0.52, 24], [0.62, 4], [0.8, 0]),
};

/** The arms swing against the legs. */
export function walking(phase: number): Pose {
  // Drives arms and trunk together. At phase 0 it is 1: the left thigh is 25 forward while the
  // left arm is at 2 - 27, or 25 back.
  const swing = wave(phase, 1, 0.25);
  const legs = legsAt(phase);
  return grounded({
    hipsAt: [wave(phase, 1, 0.02) * 0.01, 0, 0],
    hips: [2, -swing * 7, wave(phase) * 2.5],
    spine: [3, swing * 9, -wave(phase) * 3],
    chest: [-1, swing * 4, 0],
    neck: [0, -swing * 3, 0],
    head: [-2 + wave(phase, 2, 0.1) * 1.5, -swing * 3, 0],
    armDown: [26, 26],
    armForward: [2 - swing * 27, 2 + swing * 27],
    elbow: [26 - swing * 12, 26 + swing * 12],
    wrist: [6, 6],
    thigh: legs(WALK.thigh),
    knee: legs(WALK.knee),
    foot: legs(WALK.foot),
    toe: legs(WALK.toe),
    thighOut: [1, 1],
  });
}

/**
 * Every wave runs a whole number of times in the clip, so the end meets the start without a jump.
 * Keep that when changing the counts.
 */
const breathing = (phase: number): Pose => ({
  hipsAt: [wave(phase) * 0.004, -0.004 + wave(phase, 2) * 0.003, 0],
  hips: [0, 0, wave(phase)],
  spine: [1 + wave(phase, 2, 0.1) * 1.2, 0, -wave(phase) * 1.2],
  chest: [-1 + wave(phase, 2, 0.2) * 1.2, 0, 0],
  head: [wave(phase, 2, 0.35) * 1.5, wave(phase, 1, 0.2) * 5, wave(phase, 1, 0.1) * 2],
  armDown: [27, 27],
  armForward: [3, 3],
  elbow: [18 + wave(phase, 2, 0.3) * 3, 18 + wave(phase, 2, 0.3) * 3],
  wrist: [6, 6],
  thigh: [1, 1],
  knee: [3, 3],
  foot: [2, 2],
  thighOut: [3, 3],
});

/** The staff stays where it stands while its bearer nods, looks about and speaks with one hand. */
function leaningOnStaff(phase: number): Pose {
  // Only the first of each pair, the left arm, is changed below; the second keeps the value of the
  // royal pose, so the hand on the staff stays still.
  const { armForward, armTwist, elbow } = POSES.royal;
  // Rises from 0.45 to 0.6 and fades from 0.8 to 0.95, the second smooth having its edges
  // reversed. In a clip of six seconds the gesture is full from 3.6 to 4.8 seconds and gone at
  // both ends.
  const speaking = smooth(0.45, 0.6, phase) * smooth(0.95, 0.8, phase);
  return {
    ...POSES.royal,
    chest: [-2 + wave(phase, 2) * 0.8, 0, 0],
    head: [wave(phase, 3) * 3, wave(phase, 1, 0.2) * 12, wave(phase) * 3],
    armForward: [armForward[0] + 22 * speaking, armForward[1]],
    armTwist: [armTwist[0] - 35 * speaking, armTwist[1]],
    elbow: [elbow[0] + (48 + 8 * wave(phase, 6)) * speaking, elbow[1]],
  };
}

/**
 * Same layout as the walk, but the knee folds up to 96 and the thigh reaches 52, for a high and
 * quick recovery.
 */
const JOG = {
  thigh: cycle([0, 34], [0.12, 26], [0.3, -8], [0.42, -26], [0.6, 6], [0.78, 52], [0.9, 48]),
  knee: cycle([0, 18], [0.1, 32], [0.28, 16], [0.4, 20], [0.55, 88], [0.7, 96], [0.88, 36]),
  foot: cycle([0, 8], [0.12, 6], [0.32, -4], [0.42, -32], [0.6, -18], [0.85, 4]),
};

function jogging(phase: number): Pose {
  const swing = wave(phase, 1, 0.25);
  const legs = legsAt(phase);
  // Two hops in each cycle, one for each step. The lower half of the wave is cut off, so the hips
  // never sink below their grounded height here.
  return grounded({
    hipsAt: [0, Math.max(0, wave(phase, 2, 0.33)) * 0.045, 0],
    hips: [7, -swing * 9, wave(phase) * 2],
    spine: [7, swing * 13, -wave(phase) * 2],
    neck: [-3, -swing * 3, 0],
    head: [-7, -swing * 5, 0],
    armDown: both(30),
    armForward: [4 - swing * 42, 4 + swing * 42],
    elbow: [82 - swing * 14, 82 + swing * 14],
    thigh: legs(JOG.thigh),
    knee: legs(JOG.knee),
    foot: legs(JOG.foot),
  });
}

/** The game lifts the body at once, so there is no crouch first: arms fly up, one knee leads. */
function jumping(phase: number): Pose {
  // Full after 0.3 of the clip, then eases to 0.7 in the second half, so the body loosens but
  // stays in the air pose until the clip ends.
  const up = smooth(0, 0.3, phase) * lerp(1, 0.7, smooth(0.5, 1, phase));
  return {
    hips: [8 - 10 * up, 0, 0],
    spine: [8 - 14 * up, 0, 0],
    head: [-6, 0, 0],
    armDown: both(26 - 62 * up),
    armForward: both(-16 + 42 * up),
    elbow: both(20 + 26 * up),
    thigh: [16 + 36 * up, 16 - 24 * up],
    knee: [20 + 50 * up, 20 + 24 * up],
    foot: [-22 * up, -30 * up],
    thighOut: both(4),
  };
}

function landing(phase: number): Pose {
  // The first edge lies before 0, so the clip opens with the knees already giving way. The crouch
  // is deepest at 0.25, and the product returns to 0 at the end.
  const low = smooth(-0.1, 0.25, phase) * smooth(1, 0.25, phase);
  // At the deepest point the thighs are at 37 and the knees at 73; planted lowers the hips to
  // suit, and the head tips back against the stooping trunk.
  return planted({
    hips: [16 * low, 0, 0],
    spine: [12 * low, 0, 0],
    head: [-14 * low, 0, 0],
    armDown: both(27 - 36 * low),
    armForward: both(3 + 24 * low),
    elbow: both(18 + 20 * low),
    thigh: both(1 + 36 * low),
    knee: both(3 + 70 * low),
    thighOut: both(3 + 4 * low),
  });
}

/** 1 is wound up, 0 ready, and below 0 the blade is in the wood. */
const STROKE = cycle(
  [0, 0],
  [0.12, 0.1],
  [0.38, 1],
  [0.46, 1.02],
  [0.58, -0.12],
  [0.64, -0.08],
  [0.78, -0.05],
  [0.92, 0.02],
);

/** The big head leaves no room above it, so a tool winds up beside the right shoulder. */
const striking =
  (stoop: number) =>
  (phase: number): Pose => {
    // One curve is split into two drivers that are never above 0 together: back for the wind-up
    // and hit for the blow. The curve dips only to -0.12, so the factor 8 brings hit to about
    // 0.96.
    const back = Math.max(0, STROKE(phase));
    const hit = Math.max(0, -STROKE(phase) * 8);
    // The stoop goes as the tool rises and returns with the blow. With a stoop of 12 the trunk is
    // bent by 12 when ready and by nothing when wound up.
    const bend = stoop * (1 - back);
    // The head turns back by the same 46 that the spine turns away, which keeps the eyes towards
    // the work.
    return planted({
      hips: [5 + hit * 10 - back * 6 + bend, 4 - 14 * back + 4 * hit, 0],
      spine: [8 + hit * 14 - back * 12 + bend, 8 - 46 * back + 12 * hit, -6 * back],
      chest: [hit * 6 - back * 4, -14 * back, 0],
      head: [-6 - hit * 14 + back * 4 - bend, 46 * back - 8 * hit, 6 * back],
      armDown: [62 + 14 * back, 52 - 46 * back],
      armForward: [52 + 4 * back - hit * 10, 46 + 20 * back - hit * 8],
      armTwist: [0, -30 * back],
      elbow: [30 + 14 * back - hit * 14, 32 + 18 * back - hit * 22],
      wrist: [0, -30 - 10 * hit],
      thigh: [22 + hit * 6, -4 + hit * 6],
      knee: [26 + hit * 12, 18 + hit * 12],
      thighOut: [6, 8],
    });
  };

/** The left hand holds the nail, the right one taps it twice. */
function hammering(phase: number): Pose {
  // Taking the absolute value gives two strokes from one wave: the hammer is down at phases 0 and
  // 0.5 and highest at 0.25 and 0.75.
  const lift = Math.abs(wave(phase)) ** 0.8;
  return planted({
    hips: [10, 0, 0],
    spine: [10 - 4 * lift, -8 * lift, 0],
    head: [4, 6 * lift, 0],
    armDown: [46, 30 - 22 * lift],
    armForward: [56, 40 + 6 * lift],
    armTwist: [0, -24 * lift],
    elbow: [36, 24 + 34 * lift],
    wrist: [10, -34 + 14 * lift],
    thigh: [16, 2],
    knee: [20, 16],
    thighOut: both(6),
  });
}

/**
 * Two overlapping curves: the body goes down first, and the hands close only when it is nearly
 * there. At 0.84 the body is almost upright again while grab is still 0.55, so the find is carried
 * up.
 */
const GATHER = {
  down: cycle([0, 0], [0.08, 0.05], [0.34, 1], [0.42, 1.03], [0.56, 1], [0.84, 0.03], [0.92, 0]),
  grab: cycle([0, 0], [0.36, 0], [0.5, 1], [0.62, 1], [0.84, 0.55], [0.95, 0.05]),
};

function gathering(phase: number): Pose {
  const [down, grab] = [GATHER.down(phase), GATHER.grab(phase)];
  // The elbows fold by 60 * grab, but only a quarter of that while fully bent down, so the arms
  // stay long at the ground and draw in on the way up.
  return planted({
    hips: [2 + 42 * down, 0, 0],
    spine: [2 + 26 * down, 0, 0],
    chest: [6 * down, 0, 0],
    head: [-4 - 34 * down + 6 * grab, 0, 0],
    armDown: both(28 + 18 * down),
    armForward: both(4 + 76 * down + 22 * grab * (1 - down)),
    elbow: both(18 + 6 * down + 60 * grab * (1 - down * 0.75)),
    wrist: both(6 + 16 * grab),
    thigh: [2 + 44 * down, 2 + 36 * down],
    knee: both(4 + 72 * down),
    thighOut: both(3 + 5 * down),
  });
}

/** Breaststroke with the head held up: a crawl would swing the arms through it. */
function swimming(phase: number): Pose {
  // Goes from 0 at the start, arms stretched ahead, to 1 half way through and back again.
  const pull = 0.5 - 0.5 * wave(phase, 1, 0.25);
  // Is above 0 only in the second half, and folds the elbows while the arms return to the front.
  const tuck = Math.max(0, -wave(phase));
  // The trunk lies at 62 and the parts above take it back: 62 - 8 - 8 - 16 - 22 leaves the head
  // about 8 from upright. The legs kick three times in each stroke of the arms.
  return {
    hipsAt: [0, wave(phase, 1, -0.1) * 0.02, 0],
    hips: [62 - 6 * pull, 0, 0],
    spine: [-8, 0, 0],
    chest: [-8, 0, 0],
    neck: [-16, 0, 0],
    head: [-22 + 5 * pull, 0, 0],
    armDown: both(34 - 52 * pull + 40 * tuck),
    armForward: both(128 - 78 * pull - 20 * tuck),
    elbow: both(12 + 20 * pull + 60 * tuck),
    thigh: [wave(phase, 3) * 18, -wave(phase, 3) * 18],
    knee: [18 - wave(phase, 3, 0.2) * 14, 18 + wave(phase, 3, 0.2) * 14],
    foot: both(-42),
  };
}

/** What people can do; it fits everybody, since all share one skeleton. */
export const MOTIONS = {
  Idle: humanMotion(4, breathing),
  Walk: humanMotion(1, walking),
  Jog: humanMotion(2 / 3, jogging),
  Jump: humanMotion(0.7, jumping),
  Land: humanMotion(0.5, landing),
  Chop: humanMotion(1.25, striking(0)),
  Mine: humanMotion(1.5, striking(12)),
  Build: humanMotion(1, hammering),
  Gather: humanMotion(1.2, gathering),
  Swim: humanMotion(1.5, swimming),
  LeanOnStaff: humanMotion(6, leaningOnStaff),
} satisfies Record<string, Motion>;
