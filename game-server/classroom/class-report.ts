/*
 * Turns the stored students of a class into what the teacher sees: a roster row for one student,
 * and a dashboard for the whole class. Both get the time as now, and both take the flag from
 * flagOf and the week's points from pointsThisWeek, so that roster and dashboard agree about a
 * student.
 */
import type { ClassDashboard, RosterRow } from '../../contract/classroom-messages';
import { weekBeganAt } from '../saves/current-week';

const ABSENT_AFTER_MS = 7 * 86_400_000;
const LOW_ACCURACY = 60;

export interface Student {
  name: string;
  totalCorrect: number;
  weeklyPoints: number;
  /** Percent. */
  accuracy: number;
  streak: number;
  improvement: number;
  /** Practice mode id to percent; empty until the first answers. */
  mastery: Record<string, number>;
  /**
   * Stands in for the time of the last statistics while there are none, so a newcomer has seven
   * days before counting as inactive.
   */
  joinedAt: number;
  /** Time of the last statistics, or null. */
  statsAt: number | null;
}

export function rosterRow(student: Student, now: number): RosterRow {
  return {
    safeDisplayName: student.name,
    status: 'active',
    totalCorrect: student.totalCorrect,
    accuracy: student.accuracy,
    streak: student.streak,
    flag: flagOf(student, now),
    weeklyPoints: pointsThisWeek(student, now),
  };
}

export function classDashboard(students: Student[], now: number): ClassDashboard {
  // Newcomers would pull the average down: 80, 60 and a newcomer's 0 give 70 here, not 47.
  const withResults = students.filter(hasResults);
  const flagged = students.map(student => ({ ...student, flag: flagOf(student, now) }));
  const hardestTopic = hardestOf(withResults);
  return {
    totalStudents: students.length,
    activeThisWeek: flagged.filter(({ flag }) => flag !== 'inactive').length,
    problemsSolved: students.reduce((sum, student) => sum + student.totalCorrect, 0),
    averageAccuracy: Math.round(mean(withResults.map(student => student.accuracy))),
    ...(hardestTopic && { hardestTopic }),
    mostImproved: students
      .filter(student => student.improvement > 0 && pointsThisWeek(student, now) > 0)
      .sort((a, b) => b.improvement - a.improvement)
      .map(({ name, improvement }) => ({ name, score: improvement })),
    needsHelp: flagged
      .filter(({ flag }) => flag !== 'active')
      .map(({ name, flag }) => ({ name, reason: flag === 'inactive' ? flag : 'low_accuracy' })),
  };
}

function flagOf(student: Student, now: number): RosterRow['flag'] {
  // Absence goes before accuracy, so a student away for eight days at 40 percent is inactive, not
  // needs_help. Exactly seven days is not yet absent.
  if (now - (student.statsAt ?? student.joinedAt) > ABSENT_AFTER_MS) return 'inactive';
  return hasResults(student) && student.accuracy < LOW_ACCURACY ? 'needs_help' : 'active';
}

// A newcomer sends an accuracy of 0 as well, but has no mastery yet.
const hasResults = (student: Student) => Object.keys(student.mastery).length > 0;

/**
 * The stored points stay until the next statistics arrive, so those sent before this week began
 * count as 0.
 */
const pointsThisWeek = (student: Student, now: number) =>
  (student.statsAt ?? 0) >= weekBeganAt(now) ? student.weeklyPoints : 0;

/**
 * Finds the topic with the lowest mean over the students who have it: 40 and 80 make 60, so a
 * topic with a single 50 is harder. Without results it gives undefined, and the dashboard leaves
 * the field out.
 */
function hardestOf(students: Student[]): string | undefined {
  const percents = new Map<string, number[]>();
  for (const { mastery } of students) {
    for (const [topic, percent] of Object.entries(mastery)) {
      const known = percents.get(topic);
      if (known) known.push(percent);
      else percents.set(topic, [percent]);
    }
  }
  const means = [...percents].map(([topic, values]) => ({ topic, mean: mean(values) }));
  return means.sort((a, b) => a.mean - b.mean)[0]?.topic;
}

/**
 * An empty list gives 0, as dividing by its length would give NaN.
 */
const mean = (values: number[]) =>
  values.length === 0 ? 0 : values.reduce((sum, value) => sum + value, 0) / values.length;
