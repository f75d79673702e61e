/** Where the recorded narration of a lesson step lies; the mentors' own voices have folders, the plain set has none. */
export const lessonClip = (voice: 'male' | 'female' | 'plain', mode: string, step: number) =>
  `audio/tut/${voice === 'plain' ? '' : `${voice}/`}${mode}_${step}.mp3`;
