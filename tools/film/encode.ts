import { run, words } from '../voice/run';
import { type Film, FRAMES_PER_SECOND } from './script';

const START = words('-v error -y');
/** With the index in front a film starts before it has loaded. */
const FINISH = words('-map_metadata -1 -fflags +bitexact -movflags +faststart');

/** Browsers guess the colours of an unmarked film, and not all guess alike. */
const COLOURS = words(
  '-vf scale=in_color_matrix=bt601:out_color_matrix=bt709:out_range=tv,format=yuv420p -colorspace bt709 -color_primaries bt709 -color_trc iec61966-2-1',
);

/** `frames` is a pattern such as `folder/%d.jpg`. */
export const encodePictures = (frames: string, film: Film, file: string) =>
  run('ffmpeg', [
    ...[...START, '-framerate', String(FRAMES_PER_SECOND), '-i', frames, ...COLOURS],
    ...words(
      `-c:v libx264 -preset slow -profile:v main -level 3.1 -refs 4 -crf ${film.coarseness}`,
    ),
    ...[...FINISH, file],
  ]);

export const addSound = (pictures: string, sound: string, file: string) =>
  run('ffmpeg', [
    ...[...START, '-i', pictures, '-i', sound],
    ...words('-map 0:v -map 1:a -c:v copy -c:a aac -b:a 80k'),
    ...[...FINISH, file],
  ]);
