/** Pages of these hosts, and of their subdomains, may stand in frames: the shop's texts show videos and maps of them. */
export const frameHosts = ['youtube.com', 'youtube-nocookie.com', 'rutube.ru', 'vkvideo.ru', 'yandex.ru']
