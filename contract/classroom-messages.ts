import type { Refused } from './sync-messages';

/** Snapshot of a student's progress for the teacher. */
export interface ClassStats {
  total_correct: number;
  weekly_points: number;
  /** 0 to 100; also 0 for a newcomer without answers. */
  accuracy_pct: number;
  current_streak: number;
  /** Practice mode id to percent. */
  mastery: Record<string, number>;
  improvement_score: number;
}

/** The own fields of each request; `action`, `user_key` and `secret` follow them. */
export interface ClassroomRequests {
  create_class: { name: string; grade_level: string };
  join_class: { code: string; display_name: string; grade_level: string };
  sync_class_stats: { stats: ClassStats };
  update_class: { class_uid: string; weekly_goal: number };
  class_dashboard: { class_uid: string };
  class_roster: { class_uid: string };
}
export type ClassroomAction = keyof ClassroomRequests;

export interface ClassDashboard {
  totalStudents: number;
  activeThisWeek: number;
  problemsSolved: number;
  /** Percent. */
  averageAccuracy: number;
  /** Practice mode id. */
  hardestTopic?: string;
  mostImproved: { name: string; score: number }[];
  needsHelp: { name: string; reason: 'inactive' | 'low_accuracy' }[];
}

export interface RosterRow {
  safeDisplayName: string;
  status: 'active' | 'pending';
  totalCorrect: number;
  accuracy: number;
  streak: number;
  flag: 'needs_help' | 'inactive' | 'active';
  weeklyPoints: number;
}

/** Right after a sign-in, any answer can bring a `session` as those about saves do. */
export interface ClassroomAnswers {
  /** This `classUid` opens the class to its teacher. */
  create_class: { ok: true; class: { classUid: string; joinCode: string } } | Refused;
  /** This `classUid` names the class and opens nothing. */
  join_class:
    | { ok: true; status: 'active' | 'pending'; class: { classUid: string; name: string } }
    | Refused;
  sync_class_stats: { ok: true } | Refused;
  update_class: { ok: true } | Refused;
  /** Without students there is no dashboard. */
  class_dashboard: { ok: true; dashboard?: ClassDashboard } | Refused;
  class_roster: { ok: true; roster: RosterRow[] } | Refused;
}
