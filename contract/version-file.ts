/** `/version.json`: what the newest builds are, and how to check a downloaded live set. */
export interface VersionFile {
  /** Oldest installed build that may still run. */
  min_version: string;
  /** Newest installed build, and where to get it. */
  version: string;
  apk_url: string;
  /** Newest set of live files. */
  web_version: string;
  /** SHA-256 of the text of each live file, in hex: main script, city renderer, style sheet. */
  integrity?: { js: string; iso: string; css: string };
}
