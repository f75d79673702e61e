import type { Adjustment } from '../../../contract/sync-messages';
import { isRecord, readRecord, writeStored } from '../../shared/stored';

const AGREED_COINS = 'zq_agreed_coins';

/** What this device last heard of the server's balance. A balance that differs was changed here and not sent yet. */
export interface AgreedCoins {
  money: number;
  /** The part of it that is a gift: taken here already, but told again until a save arrives. */
  gift: number;
  /** The operator's correction, taken and told again in the same way. */
  adjust?: Adjustment;
}

export function agreedCoins(cloudKey: string): AgreedCoins | undefined {
  const entry = readRecord(AGREED_COINS)?.[cloudKey];
  if (!isRecord(entry) || typeof entry.money !== 'number') return undefined;
  const { money, gift, adjust } = entry;
  return { money, gift: Number(gift) || 0, ...(isRecord(adjust) && { adjust }) };
}

/** By cloud key, since a parked game may have coins that are not sent either. */
export function agreeCoins(cloudKey: string, money: unknown, gift = 0, adjust?: Adjustment): void {
  const entry: AgreedCoins = { money: Number(money) || 0, gift, ...(adjust && { adjust }) };
  writeStored(AGREED_COINS, JSON.stringify({ ...readRecord(AGREED_COINS), [cloudKey]: entry }));
}
