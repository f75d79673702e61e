export function spawnParticles(x: number, y: number, color: string, count: number): void {
  // stub
}
export function centerParticles(color?: string, count?: number): void {
  // stub
}
export function spawnWelcomeParticles(): void {
  // stub
}
export function screenShake(): void {
  // stub
}
export function flashScreen(): void {
  // stub
}
export function spawnGoldFly(gain: number): void {
  // stub
}
