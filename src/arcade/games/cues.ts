import { view } from '../../shell/ground/view';

export const GOLD = '#ffd45a';
export const FIRE = '#ff7a3a';

/** The red of a flash over the game. */
export const alarm = (strength: number): string => `rgba(255,70,70,${strength})`;

const CUES = {
  correct: [() => view.SoundEngine?.correct(), () => view.Haptic?.light()],
  wrong: [() => view.SoundEngine?.wrong(), () => view.Haptic?.wrong()],
  win: [() => view.SoundEngine?.fanfare(), () => view.Haptic?.victory()],
};

/** A sound and a pulse. */
export function sfx(cue: keyof typeof CUES): void {
  for (const half of CUES[cue]) {
    try {
      half();
    } catch {
      // The game goes on in silence.
    }
  }
}

/** Particles from the middle of an element, and perhaps a word that rises from `liftPx` above it. */
export function burstAt(
  element: Element,
  colour: string,
  count: number,
  word?: { text: string; liftPx: number },
): void {
  const effects = view.ArcadeFX;
  if (!effects) return;
  const { x, y } = effects.centerOf(element);
  effects.burst(x, y, colour, count);
  if (word) effects.pop(x, y - word.liftPx, word.text, GOLD);
}

/** Marks an answer as wrong; on a second tap it nudges again. */
export function nudge(answer: HTMLElement): void {
  answer.classList.remove('wrong');
  void answer.offsetWidth;
  answer.classList.add('wrong');
}
