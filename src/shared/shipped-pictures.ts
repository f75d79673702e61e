/** Written into the main view's scripts by the build: the pictures that it found under `public/img/`. */
declare const SHIPPED_PICTURES: string[] | undefined;

/** Spares the request for an optional picture that nobody has supplied. Unbuilt code has to ask. */
export const isShipped = (file: string): boolean =>
  typeof SHIPPED_PICTURES === 'undefined' || SHIPPED_PICTURES.includes(file);
