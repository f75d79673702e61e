interface PhoneBridge {
  isNativePlatform?(): boolean;
  convertFileSrc?(uri: string): string;
  Plugins?: Record<string, unknown>;
}

interface PhoneWindow {
  Capacitor?: PhoneBridge;
  frameElement?: { ownerDocument: { defaultView: PhoneWindow | null } } | null;
}

/** A view in a frame of the app has no bridge of its own and uses that of the page around it. */
function bridge(): PhoneBridge | undefined {
  const own = globalThis as PhoneWindow;
  return own.Capacitor ?? own.frameElement?.ownerDocument.defaultView?.Capacitor;
}

/** True inside the installed phone app, false in a browser. */
export const isPhoneApp = (): boolean => bridge()?.isNativePlatform?.() === true;

/**
 * A service of the phone, or nothing in a browser. Look it up at each use: the
 * bridge can come later than this script, and a build may lack the service.
 */
export const phonePlugin = <Plugin>(name: string): Partial<Plugin> | undefined =>
  bridge()?.Plugins?.[name] as Partial<Plugin> | undefined;

/** The address under which a page can load a file of the phone. */
export const webViewAddress = (uri: string): string => bridge()?.convertFileSrc?.(uri) ?? uri;
