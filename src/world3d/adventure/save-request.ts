let writeSave = (): void => {};

/** Stores the adventure. Until the stored one has been read back, this does nothing. */
export const saveAdv = (): void => writeSave();

/** The save reads from every part of the adventure, so the parts reach it through here. */
export function allowSaving(writer: () => void): void {
  writeSave = writer;
}
