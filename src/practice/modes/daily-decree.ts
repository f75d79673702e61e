export function startRoyalDecree(): void {
  // stub
}
export function closeDecreeResult(): void {
  // stub
}
