interface PhoneBridge {
  isNativePlatform?(): boolean;
  Plugins?: Record<string, unknown>;
}

const bridge = () => (globalThis as { Capacitor?: PhoneBridge }).Capacitor;

/** True inside the installed phone app, false in a browser. */
export const isPhoneApp = (): boolean => bridge()?.isNativePlatform?.() === true;

/**
 * A service of the phone, or nothing in a browser. Look it up at each use: the
 * bridge can come later than this script, and a build may lack the service.
 */
export const phonePlugin = <Plugin>(name: string): Partial<Plugin> | undefined =>
  bridge()?.Plugins?.[name] as Partial<Plugin> | undefined;
