/*
 * Sets up the light of a stage, scaled to the ball that is to be lit. In ordinary use a sun, a rim
 * light and the sky do the work, with a glow the camera sets for each moment. For a backdrop,
 * `wander` moves the lamps before each pass, and `rest` has to follow to bring the ordinary light
 * back.
 */
import { DirectionalLight, Group, HemisphereLight, PointLight, Vector3 } from 'three';
import { evenDirections } from '../../art/shapes/math';
import type { Stage } from '../script';

const SUN_FROM = new Vector3(-0.58, 0.66, 0.7).normalize();
const SKY_STRENGTH = 1.85;

export function makeLamps({ lit }: Stage) {
  const middle = new Vector3(...lit.at);
  // Just the direction of `from` counts, as its length is replaced by three radii.
  const aim = (lamp: DirectionalLight, from: Vector3) =>
    lamp.position
      .copy(from)
      .setLength(lit.radius * 3)
      .add(middle);
  const lamp = (colour: string, strength: number, from: Vector3, castShadow: boolean) => {
    const made = Object.assign(new DirectionalLight(colour, strength), { castShadow });
    const { radius } = lit;
    // With a radius of 10 the lamp stands 30 away, the ball lies between 20 and 40, and the shadow
    // camera reaches 60.
    Object.assign(made.shadow.camera, {
      left: -radius,
      right: radius,
      top: radius,
      bottom: -radius,
      far: radius * 6,
    });
    Object.assign(made.shadow, { bias: -0.0005, normalBias: radius * 0.004, radius: 2 });
    made.shadow.mapSize.setScalar(2048);
    made.target.position.copy(middle);
    aim(made, from);
    return made;
  };
  const sun = lamp('#ffecd0', 2.3, SUN_FROM, true);
  const rim = lamp('#ffdcb0', 1.5, new Vector3(0.75, 0.38, -0.58), false);
  const dome = lamp('#eef0ff', 2.1, SUN_FROM, true);
  const sky = new HemisphereLight('#f0eeff', '#f2bc9c', SKY_STRENGTH);
  const glow = new PointLight('#ffc873', 0, 0, 1.2);
  dome.visible = false;
  // The targets join the group so that their positions are updated with the scene; the lamps take
  // their direction from them.
  return {
    group: new Group().add(...[sun, rim, dome].flatMap(made => [made, made.target]), sky, glow),
    glow,
    /** Averaged over all passes, a moving sun gives soft shadows and a wandering lamp dark corners. */
    wander(pass: number, passes: number) {
      // With 14 passes there are 28 directions: the sun strays by every second one, the dome takes
      // the first 14.
      const directions = evenDirections(passes * 2).map(direction => new Vector3(...direction));
      aim(sun, SUN_FROM.clone().addScaledVector(directions[pass * 2], 0.1));
      aim(dome, directions[pass].clone().setZ(directions[pass].z + 0.3));
      dome.visible = true;
      // Dimmed to make room for the dome, which adds its own light during these passes.
      sky.intensity = SKY_STRENGTH * 0.55;
    },
    rest() {
      aim(sun, SUN_FROM);
      dome.visible = false;
      sky.intensity = SKY_STRENGTH;
    },
    dispose() {
      // These two cast shadows and so hold shadow maps.
      for (const made of [sun, dome]) made.dispose();
    },
  };
}
