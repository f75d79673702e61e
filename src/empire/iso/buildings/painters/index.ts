import { academy } from './academy';
import { bakery } from './bakery';
import { builderHut } from './builder-hut';
import { cottage } from './cottage';
import { fishingDock } from './fishing-dock';
import { fountain } from './fountain';
import { garden } from './garden';
import { goldMine } from './gold-mine';
import { goldStorage } from './gold-storage';
import { greenhouse } from './greenhouse';
import { lighthouse } from './lighthouse';
import { market } from './market';
import { mill } from './mill';
import { observatory } from './observatory';
import type { BuildingPainter } from './painter';
import { palace } from './palace';
import { park } from './park';
import { royalLibrary } from './royal-library';
import { school } from './school';
import { townHall } from './town-hall';
import { workshop } from './workshop';

/** By the ids of the saves, which are older than most of these buildings. */
export const PAINTERS: Record<string, BuildingPainter> = {
  townhall: townHall,
  farm: mill,
  market,
  library: school,
  barracks: bakery,
  castle: workshop,
  cathedral: royalLibrary,
  basilica: park,
  army: observatory,
  throne: palace,
  archer_tower: lighthouse,
  mine: goldMine,
  cottage,
  garden,
  fountain,
  greenhouse,
  builder_hut: builderHut,
  gold_storage: goldStorage,
  kp_lab: academy,
  fishing_dock: fishingDock,
};
