export function openClassJoin(): void {
  // stub
}
export function closeClassJoin(): void {
  // stub
}
