/*
 * Keeps a record of components for each object of the world and brings it up to date once per
 * step. A step runs the input, at times looks through the lists for new objects, and then moves
 * every entity. Without a velocity, `position` copies where the mesh is; with one, `position`
 * leads and the mesh is put there. The registry itself removes no entity, so whoever queries it
 * must check whether the mesh is still on stage.
 */
import { type Object3D, Vector3, type Vector3Like } from 'three';
import { isRecord } from '../../../shared/stored';
import { guarded, reportOnce } from '../guarded';
import { toDecimals } from '../hooks/publish';
import { celShade, outlines, type ToonOptions } from './toon-shading';

type Point = { -readonly [axis in keyof Vector3Like]: number };

export interface Components {
  renderable?: { mesh: Object3D };
  position?: Point;
  selectable?: { kind: string };
  /** With a velocity the registry moves the mesh; without one it follows the mesh. */
  velocity?: Point;
  behavior?: { fn(entity: Entity, dt: number): void; data: unknown };
  health?: unknown;
}

export interface Entity {
  id: number;
  kind: string;
  comps: Components;
}

/** A list of the world whose objects the registry mirrors. */
export interface AdoptedList {
  kind: string;
  objects(): Iterable<Object3D | null | undefined>;
  look?: ToonOptions;
  /** Further components for a newly adopted object. */
  extras?(object: Object3D): Components;
}

const ADOPT_EVERY = 15;
/**
 * Scratch vector for the whole module: its numbers must be copied out before the next use.
 */
const spot = new Vector3();

export function makeEntityRegistry(lists: readonly AdoptedList[], input: (dt: number) => void) {
  const entities = new Map<number, Entity>();
  const adopted = new WeakSet<Object3D>();
  let nextId = 1;
  let steps = 0;

  function create(kind: string, comps: Components = {}): Entity {
    const entity = { id: nextId++, kind, comps };
    entities.set(entity.id, entity);
    return entity;
  }

  // Goes by the key alone, so a component set to undefined still counts as present.
  const has = (entity: Entity, name: keyof Components): boolean => name in entity.comps;

  function adopt({ kind, objects, look, extras }: AdoptedList): void {
    for (const mesh of objects()) {
      if (!mesh) continue;
      // At every pass, since a group can be listed before its model has arrived.
      guarded('[ECS] celShade fail', () => celShade(mesh, look));
      // The lists name the same objects at every pass, and each may get only one entity. An object
      // in two lists belongs to the one that comes first.
      if (adopted.has(mesh)) continue;
      adopted.add(mesh);
      const { x, y, z } = mesh.getWorldPosition(spot);
      // Extras come last, so they can replace a standard component as well as add one.
      create(kind, {
        renderable: { mesh },
        position: { x, y, z },
        selectable: { kind },
        ...extras?.(mesh),
      });
    }
  }

  // The behaviour runs first, so a velocity it changes in place counts in this same step; a new
  // velocity object would count only from the next. If it throws, the error is reported and the
  // entity still moves.
  function move(entity: Entity, dt: number): void {
    const { behavior, position, velocity, renderable } = entity.comps;
    try {
      behavior?.fn(entity, dt);
    } catch (error) {
      reportOnce('[ECS] behaviour fail', error);
    }
    if (!position) return;
    if (velocity) {
      // Position plus velocity times dt: from x = 2 at 3 per second, 0.5 s leads to 3.5.
      spot.copy(velocity).multiplyScalar(dt).add(position);
      renderable?.mesh.position.copy(spot);
    } else if (renderable) renderable.mesh.getWorldPosition(spot);
    else return;
    position.x = spot.x;
    position.y = spot.y;
    position.z = spot.z;
  }

  const all = () => [...entities.values()];

  return {
    create,
    query: (...names: (keyof Components)[]) =>
      all().filter(entity => names.every(name => has(entity, name))),
    has,
    celShade,
    step(dt: number): void {
      input(dt);
      // The count is read before it grows, so passes fall on steps 0, 15, 30 and so on, and the
      // first step already adopts.
      if (steps++ % ADOPT_EVERY === 0) {
        for (const list of lists) guarded(`[ECS] adopt ${list.kind}`, () => adopt(list));
      }
      for (const entity of entities.values()) move(entity, dt);
    },
    // The counts cover all entities, the sample only the first twelve in order of creation.
    snapshot() {
      const byKind: Record<string, number> = {};
      for (const { kind } of entities.values()) byKind[kind] = (byKind[kind] ?? 0) + 1;
      const sample = all()
        .slice(0, 12)
        .map(({ id, kind, comps: { position } }) => ({
          id,
          kind,
          x: toDecimals(position?.x ?? 0, 2),
          z: toDecimals(position?.z ?? 0, 2),
        }));
      return { total: entities.size, byKind, sample };
    },
    serialize: () => ({
      v: 1,
      t: Math.round(performance.now()),
      entities: all().map(({ id, kind, comps: { position: at, velocity, health } }) => ({
        id,
        kind,
        pos: at ? { x: toDecimals(at.x, 3), y: toDecimals(at.y, 3), z: toDecimals(at.z, 3) } : null,
        vel: velocity ?? null,
        health: health ?? null,
      })),
    }),
    /** Only counts: the world is rebuilt from the adventure's save. */
    deserialize: (data: unknown) =>
      isRecord(data) && Array.isArray(data.entities) && data.entities.length,
    entities,
    get count(): number {
      return entities.size;
    },
    setSkinnedOutline(on: boolean): void {
      outlines.skinned = on;
    },
    setOutline(on: boolean): void {
      outlines.on = on;
    },
  };
}
