import './styles/world.css';
import { forgetToasts } from './engine/messages';
import { ADV, chooseMode } from './engine/mode';
import { showNoWorld } from './engine/no-world';
import { onHidden, onShown, watchVisibility } from './engine/visibility';
import { startWorldAnew, tellFrame } from './page/host';
import { installIntro } from './page/intro-film';
import { installMentorPortrait } from './page/mentor-portrait';
import { installStudyButton } from './page/study-return';

/** After so long without the engine, its files are not on their way any more. */
const LONGEST_LOAD_MS = 30_000;

const isLoading = () => document.body.classList.contains('loading');

/** Where a style sheet has failed, nobody would find the way back. */
const hasStyles = () =>
  [...document.querySelectorAll<HTMLLinkElement>('link[rel="stylesheet"]')].every(
    ({ sheet }) => sheet,
  );

/** The page works by itself, so that Study leads back whatever becomes of the world. */
function startPage(): void {
  chooseMode(location.search, Boolean((window as { __ZQ_FORCE_ADV?: unknown }).__ZQ_FORCE_ADV));
  document.body.classList.toggle('village', !ADV);
  watchVisibility();
  onHidden(forgetToasts);
  installStudyButton();
  installIntro();
  installMentorPortrait();
  onShown(() => isLoading() && performance.now() > LONGEST_LOAD_MS && startWorldAnew());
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
  document.body.classList.remove('loading');
}

startPage();
loadWorld().catch(error => {
  console.error('[World]', error);
  showNoWorld('download');
});
