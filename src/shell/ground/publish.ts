/**
 * Puts every exported name of a list on the window, where the other scripts and
 * the page's buttons find it. The lists are files of re-exports, so the compiler
 * refuses a name that stands in one twice.
 */
export function publish(names: object): void {
  Object.assign(globalThis, names);
}

/** Publishes variables that change: outsiders always read and write the current value. */
export function publishVariables(variables: object): void {
  for (const name of Object.keys(variables)) {
    Object.defineProperty(globalThis, name, {
      configurable: true,
      get: () => (variables as Record<string, unknown>)[name],
      set: (value: unknown) => {
        (variables as Record<string, unknown>)[name] = value;
      },
    });
  }
}
