import { runScript } from '../shared/late-scripts';
import { publish } from '../shell/ground/publish';

async function loadHero(): Promise<void> {
  const { Avatar3D } = await import('../arcade/hero/avatar-3d');
  publish({ Avatar3D });
  if (Avatar3D.hostActive()) Avatar3D.mount();
}

/** The room opens only once its games and their sheet are there. Without games a cabinet leads into practice. */
async function loadArcade(): Promise<void> {
  const [{ Arcade }] = await Promise.all([
    import('../arcade/room/room'),
    import('../arcade/arcade.css'),
    runScript('js/arcade-games.js'),
  ]);
  publish({ Arcade });
}

loadHero().catch(error => console.warn('[Avatar3D] not loaded:', error));
loadArcade().catch(error => console.warn('[Arcade] not loaded:', error));
