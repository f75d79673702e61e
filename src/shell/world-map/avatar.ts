/**
 * Describes the stages of an avatar. The current stage is fixed at 'peasant' with none after it,
 * so its picture resolves to img/avatar_peasant.png, and the label is read from `label`, not from
 * `labelF`.
 */
export interface AvatarStage {
  id: string;
  min: number;
  label: string;
  labelF: string;
  cls?: string;
}

export function getAvatarStage(): AvatarStage {
  // stub
  return { id: 'peasant', min: 0, label: 'PEASANT', labelF: 'PEASANT' };
}
export function getNextAvatarStage(): AvatarStage | undefined {
  // stub
  return undefined;
}
export function getAvatarLabel(stage: AvatarStage): string {
  // stub
  return stage.label;
}
export function getAvatarSrc(stage: AvatarStage): string {
  // stub
  return `img/avatar_${stage.id}.png`;
}
export function renderAvatar(): void {
  // stub
}
export function avatarAnimate(cls: 'celebrate' | 'shake' | 'levelup'): void {
  // stub
}
