import { API_BASE, APP_SECRET } from '../../../platform/build-settings';
import { ZQHttp } from '../../../platform/http-bridge';
import { readRecord, readStored, writeStored } from '../../../shared/stored';
import { WEAKNESS_KEY } from '../../../shared/weakness-key';
import { guarded } from '../../engine/guarded';
import { findHost, type Host } from '../../page/host';
import { GUEST, makeWeaknessCloud } from './weakness-cloud';
import { logAttempt, takeFurther, type WeaknessMap, weakestPairOf } from './weakness-map';

const weaknesses: WeaknessMap = {};

const findHostMerge = () => findHost()?.__zqMergeState ?? (window as Host).__zqMergeState;

function store(): void {
  // Another tab may have logged attempts since this one read the map.
  takeFurther(weaknesses, readRecord(WEAKNESS_KEY));
  writeStored(WEAKNESS_KEY, JSON.stringify(weaknesses));
}

/** Which number pairs the player finds hard. */
export const SRS = {
  record(a: number, b: number, failed: boolean, seconds = 0) {
    const record = logAttempt(weaknesses, [a, b], failed, seconds);
    SRS.save();
    return record;
  },
  weakestPair: () => weakestPairOf(weaknesses),
  get cognitiveWeaknesses() {
    return weaknesses;
  },
  /** The main view saves the map with the player; without one, this view takes it to the cloud itself. */
  save(): void {
    store();
    const merge = findHostMerge();
    if (merge) guarded('[SRS] host', () => merge({ cognitiveWeaknesses: weaknesses }));
    else SRSCloud.push(weaknesses);
  },
  hydrate(incoming: unknown): void {
    if (takeFurther(weaknesses, incoming)) store();
  },
};

export const SRSCloud = makeWeaknessCloud(
  {
    load: key => ZQHttp.getJson(`${API_BASE}?${new URLSearchParams({ key, secret: APP_SECRET })}`),
    store: record => ZQHttp.postJson(API_BASE, { 'X-App-Secret': APP_SECRET }, record),
  },
  () => readStored('zq_user_key') || GUEST,
  SRS.hydrate,
);

export function startLearningModel(): void {
  takeFurther(weaknesses, readRecord(WEAKNESS_KEY));
  // The player has left in another tab. Whoever plays on here must not inherit the map.
  window.addEventListener('storage', ({ key, newValue }) => {
    if (newValue !== null || (key !== null && key !== WEAKNESS_KEY)) return;
    for (const pair of Object.keys(weaknesses)) delete weaknesses[pair];
  });
  if (!findHostMerge()) SRSCloud.pull();
}
