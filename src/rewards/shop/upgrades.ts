export function getUpgradeLevel(id: string): number {
  // stub
  return id.length;
}
