/** What this page uses of the game that shows it in a frame. */
interface Host {
  document: Document;
  ruvNav?: (tab: string) => void;
}

const host = window.parent === window ? null : (window.parent as unknown as Host);

/** Hands the view back to the game, or opens the game when this page stands alone. */
function study(): void {
  if (!host) {
    location.href = '../index.html';
    return;
  }
  const overlay = host.document.getElementById('empire3d-overlay');
  if (overlay) overlay.style.display = 'none';
  host.ruvNav?.('study');
}

document.getElementById('btn-study')?.addEventListener('click', study);
