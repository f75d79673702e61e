import { phonePlugin, webViewAddress } from './phone-plugin';

const directory = 'DATA';

interface Place {
  path: string;
  directory: typeof directory;
}

export interface FilePlugin {
  stat(file: Place): Promise<{ uri: string }>;
  mkdir(folder: Place & { recursive: boolean }): Promise<unknown>;
  writeFile(file: Place & { data: string }): Promise<unknown>;
  rename(move: { from: string; to: string; directory: typeof directory }): Promise<unknown>;
  rmdir(folder: Place & { recursive: boolean }): Promise<unknown>;
}

export type DataFolder = ReturnType<typeof findDataFolder>;

/** The app's own files, which the system never evicts. Without the plugin every step fails. */
export function findDataFolder(plugin = phonePlugin<FilePlugin>('Filesystem')) {
  const files = plugin as FilePlugin;
  return {
    /** Fails when there is no such file. */
    addressOf: async (path: string) => webViewAddress((await files.stat({ path, directory })).uri),
    async write(path: string, base64: string): Promise<void> {
      const folder = path.slice(0, path.lastIndexOf('/'));
      // It fails when the folder is there already.
      await files.mkdir({ path: folder, directory, recursive: true }).catch(() => {});
      // A file cut short by a closed app must never lie under its real name.
      const unfinished = `${path}.part`;
      await files.writeFile({ path: unfinished, directory, data: base64 });
      await files.rename({ from: unfinished, to: path, directory });
    },
    remove: async (path: string) => files.rmdir({ path, directory, recursive: true }),
  };
}
