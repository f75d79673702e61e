import { readStored, writeStored } from '../../../shared/stored';
import type { City } from '../city';
import {
  CITY_KEY,
  cityText,
  loadEmpire,
  loadVillagersFromSave,
  VILLAGERS_KEY,
  villagersText,
} from './records';

export interface Keeper {
  /** Fills the city from the store. Answers whether it had buildings. */
  restore(): boolean;
  /** Writes the city and its villagers together, so that a price and what it bought never part. */
  saveEmpire(): void;
}

const storedNow = () => `${readStored(CITY_KEY)}${readStored(VILLAGERS_KEY)}`;

/** The only writer of the city's two records. */
export function keepCity(city: City): Keeper {
  /** The two records as this page last read or wrote them; undefined until the restore has run. */
  let known: string | undefined;

  /** What was last saved, without its time. */
  let saved = '';
  let isLeaving = false;

  const isOvertaken = () => known !== undefined && storedNow() !== known;

  /** Another tab has played on: this one takes up its city as soon as the player is here. */
  function catchUp(): void {
    if (!isLeaving && !document.hidden && document.hasFocus() && isOvertaken()) location.reload();
  }

  function saveEmpire(): void {
    catchUp();
    if (known === undefined || isOvertaken()) return;
    // A tab that is closed in the background has no news, and must not overtake the one in play.
    const state = cityText(city, 0) + villagersText(city);
    if (state === saved) return;
    if (!writeStored(CITY_KEY, cityText(city, Date.now()))) return;
    writeStored(VILLAGERS_KEY, villagersText(city));
    [known, saved] = [storedNow(), state];
  }

  addEventListener('pagehide', () => {
    isLeaving = true;
    saveEmpire();
  });
  addEventListener('pageshow', () => (isLeaving = false));
  addEventListener('focus', catchUp);
  addEventListener('storage', catchUp);
  document.addEventListener('visibilitychange', () => (document.hidden ? saveEmpire() : catchUp()));

  return {
    saveEmpire,
    restore() {
      known = storedNow();
      const hadBuildings = loadEmpire(city, readStored(CITY_KEY));
      loadVillagersFromSave(city, readStored(VILLAGERS_KEY), Math.random);
      return hadBuildings;
    },
  };
}
