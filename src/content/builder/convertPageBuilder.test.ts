/*
 * Feeds small pieces of page builder markup through the parser and the converter, and compares the
 * one component or styled element that comes out. The helpers `slide`, `carousel` and `video`
 * build the markup, and `convert` reads the result back into plain values.
 */
import { expect, test } from 'vitest'
import { parseMarkup } from '@/core/parseMarkup'
import { convertPageBuilder } from './convertPageBuilder'

/** The component that a text was converted to: its name and values. */
function convert(html: string) {
  // Each match overwrites the one before, so a case should yield only one element with values.
  let found: [string, Record<string, unknown>] | undefined
  const walk = (pieces: ReturnType<typeof parseMarkup>) => {
    for (const piece of pieces) {
      if (typeof piece === 'string') continue
      // Only bound values and styles count. A text that the converter leaves alone has neither, so
      // the result is undefined.
      const values = Object.entries(piece.attributes).filter(([key]) => key[0] === ':' || key === 'style')
      if (values.length) {
        // Bound values are JSON and are read back, so a case can expect `true` or a list; a style
        // stays text.
        const read = values.map(([key, text]) => [key, key === 'style' ? text : JSON.parse(text)])
        found = [piece.name, Object.fromEntries(read)]
      }
      walk(piece.children)
    }
  }
  walk(convertPageBuilder(parseMarkup(html)))
  return found
}
const slide = (images: string, link = '') =>
  `<div data-content-type="slide"><i data-element="wrapper" data-background-images='${images}'></i>${link && `<a data-element="link" href="${link}"></a>`}</div>`
const carousel = (text: string) =>
  `<div data-appearance="carousel"><div data-element="product-slider">${text}</div></div>`
/**
 * The tag is left open, so that a case can add attributes such as `autoplay`.
 */
const video = '<video data-element="video" src="/a.mp4"'

// Of the three slides only the first has a picture: the second has empty data and the third can't
// be read. In the carousel, the product with only an id falls away, having neither picture nor
// address. With the classes "mobileWidth320 width500" the desktop picture must take 500, not 320.
test.for([
  [
    'slides without a picture fall away',
    `<div class="pagebuilder-slider">${slide('{\\"desktop_image\\":\\"/a.jpg\\"}', '/new')}${slide('{}')}${slide('nonsense')}</div>`,
    ['look-slider', { ':slide-fields': [{ image: '/a.jpg', link: '/new' }] }],
  ],
  [
    'names keep their quotation marks, and what an author escaped stays text',
    carousel(
      '[{"name":"Пальто \\"Осень\\" O\'Neill &amp;lt;b>","url_key":"palto","regular_price":"1999.00"},{"id":2}]',
    ),
    [
      'product-carousel',
      { ':collection': [expect.objectContaining({ name: 'Пальто "Осень" O\'Neill <b>', regular_price: 1999 })] },
    ],
  ],
  ['an unreadable list stays as it was written', carousel('[{'), undefined],
  [
    'pictures are as large as their classes say',
    '<figure class="content-image mobileWidth320 width500"><img data-element="desktop_image"></figure>',
    ['img', { style: 'max-width: min(100%, 500px)' }],
  ],
  [
    'in a narrow column they keep their shape',
    '<figure class="content-image width500 height600"><img data-element="desktop_image"></figure>',
    ['img', { style: 'width: 500px; max-width: 100%; aspect-ratio: 500 / 600' }],
  ],
  [
    'a film repeats if it should',
    `<div class="content-video loop height300">${video} autoplay></video></div>`,
    ['look-video', { ':src': '/a.mp4', ':is-loop': true, ':is-autoplay': true, style: 'height: 300px' }],
  ],
] as const)('%s', ([, html, expected]) => expect(convert(html)).toEqual(expected))
