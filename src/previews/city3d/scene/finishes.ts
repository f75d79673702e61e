import { MathUtils, type MeshStandardMaterial, type Object3D } from 'three';
import { castShadows, standardMaterialsOf } from './models';
import type { Stage } from './stage';

/** What is done to the materials of a kind of model, so that models of any origin suit the city's light. */
export type Finish = (material: MeshStandardMaterial) => void;

const hslOf = ({ color }: MeshStandardMaterial) => color.getHSL({ h: 0, s: 0, l: 0 });

const matt: Finish = material => {
  material.metalness = Math.min(material.metalness, 0.1);
  material.roughness = Math.max(material.roughness, 0.7);
};

/** In the colours of its picture where it has one: a plain glow would lie over them like milk. */
function glow(material: MeshStandardMaterial, strength: number): void {
  if (material.emissiveMap) return;
  material.emissive.copy(material.color);
  material.emissiveMap = material.map;
  material.emissiveIntensity = strength;
}

export const FINISHES = {
  townHall: matt,
  landmark() {},
  hero(material) {
    matt(material);
    const { h, s, l } = hslOf(material);
    material.color.setHSL(h, s * 1.45, l * 1.05);
    material.envMapIntensity = 0.55;
    glow(material, 0.18);
  },
  building(material) {
    matt(material);
    material.envMapIntensity = 1.4;
    if (material.map) return;
    const { h, s, l } = hslOf(material);
    if (s > 0.05) material.color.setHSL(h, 3 * s + 0.15, MathUtils.clamp(l * 1.12, 0.18, 0.85));
    // Grey becomes warm stone.
    else if (l > 0.3 && l < 0.85) material.color.setHSL(0.09, 0.32, Math.min(0.78, l * 1.05));
    glow(material, 0.28);
  },
  thumbnail(material) {
    matt(material);
    const { h, s, l } = hslOf(material);
    if (!material.map && s > 0.05) material.color.setHSL(h, 3.2 * s, Math.min(0.95, l * 1.05));
    glow(material, material.map ? 0.55 : 0.25);
  },
} satisfies Record<string, Finish>;

export function addFinished({ scene }: Stage, model: Object3D, finish: Finish): void {
  castShadows(model);
  for (const material of standardMaterialsOf(model)) {
    // A material's own strength counts only for an environment that it holds itself.
    material.envMap = scene.environment;
    finish(material);
  }
  scene.add(model);
}
