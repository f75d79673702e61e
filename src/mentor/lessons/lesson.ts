export interface LessonStep {
  type: 'intro' | 'concept' | 'example';
  /** Text of the badge above an example. */
  label?: string;
  /** Builds the picture's markup, afresh for each showing so that its parts appear one by one again. */
  visual: () => string;
  /** Sets the picture in motion once it is on the page. */
  initFn?: (picture: HTMLElement) => void;
  text: string;
  /** What the narrator says. The recorded clips are made from it: run `npm run voice` after a change. */
  speech: string;
  tip: string;
}

export interface Lesson {
  title: string;
  icon: string;
  color: string;
  howTo: readonly string[];
  steps: readonly LessonStep[];
}
