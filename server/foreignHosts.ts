/**
 * Hosts that pages may use besides the shop's own. A service that needs one (maps, push, a tracker) adds it here;
 * browsers refuse every other.
 */
export const foreignHosts = {
  scripts: [] as string[],
  /** Pictures and videos. */
  media: [] as string[],
  connections: [] as string[],
  /** Players and maps inside the shop's own content. */
  frames: ['youtube.com', 'youtube-nocookie.com', 'rutube.ru', 'vkvideo.ru', 'yandex.ru'].flatMap(host => [
    `https://${host}`,
    `https://*.${host}`,
  ]),
}
