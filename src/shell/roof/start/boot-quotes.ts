/** One of them is read while the game starts. */
export const BOOT_QUOTES = [
  '“Give me a place to stand, and I shall move the earth.” — Archimedes',
  '“There is no royal road to geometry.” — Euclid',
  '“If I have seen further, it is by standing on the shoulders of giants.” — Isaac Newton',
  '“Mathematics is the queen of the sciences.” — Carl Friedrich Gauss',
  '“The Analytical Engine weaves algebraical patterns just as the Jacquard loom weaves flowers and leaves.” — Ada Lovelace',
  '“It is impossible to be a mathematician without being a poet in soul.” — Sofia Kovalevskaya',
  '“The essence of mathematics lies in its freedom.” — Georg Cantor',
  '“We must know. We will know.” — David Hilbert',
] as const;
