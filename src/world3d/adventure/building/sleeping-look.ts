import { Color, type Mesh, type MeshStandardMaterial, type Object3D } from 'three';
import { eachMesh, mapMaterials, materialsOf } from '../../engine/scene-graph';

const EMBER = 0x241206;

type Lit = Pick<MeshStandardMaterial, 'color' | 'emissive' | 'emissiveIntensity'>;

/** Kept by mesh, not by material: toon shading and the camera's fading may swap a mesh's material meanwhile. */
const daylight = new WeakMap<Mesh, Lit[]>();

const litMaterials = (mesh: Mesh) =>
  materialsOf(mesh).filter(material => 'emissive' in material) as unknown as Lit[];

/** Copies of one model share their materials, and one cottage must not light them all. */
function takeOver(mesh: Mesh): Lit[] {
  if (!daylight.has(mesh)) {
    mapMaterials(mesh, material => ('emissive' in material ? material.clone() : material));
    const looks = litMaterials(mesh).map(({ color, emissive, emissiveIntensity }) => ({
      color: color.clone(),
      emissive: emissive.clone(),
      emissiveIntensity,
    }));
    daylight.set(mesh, looks);
  }
  return daylight.get(mesh) ?? [];
}

function repaint(building: Object3D, paint: (material: Lit, byDay: Lit) => void): void {
  eachMesh(building, mesh => {
    if (mesh.userData.neverSleeps) return;
    takeOver(mesh).forEach((byDay, index) => {
      paint(litMaterials(mesh)[index], byDay);
    });
  });
}

export function dimBuilding(building: Object3D): void {
  repaint(building, (material, byDay) => {
    material.color.copy(byDay.color).multiplyScalar(0.55);
    material.emissive.set(0);
  });
}

export function lightBuilding(building: Object3D): void {
  repaint(building, (material, { color, emissive, emissiveIntensity }) => {
    material.color.copy(color);
    material.emissive.copy(emissive.getHex() ? emissive : new Color(EMBER));
    material.emissiveIntensity = Math.max(0.55, emissiveIntensity);
  });
}
