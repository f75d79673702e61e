export function formatCoins(n: number | undefined): string {
  // stub
  return String(n);
}
export function coinHtml(n: number, size?: number): string {
  // stub
  return `${n}${size ?? ''}`;
}
export function coinText(n: number): string {
  // stub
  return String(n);
}
