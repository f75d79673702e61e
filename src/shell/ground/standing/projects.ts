/** Right answers that finish a project. */
export const PROJECT_ANSWERS = 25;

/** The buildings that the practice game raises one after the other. */
export const PROJECTS = [
  'Town Hall',
  'Grand Library',
  'Village Bakery',
  'Golden Palace',
  'Royal Observatory',
  'Community Park',
  'Lighthouse',
  'Grand Academy',
] as const;

/** After the last project the first one follows again. */
export const projectName = (index: number): string =>
  PROJECTS[index % PROJECTS.length] ?? PROJECTS[0];
