/*
 * Ties each villager in the city's list to a walking figure in the scene, and carries out
 * recruiting, assigning and dismissing. A recruit takes a place and pays at once, while the figure
 * loads afterwards; if none comes, the whole price is returned. Until then the villager is on the
 * list but does not walk, since the tick goes through `figures` and not the list. Changes to the
 * list are made by the staff functions, and `onChange` tells the rest of the program.
 */
import { type AnimationMixer, Group, type Object3D } from 'three';
import { freeObject } from '../../../shared-3d/meshes';
import { catalogEntry } from '../buildings/catalogue';
import type { City, Villager } from '../city';
import { _terrainHeightAt } from '../land/terrain';
import { notify, tellOfDelay } from '../page/entries';
import { animate, castShadows, loadModel } from '../scene/models';
import type { Stage } from '../scene/stage';
import { _makeRoleBadgeSprite, _makeRoleShadowDisc, makeTapArea } from './role-marks';
import { type Role, VILLAGER_FALLBACK_URL, VILLAGER_TYPES, villagerFile } from './roles';
import { _villagerCap, assign, recruit, refundOf, release } from './staff';
import { walkVillager } from './walking';

const FIGURE_SCALE = 0.7;

interface Figure {
  /** The model with its badge and its disc. */
  root: Object3D;
  model: Object3D;
  mixer: AnimationMixer;
}

export type Villagers = ReturnType<typeof makeVillagers>;

/** The villagers' figures, and all that the player does with them. `onChange` comes after every change of the list. */
export function makeVillagers(city: City, stage: Stage, onChange: () => void) {
  const figures = new Map<Villager, Figure>();
  // Keyed by the figure's root, so a tap on any part can climb to its villager. It is filled and
  // emptied together with `figures`.
  const _villagerPickables = new Map<Object3D, Villager>();

  /** Answers false when neither the role's figure nor the spare one can be had. */
  async function fetchFigure(villager: Villager, onDelay?: () => void): Promise<boolean> {
    const { role } = villager;
    const file =
      (await loadModel(villagerFile(role), undefined, onDelay)) ??
      (await loadModel(VILLAGER_FALLBACK_URL, '[villager] fallback load failed'));
    // The villager may have been dismissed while the model loaded. Adding the figure then would
    // leave one in the scene that nobody could remove.
    if (!file || !city._villagers.includes(villager)) return false;

    const { scene: model, animations } = file;
    castShadows(model);
    const root = new Group().add(
      model,
      _makeRoleBadgeSprite(role),
      _makeRoleShadowDisc(role),
      makeTapArea(),
    );
    // Scales badge, disc and tap area too: the badge set at 5.2 ends up 3.64 above the ground.
    root.scale.setScalar(FIGURE_SCALE);
    // Falls back to the first clip when no name contains "walk".
    const walk = animations.find(clip => /walk/i.test(clip.name)) ?? animations[0];
    figures.set(villager, { root, model, mixer: animate(stage, model, walk) });
    _villagerPickables.set(root, villager);
    stage.scene.add(root);
    villager.present = true;
    return true;
  }

  async function spawnVillager(role: Role): Promise<void> {
    const { label, icon, cost } = VILLAGER_TYPES[role];
    const villager = recruit(city, role, Math.random);
    if (villager === 'poor') return notify('💰', `Need ${cost} gold for a ${label}`);
    if (villager === 'full') {
      return notify(
        '🏛',
        `Town Hall houses only <b>${_villagerCap(city)}</b> villagers. Upgrade to make room.`,
      );
    }
    onChange();
    if (await fetchFigure(villager, () => tellOfDelay(label)))
      return notify(icon, `<b>${label}</b> joined the empire!`);
    // Gives back the full price, unlike a dismissal. If the player dismissed the villager during
    // loading, `release` no longer finds them and pays nothing more.
    release(city, villager, cost);
    onChange();
  }

  function setWork(index: number, key: string | null): void {
    const villager = city._villagers[index];
    if (!villager) return;
    const { icon, label } = VILLAGER_TYPES[villager.role];
    // A false answer means there is no such building, so no message is sent. The key has been
    // stored all the same, hence `onChange` in both cases.
    if (assign(city, villager, key, Math.random)) {
      notify(icon, `Sent <b>${label}</b> to ${catalogEntry(key)?.title ?? 'building'}`);
    }
    onChange();
  }

  function dismissVillager(index: number): void {
    const villager = city._villagers[index];
    if (!villager) return;
    // Does nothing while the figure is still loading; `fetchFigure` then sees that the villager
    // has left the list and adds none.
    removeFigure(villager);
    const { icon, label } = VILLAGER_TYPES[villager.role];
    const refund = refundOf(villager.role);
    release(city, villager, refund);
    notify(icon, `<b>${label}</b> dismissed · +${refund} 💰`);
    onChange();
  }

  function removeFigure(villager: Villager): void {
    const figure = figures.get(villager);
    if (!figure) return;
    // Badge and disc are shared by the whole role, and stay.
    freeObject(figure.model);
    figure.root.removeFromParent();
    // Each place that holds the figure has to let go of it. Left in `figures`, it would go on
    // walking; left in the mixers, its animation would stay registered with the stage.
    stage.mixers.delete(figure.mixer);
    _villagerPickables.delete(figure.root);
    figures.delete(villager);
  }

  function _villagerTick(dt: number): void {
    figures.forEach(({ root }, villager) => {
      // Walking comes first because it updates the position and heading that the next lines copy
      // to the figure. Height is not part of the villager and is read from the terrain each time.
      walkVillager(city, villager, dt, Math.random);
      root.position.set(villager.x, _terrainHeightAt(villager.x, villager.z), villager.z);
      root.rotation.y = villager.headingRad;
    });
  }

  return {
    _villagerPickables,
    _villagerTick,
    fetchFigure,
    spawnVillager,
    entries: {
      assignVillager: (index: number, key: string) => setWork(index, key),
      unassignVillager: (index: number) => setWork(index, null),
      dismissVillager,
    },
  };
}
