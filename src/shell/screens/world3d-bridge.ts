/**
 * Answers false each time, and toggling leaves the button unchanged.
 */
export function openEmpire3D(): boolean {
  // stub
  return false;
}
export function toggle3DEmpire(button: HTMLElement): void {
  // stub
}
