import { line, path, picture } from './svg';

/** The sign of knowledge: an open book, bold enough for 18 px. */
export const smallBook = () =>
  picture(
    48,
    48,
    path('M1 11h46v30q-14-3-19 2h-8q-5-5-19-2z', '#1c4a86'),
    path('M1 11h46v27q-14-3-19 2h-8q-5-5-19-2z', '#3377a8'),
    path('M24 11Q16 4 5 7v27q11-3 19 4z', '#fff6e3'),
    path('M24 11q8-7 19-4v27q-11-3-19 4z', '#f4e2b8'),
    line('M19 16.5q-5-3-10-2M19 22.5q-5-3-10-2M19 28.5q-5-3-10-2', '#b8733a', 2.2),
    path('M22 11h4v36l-2-2.5-2 2.5z', '#bf3329'),
    line('M29 16.5q5-3 10-2M29 22.5q5-3 10-2M29 28.5q5-3 10-2', '#b8733a', 2.2),
  );
