/** What this view uses of the main view that shows it in a frame. */
export interface Host {
  document: Document;
  ruvNav?: (tab: string) => void;
  __zqMergeState?: (partial: object) => void;
  /** True from the tap on the Empire tab until the main view has taken the coins back. */
  _e3dActive?: boolean;
}

/** The main view around this one; none when the view stands alone or in a stranger's page. */
export function findHost(): Host | undefined {
  try {
    const host = window.parent as unknown as Host;
    return window.parent !== window && host.document ? host : undefined;
  } catch {
    // A page of another origin does not let us look.
    return undefined;
  }
}

/** The main view only hides our frame, it never unloads it and tells us nothing. */
export const hostShowsUs = (): boolean => findHost()?._e3dActive !== false;

/** Whether the player can see the world: neither the main view nor another tab lies over it. */
export const isShown = (): boolean => hostShowsUs() && !document.hidden;

/** Calls back whenever the world goes out of sight or comes back, however briefly. */
export function onShownChange(listener: (shown: boolean) => void): void {
  let shown = isShown();
  const look = () => {
    if (shown === isShown()) return;
    shown = !shown;
    listener(shown);
  };
  document.addEventListener('visibilitychange', look);
  // A hidden frame gets no frames and so no resize notices; a change of the layer around it is always told.
  const layer = findHost()?.document.getElementById('empire3d-overlay');
  if (layer) new MutationObserver(look).observe(layer, { attributes: true });
}
