/**
 * npm run film [word]                 makes the films whose path holds the word, or all
 * npm run film intro -- --at 2,9.5    draws only these seconds, into .look/film.png
 * npm run film intro -- --sound       lays new music under the pictures that are there
 */
import { copyFile, mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { parseArgs } from 'node:util';
import sharp from 'sharp';
import { type Camera, openCamera } from './camera';
import { contactSheet } from './contact-sheet';
import { addSound, encodePictures } from './encode';
import { FILMS } from './films/all';
import { mouthsFor } from './lip-sync';
import { type Film, FRAMES_PER_SECOND, secondsOf, WORLD_FOLDER } from './script';
import { soundtrack } from './soundtrack';
import { VOICE_RATE, voiceTrack } from './voice-track';

/** Answers the path of the silent film. */
async function shoot(film: Film, voice: Float32Array, camera: Camera, folder: string) {
  const mouths = mouthsFor(voice, VOICE_RATE / FRAMES_PER_SECOND);
  for (let frame = 0; frame < secondsOf(film) * FRAMES_PER_SECOND; frame++) {
    await writeFile(join(folder, `${frame}.jpg`), await camera.take(film, frame, mouths));
  }
  const silent = join(folder, 'silent.mp4');
  await encodePictures(join(folder, '%d.jpg'), film, silent);
  if (film.still) {
    await sharp(join(folder, '0.jpg'))
      .webp({ quality: 78, effort: 6 })
      .toFile(join(WORLD_FOLDER, film.still));
  }
  return silent;
}

/** Without a camera the film keeps its pictures. */
async function makeFilm(film: Film, camera?: Camera): Promise<void> {
  const [file, folder] = [join(WORLD_FOLDER, film.file), await mkdtemp(join(tmpdir(), 'film-'))];
  try {
    await mkdir(dirname(file), { recursive: true });
    const voice = await voiceTrack(film, folder);
    let made = camera ? await shoot(film, voice, camera, folder) : file;
    if (film.speech) {
      const withSound = join(folder, 'film.mp4');
      await addSound(made, await soundtrack(film, voice, folder), withSound);
      made = withSound;
    }
    await copyFile(made, file);
    console.log(file);
  } finally {
    await rm(folder, { recursive: true });
  }
}

const {
  values,
  positionals: [word = ''],
} = parseArgs({
  options: { at: { type: 'string' }, sound: { type: 'boolean' } },
  allowPositionals: true,
});
const films = FILMS.filter(film => film.file.toLowerCase().includes(word.toLowerCase()));
if (!films.length) throw new Error(`No film's path holds "${word}"`);

const camera = values.sound ? undefined : await openCamera();
try {
  if (camera && values.at)
    console.log(await contactSheet(camera, films, values.at.split(',').map(Number)));
  else for (const film of films) await makeFilm(film, camera);
} finally {
  await camera?.close();
}
