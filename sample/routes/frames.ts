/*
 * Serves a few small pages and one script from memory under /media/, each put together once when
 * the module loads. The video page and its surrounding page talk through postMessage: playing
 * sends state 1, pausing sends 2, and a message with func "playVideo" starts the video. The other
 * page is a list of links into the catalogue.
 */
import type { FastifyInstance } from 'fastify'

/**
 * The head parameter holds CSS rules, not tags. They come after the shared body rule in the same
 * style element, so a page can add to that rule or override it.
 */
const page = (title: string, head: string, body: string) =>
  `<!doctype html><html lang="ru"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>${title}</title>` +
  `<style>body{margin:0;font:16px/1.5 sans-serif;color:#222}${head}</style>${body}</html>`

/** Tells the page around it when the video plays, as the players of video services do. */
const player = `const video = document.querySelector('video')
const tell = state => parent.postMessage(JSON.stringify({ event: 'onStateChange', info: state }), '*')
video.addEventListener('play', () => tell(1))
video.addEventListener('pause', () => tell(2))
addEventListener('message', ({ data }) => {
  if (JSON.parse(data).func === 'playVideo') video.play().catch(() => {})
})`

const occasions = {
  'В офис': '/catalog/zhenskaya-odezhda/zhakety',
  'На праздник': '/catalog/zhenskaya-odezhda/platya/vechernie',
  'На выходные': '/catalog/muzhskaya-odezhda/rubashki',
  'На прогулку в холод': '/catalog/zhenskaya-odezhda/palto',
}
/**
 * The target "_top" opens the link in the whole window; without it the catalogue would load inside
 * the frame.
 */
const links = Object.entries(occasions).map(([name, path]) => `<a href="${path}" target="_top">${name}</a>`)

/**
 * By file name, the content type and the full text. In the video page the script tag has to follow
 * the video element, because the player looks the element up as soon as it runs.
 */
const files: Record<string, [type: string, content: string]> = {
  'company-video.html': [
    'text/html',
    page(
      'О компании',
      'video{display:block;width:100vw;height:100vh;background:#000}',
      '<video controls muted playsinline src="/media/video/720/dress-wrap-satin-plain-wine.webm"></video><script src="/media/company-video.js"></script>',
    ),
  ],
  'company-video.js': ['text/javascript', player],
  'akit.html': [
    'text/html',
    page(
      'Подбор образа',
      'body{padding:32px 24px;background:#f6f5f3}a{display:block;margin:12px 0;padding:20px;background:#fff;color:inherit;text-decoration:none}',
      `<h2>Куда собираетесь?</h2><p>Выберите повод, и мы покажем вещи, с которых стоит начать.</p>${links.join('')}`,
    ),
  ],
}

/** Stands in for services whose pages the shop shows in frames. */
export function addFrames(server: FastifyInstance) {
  for (const [name, [type, content]] of Object.entries(files)) {
    server.get(`/media/${name}`, (_, reply) => reply.type(`${type}; charset=utf-8`).send(content))
  }
}
