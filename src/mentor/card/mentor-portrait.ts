import { html } from 'lit-html';
import type { MentorRecord } from './mentor-table';

const show = ({ target, type }: Event) => {
  (target as HTMLElement).style.visibility = type === 'load' ? '' : 'hidden';
};

/** A portrait whose picture is missing leaves its place empty. */
export const mentorPortrait = ({ id, portraitScale = 1 }: MentorRecord, happy = false) => html`
  <img src="img/mentors/mentor_${id}${happy ? '_happy' : ''}.png" alt="" draggable="false"
    style="scale:${portraitScale}" @error=${show} @load=${show}>`;
