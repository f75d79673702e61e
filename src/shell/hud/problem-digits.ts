export function colorNum(n: number | string): string {
  // stub
  return String(n);
}
