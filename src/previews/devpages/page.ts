import { html } from 'lit-html';

/** Several addresses share one markup; this tells them apart, as in `bld_village`. */
export const pageName = (): string => location.pathname.replace(/^.*\/|\.html$/g, '');

export const part = (id: string) => document.getElementById(id) as HTMLElement;

export const messageOf = (reason: unknown): string =>
  (reason as Error | undefined)?.message || String(reason);

/** A row of buttons of which one is active. */
export const switchOf = <Name extends string>(
  names: Name[],
  active: Name,
  choose: (name: Name) => void,
) =>
  names.map(
    name => html`
      <button class=${name === active ? 'active' : ''} aria-pressed=${name === active}
        @click=${() => choose(name)}>${name}</button>`,
  );
