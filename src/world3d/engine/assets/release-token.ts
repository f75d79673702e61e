/** Goes with every asset address, so that a new release never meets an old file in a cache. */
export const BUILD = 'flat_world_v46';

const ELSEWHERE = /^(\/|(data|blob|https?|file):)/i;
const ASSET = /^[^?]*\.(glb|gltf|webp|png|jpe?g|mp3|wav|ogg|json|hdr|ktx2?)(\?|$)/i;

export const isRelative = (address: string): boolean => !ELSEWHERE.test(address);

export function _bust(address: string): string {
  if (!isRelative(address) || !ASSET.test(address) || address.includes(`v=${BUILD}`))
    return address;
  return `${address}${address.includes('?') ? '&' : '?'}v=${BUILD}`;
}
