/** `/version.json`: what the newest builds are, and how to check a downloaded live set. */
export interface VersionFile {
  /** Oldest installed build that may still run. */
  min_version: string;
  /** Newest installed build, and where to get it. */
  version: string;
  apk_url: string;
  /** Newest set of live files. */
  web_version: string;
  /** When that set was built, in ms; a page that was built later leaves it alone. */
  web_built_at?: number;
  /** SHA-256 of the text of each live file, in hex: main script, city renderer, style sheet. */
  integrity?: { js: string; iso: string; css: string };
}
