/*
 * Turns a building's meta and the city's workers into lines of text: rates, workers, one partner,
 * one aura, then perks. The order matters, because a caller with few slots takes from the front.
 */
import type { BuildingMeta, City } from '../city';
import { bonusOf, rateOf, workerBoost, worksAt } from '../economy/production';
import { oneDecimal, percent, YIELD_ICONS, YIELD_TYPES, type YieldType } from '../economy/yields';

/** What there is to say of a building's work, the most important first. */
export function panelLines(city: City, meta: BuildingMeta): string[] {
  if (!meta.yields) return [...meta.perks];
  const boost = workerBoost(city, meta);
  // A type whose base rate is zero or missing gets no line, even when it has a bonus.
  const lines = YIELD_TYPES.filter(type => meta.yields?.[type]).map(type =>
    rateLine(meta, type, boost),
  );

  const workers = city._villagers.filter(villager => worksAt(villager, meta)).length;
  if (workers > 0) {
    lines.push(`👥 ${workers} worker${workers > 1 ? 's' : ''} assigned (+${percent(boost)})`);
  }
  // Only the first partner is named, though the rates above count them all.
  const pair = meta._adjacencyReasons?.[0];
  if (pair) lines.push(`⚡ +${percent(pair.bonus)} ${pair.yield} from ${pair.partner}`);
  const aura = meta._auraReasons?.[0];
  if (aura) lines.push(`✨ +${percent(aura.multiplier)} all yields (${aura.source} aura)`);
  return [...lines, ...meta.perks];
}

function rateLine(meta: BuildingMeta, type: YieldType, boost: number): string {
  const rate = `+${oneDecimal(rateOf(meta, type, boost))} ${YIELD_ICONS[type]}/s`;
  const bonus = bonusOf(meta, type, boost);
  if (bonus === 0) return rate;
  return `${rate}  (base ${oneDecimal(meta.yields?.[type] ?? 0)} +${percent(bonus)})`;
}
