import type { WorkedOp, WorkedStep } from './worked-steps';

const SIGNS: Record<WorkedOp, string> = { '+': '+', '-': '−', '*': '×', '/': '÷' };

const element = (className: string, text: string | number = '', tag = 'span'): HTMLElement => {
  const made = document.createElement(tag);
  made.className = className;
  made.textContent = String(text);
  return made;
};

const expression = (left: number, op: WorkedOp, right: number): (HTMLElement | string)[] => [
  element('eqe-n', left),
  ' ',
  element('eqe-o', SIGNS[op]),
  ' ',
  element('eqe-n', right),
  ' ',
  element('eqe-o', '='),
  ' ',
];

/** The drawn side of a worked solution: problem, steps, choices, answer and caption, from top to bottom. */
export function makeBoard(container: HTMLElement, a: number, op: WorkedOp, b: number) {
  const head = element('eqe-head', '', 'p');
  const steps = element('eqe-steps', '', 'div');
  const chips = element('eqe-chips', '', 'div');
  const answerLine = element('eqe-answer', '', 'p');
  const captionLine = element('eqe-caption', '', 'p');
  const question = element('eqe-q', '?');
  /** Where the result of the newest step belongs. */
  let result = element('eqe-r');

  head.append(...expression(a, op, b), question);
  captionLine.setAttribute('role', 'status');
  container.classList.add('eqe');
  container.replaceChildren(head, steps, chips, answerLine, captionLine);

  const intoView = () => steps.lastElementChild?.scrollIntoView?.({ block: 'nearest' });

  return {
    /** Adds a line whose result stays hidden until `popResult`. */
    addStep(step: WorkedStep): void {
      const line = element('eqe-step', '', 'p');
      result = element('eqe-r', step.result);
      line.append(...expression(step.left, step.op, step.right), result);
      steps.append(line);
      intoView();
    },
    /** Adds a line that asks for its result. */
    addQuestion(step: WorkedStep): void {
      this.addStep(step);
      result.className = 'eqe-blank';
      result.textContent = '?';
    },
    popResult(value: number): void {
      result.className = 'eqe-r eqe-pop';
      result.textContent = String(value);
    },
    /** Only the first tap counts; the right chip is marked either way. */
    offerChips(values: number[], right: number, onChoice: (isRight: boolean) => void): void {
      const buttons = values.map(value => {
        const button = element('eqe-chip tile ivory', value, 'button') as HTMLButtonElement;
        button.type = 'button';
        button.onclick = () => {
          for (const other of buttons) {
            other.disabled = true;
            if (other.textContent === String(right)) other.classList.add('eqe-chip-correct');
          }
          if (value !== right) button.classList.add('eqe-chip-wrong');
          onChoice(value === right);
        };
        return button;
      });
      chips.replaceChildren(...buttons);
      chips.scrollIntoView?.({ block: 'nearest' });
    },
    showAnswer(value: string): void {
      question.textContent = value;
      question.classList.add('eqe-pop');
      answerLine.textContent = `= ${value}`;
      answerLine.classList.add('eqe-answer-in');
      answerLine.scrollIntoView?.({ block: 'nearest' });
    },
    /** A new element each time, so that every caption fades in. */
    caption(text: string): void {
      captionLine.replaceChildren(element('eqe-cap-in', text));
    },
  };
}
