/** A message over everything else. Several lie on the same spot, the newest on top. */
export function showShareToast(text: string): void {
  const toast = document.createElement('div');
  toast.className = 'share-toast';
  toast.setAttribute('role', 'status');
  toast.textContent = text;
  document.body.append(toast);
  setTimeout(() => toast.classList.add('leaving'), 2500);
  setTimeout(() => toast.remove(), 3000);
}
