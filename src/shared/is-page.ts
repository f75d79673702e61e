/** No file of ours is a page: it is a stranger's, as of a Wi-Fi that asks for a login, or a proxy's excuse. */
export const isPage = (contentType: string | null | undefined): boolean =>
  /html/i.test(contentType ?? '');
