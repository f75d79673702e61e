import { GAME_SERVER } from '../../../platform/build-settings';
import { findDataFolder } from '../../../platform/data-folder';
import { findHttp } from '../../../platform/http';
import { isPhoneApp } from '../../../platform/phone-plugin';
import { makeAssetCache } from './asset-cache';
import { browserStore } from './browser-store';
import { makePhoneStore } from './phone-store';

/** There from the first step of the start on. */
export let AssetCache: ReturnType<typeof makeAssetCache>;

export function startAssetCache(): void {
  const onServer = `${GAME_SERVER}/play/prototype_3d_empire/`;
  const ownFolder = /^https?:/.test(document.baseURI)
    ? new URL('.', document.baseURI).href
    : onServer;
  AssetCache = isPhoneApp()
    ? makeAssetCache(makePhoneStore(findDataFolder(), findHttp()), onServer)
    : makeAssetCache(browserStore, ownFolder);
}
