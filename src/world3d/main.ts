/*
 * Starts the page in two stages: first the controls round the world, then the world itself from
 * code imported on demand. The mode is chosen before all else, because both the body's `village`
 * class and the choice of game depend on it. A failure in the second stage shows a notice, with
 * the page's own buttons already installed.
 */
import './styles/world.css';
import { mendPictures } from '../shared/broken-pictures';
import { focusNothingClicked } from '../shared/click-focus';
import { restFiles, resumeFiles } from '../shared/file-line';
import { pressOnce } from '../shared/tap-shield';
import { forgetToasts } from './engine/messages';
import { ADV, chooseMode } from './engine/mode';
import { showNoWorld } from './engine/no-world';
import { onHidden, onShown, watchVisibility } from './engine/visibility';
import { tellFrame } from './page/host';
import { installIntro } from './page/intro-film';
import { installMentorPortrait } from './page/mentor-portrait';
import { installStudyButton } from './page/study-return';

/** Without one of its two style sheets, which set a value each, nobody would find the way back. */
const hasStyles = () =>
  ['--page', '--label'].every(name => getComputedStyle(document.body).getPropertyValue(name));

/** The page works by itself, so that Study leads back whatever becomes of the world. */
function startPage(): void {
  chooseMode(location.search, Boolean((window as { __ZQ_FORCE_ADV?: unknown }).__ZQ_FORCE_ADV));
  document.body.classList.toggle('village', !ADV);
  watchVisibility();
  // Added after `watchVisibility` has taken its first look, so a page that starts hidden does not
  // run these until it is next hidden.
  onHidden(forgetToasts);
  onHidden(restFiles);
  onShown(resumeFiles);
  mendPictures();
  pressOnce();
  focusNothingClicked(document.body);
  installStudyButton();
  installIntro();
  installMentorPortrait();
  if (hasStyles()) tellFrame('worldstart');
}

const loadAdventure = async () => (await import('./adventure/start-adventure')).startAdventure;
const loadVillage = async () => (await import('./village/start-village')).startVillage;

async function loadWorld(): Promise<void> {
  const [{ startWorld }, { startServices }, startGame] = await Promise.all([
    import('./engine/start-world'),
    import('./adventure/start-services'),
    ADV ? loadAdventure() : loadVillage(),
  ]);
  startWorld(() => {
    startServices();
    startGame();
  });
  // Also reached when `startWorld` gives up for want of a canvas or renderer, since it then
  // returns instead of throwing.
  document.body.classList.remove('loading');
}

startPage();
loadWorld().catch(error => {
  console.error('[World]', error);
  showNoWorld('download');
});
