import { $ } from '../../shared/element';
import { state } from '../../shell/ground/state/player-state';
import { isAdmin } from '../admin/admin-console';

/** Of the world map's doors to a class, the player sees the one that is theirs. */
export function updateClassButtons(): void {
  const teacher = $('teacher-btn-wm');
  const student = $('class-btn-wm');
  const join = $('join-class-btn-wm');
  if (!teacher || !student || !join) return;
  const isInClass = !!state.classCode && state.classStatus !== 'unknown';
  teacher.hidden = !state.isTeacher;
  student.hidden = state.isTeacher || !isInClass;
  join.hidden = state.isTeacher || isInClass;
  const admin = $('admin-btn-wm');
  if (admin) admin.hidden = !isAdmin();
}
