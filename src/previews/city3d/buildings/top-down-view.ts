import type { Stage } from '../scene/stage';

/** Looks straight down on the city, where one finger is free for the ghost. Answers the way back. */
export function _enterTopDownView({ cam, controls }: Stage): () => void {
  const { minPolarAngle, maxPolarAngle, minZoom, maxZoom, touches } = controls;
  const saved = { position: cam.position.clone(), target: controls.target.clone(), zoom: cam.zoom };

  /** A swing that has not yet died away must not carry over into the other view. */
  function settle(): void {
    controls.enableDamping = false;
    controls.update();
    controls.enableDamping = true;
  }
  function take(zoom: number): void {
    cam.zoom = zoom;
    cam.updateProjectionMatrix();
    controls.update();
  }

  settle();
  Object.assign(controls, {
    minPolarAngle: 0,
    maxPolarAngle: 0.001,
    minZoom: 0.12,
    maxZoom: 3,
    touches: { ...touches, ONE: null },
  });
  controls.target.set(0, 0, 0);
  // A hair off the upright, so that the view still has an up.
  cam.position.set(0.001, 200, 0.001);
  take(0.45);

  return function _restoreIsoView() {
    settle();
    Object.assign(controls, { minPolarAngle, maxPolarAngle, minZoom, maxZoom, touches });
    controls.target.copy(saved.target);
    cam.position.copy(saved.position);
    take(saved.zoom);
  };
}
