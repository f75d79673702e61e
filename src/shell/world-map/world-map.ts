/**
 * Any world id is accepted, known or not, without effect.
 */
export function renderWorldMap(): void {
  // stub
}
export function enterWorld(worldId: string): void {
  // stub
}
