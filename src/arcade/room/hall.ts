/*
 * Builds the static arcade room, whose length follows from the number of cabinets and their
 * spacing. Lights, floor, walls and glowing strips are made separately and join one scene, whose
 * fog hides the distance.
 */
import {
  AmbientLight,
  BoxGeometry,
  Color,
  DirectionalLight,
  Fog,
  GridHelper,
  Mesh,
  MeshStandardMaterial,
  PlaneGeometry,
  Scene,
} from 'three';
import { CABS } from '../cabinets';
import { SPACING } from './browsing';

/**
 * The room is centred on x 0, where the row of cabinets begins, so a further cabinet lengthens the
 * row by 2.4 but this side of the room by only 1.2.
 */
const ROOM_LEN = (CABS.length - 1) * SPACING + 8;
const WIDTH = ROOM_LEN + 20;
const NIGHT = 0x05050c;

const STRIPS = [
  { colour: 0x3fd4ee, thickness: 0.06, y: 0.06, z: -3.33 },
  { colour: 0x7a5bff, thickness: 0.1, y: 4.15, z: -1.2 },
  { colour: 0x3fd4ee, thickness: 0.1, y: 4.15, z: 0.6 },
];

/** The empty room. It lives as long as the view, so nothing of it is ever freed. */
export function makeHall(): Scene {
  const scene = new Scene();
  scene.background = new Color(NIGHT);
  // Fog and background share one colour, so far surfaces fade out without a visible edge.
  scene.fog = new Fog(NIGHT, 6, 16);
  return scene.add(...lights(), ...floor(), ...walls(), ...STRIPS.map(strip));
}

function lights() {
  const key = new DirectionalLight(0xffffff, 1.25);
  key.position.set(3, 8, 6);
  const rim = new DirectionalLight(0x5b6bff, 0.6);
  rim.position.set(-5, 4, -4);
  return [new AmbientLight(0x4a5680, 1), key, rim];
}

function floor() {
  const gloss = new MeshStandardMaterial({ color: 0x27407c, roughness: 0.4, metalness: 0.5 });
  const grid = new GridHelper(WIDTH, 38, 0x34509a, 0x2c4482);
  // Lifted slightly, since lines level with the floor would flicker against it.
  grid.position.y = 0.012;
  return [new Mesh(new PlaneGeometry(WIDTH, 26).rotateX(-Math.PI / 2), gloss), grid];
}

function walls() {
  const matte = new MeshStandardMaterial({ color: 0x222a52, roughness: 0.95, metalness: 0.05 });
  const back = new PlaneGeometry(WIDTH, 7).translate(0, 3.5, -3.4);
  // Turned the opposite way to the floor, because a plane is drawn only from its front and this
  // one is seen from below.
  const ceiling = new PlaneGeometry(WIDTH, 9).rotateX(Math.PI / 2).translate(0, 4.2, 0.6);
  return [new Mesh(back, matte), new Mesh(ceiling, matte)];
}

const strip = ({ colour, thickness, y, z }: (typeof STRIPS)[number]) =>
  new Mesh(
    new BoxGeometry(WIDTH - 2, thickness, 0.06).translate(0, y, z),
    new MeshStandardMaterial({ color: NIGHT, emissive: colour, emissiveIntensity: 1.6 }),
  );
