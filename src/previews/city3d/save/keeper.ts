import { keepRecords } from '../../../shared/keep-records';
import { readStored } from '../../../shared/stored';
import type { City } from '../city';
import {
  CITY_KEY,
  cityText,
  loadEmpire,
  loadVillagersFromSave,
  VILLAGERS_KEY,
  villagersText,
} from './records';

/** The only writer of the city and its villagers, so that a price and what it bought never part. */
export function keepCity(city: City, earnUntilNow: () => void) {
  const records = keepRecords({
    [CITY_KEY](now) {
      earnUntilNow();
      return cityText(city, now);
    },
    [VILLAGERS_KEY]: () => villagersText(city),
  });
  return {
    saveEmpire: records.save,
    /** Fills the city from the store. Answers whether it had buildings. */
    restore(): boolean {
      records.begin();
      const hadBuildings = loadEmpire(city, readStored(CITY_KEY));
      loadVillagersFromSave(city, readStored(VILLAGERS_KEY), Math.random);
      return hadBuildings;
    },
  };
}
