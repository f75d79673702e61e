/*
 * Picks the show that belongs to the page's name, opens its lit stage and loads the show's models
 * into it side by side. Each model appears as soon as it has arrived, and a failed load adds a
 * line to the error box without holding up the others.
 */
import { makeModelLoader } from '../../../shared-3d/downloads';
import { messageOf, pageName, part } from '../page';
import { type Exhibit, SHOWS } from './shows';
import { makeMatte, openStage, standOnPlace } from './stage';

const addErrorLine = (line: string) => part('err').append(`${line}\n`);
addEventListener('error', event => addErrorLine(`ERR: ${event.message}`));

const show = SHOWS[pageName()];
document.title = show.browserTitle;
part('title').textContent = show.heading;
part('legend').textContent = show.legend ?? '';

const scene = openStage(part('stage'), show);
const loader = makeModelLoader();
let loaded = 0;

async function exhibit(wanted: Exhibit): Promise<void> {
  const { scene: model } = await loader.loadAsync(wanted.address);
  standOnPlace(model, wanted);
  if (show.matte) makeMatte(model);
  scene.add(model);
  // Counts arrivals, since the loads may finish in any order.
  if (show.counted) part('count').textContent = `${++loaded} / ${show.exhibits.length} loaded`;
}

for (const wanted of show.exhibits) {
  exhibit(wanted).catch(error => addErrorLine(`${wanted.failure}: ${messageOf(error)}`));
}
