import type { FastifyInstance } from 'fastify'

/** Stands in for the service's own script: draws what one of four payments would be. */
const script = `window.MiniWidgetPodeli = {
  init({ total, selectorToInject, minLimit, maxLimit }) {
    if (total < minLimit || total > maxLimit) return
    const text = '4 платежа по ' + Math.ceil(total / 4).toLocaleString('ru-RU') + ' ₽'
    for (const place of document.querySelectorAll(selectorToInject)) {
      place.textContent = text
      place.style.cssText = 'display:flex;align-items:center;padding:0 12px;border:1px solid var(--line);font-size:14px'
    }
  },
}`

export function addPodeliWidget(server: FastifyInstance) {
  server.get('/media/podeli-widget.js', (_, reply) => reply.type('text/javascript').send(script))
}
