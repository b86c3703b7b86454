/*
 * Turns the markup of the editors' page builder into tags that the app's own components can
 * render. `convertPageBuilder` walks the tree from the top, picks a converter by the marks on each
 * tag, and goes on into the children of the result. The converters find their data with `find` and
 * `has`, and return new tags instead of changing the ones they got. Data that can't be read never
 * throws: the slide or product is dropped, or the block stays as it was.
 */
import type { Piece, Tag } from '@/core/parseMarkup'
import { normalizeProduct } from '@/data/answers/normalizeProduct'

const isTag = (piece: Piece): piece is Tag => typeof piece !== 'string'
/**
 * Compares whole words of the attribute, so "loop" doesn't match "looping". A missing attribute
 * matches no word.
 */
const has = (name: string, value: string) => (tag: Tag) => (tag.attributes[name] ?? '').split(' ').includes(value)
/**
 * Gives matches in document order, without testing the tag itself. It also searches inside a
 * match, so nested matches are found too.
 */
const find = (tag: Tag, test: (tag: Tag) => boolean): Tag[] =>
  tag.children.filter(isTag).flatMap(child => [...(test(child) ? [child] : []), ...find(child, test)])
const textOf = (tag: Tag): string => tag.children.map(child => (isTag(child) ? textOf(child) : child)).join('')

/**
 * Missing or broken text gives undefined. Callers wrap the result in `Object()`, which makes that
 * an empty object.
 */
function readJson(text = ''): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

/**
 * A key with a colon is a bound value, written as JSON: the path /a.mp4 is stored with its
 * quotation marks, and true as the word true.
 */
const component = (name: string, values: object): Tag => ({
  name,
  attributes: Object.fromEntries(Object.entries(values).map(([key, value]) => [`:${key}`, JSON.stringify(value)])),
  children: [],
})

/** The class "width500" means 500 pixels. */
const sizeOf = (tag: Tag, key: string) => {
  // The pattern covers the whole class name, so for the key "width" the class "mobileWidth320" is
  // passed over and "width500" gives "500".
  const name = (tag.attributes.class ?? '').split(' ').find(name => new RegExp(`^${key}\\d+$`).test(name))
  return name?.slice(key.length)
}
/** In a narrower column, the element shrinks with its shape unchanged. */
const sized = (tag: Tag, width?: string, height?: string): Tag => {
  const size =
    width && height
      ? `width: ${width}px; max-width: 100%; aspect-ratio: ${width} / ${height}`
      : width
        ? `max-width: min(100%, ${width}px)`
        : height && `height: ${height}px`
  // The size comes after the element's own style, so it wins where both set the same property.
  return { ...tag, attributes: { ...tag.attributes, style: [tag.attributes.style, size].filter(Boolean).join('; ') } }
}

/** Changes the first element below this one that passes the test. */
function changeFirst(tag: Tag, test: (tag: Tag) => boolean, change: (tag: Tag) => Tag): Tag {
  // `walk` recognises this element by identity, so it must run over the same tree that `find` has
  // searched. Only copies are changed, and without a match the tag itself is returned.
  const first = find(tag, test)[0]
  const walk = (piece: Piece): Piece =>
    !isTag(piece) ? piece : piece === first ? change(piece) : { ...piece, children: piece.children.map(walk) }
  return first ? { ...tag, children: tag.children.map(walk) } : tag
}

function slider(tag: Tag): Tag {
  const slides = find(tag, has('data-content-type', 'slide')).flatMap(slide => {
    const images = find(slide, has('data-element', 'wrapper'))[0]?.attributes['data-background-images']
    // The builder puts a backslash before each quotation mark, which JSON can't have there:
    // {\"desktop_image\":\"/a.jpg\"} becomes readable once they are gone.
    const { desktop_image: image } = Object(readJson(images?.replaceAll('\\', '')))
    const link = find(slide, has('data-element', 'link'))[0]?.attributes.href ?? ''
    return image ? { image, link } : []
  })
  return { ...tag, children: [component('look-slider', { 'slide-fields': slides })] }
}

/** What a tile needs of a product that the editors chose, with prices in whole roubles. */
function product(source: object) {
  // Prices are cut, not rounded: 1999.90 becomes 1999. A missing price becomes 0.
  const { name = '', image = '', regular_price, special_price, ...others } = normalizeProduct(source)
  return {
    ...others,
    name,
    image,
    regular_price: Math.trunc(regular_price ?? 0),
    special_price: Math.trunc(special_price ?? 0),
  }
}

function carousel(tag: Tag): Tag {
  const list = find(tag, has('data-element', 'product-slider')).map(textOf)[0]
  // `Object.values` takes a list as well as an object with products under keys. An entry that is
  // null becomes an empty product, which the filter then drops.
  const collection = Object.values(Object(readJson(list)))
    .map(source => product(Object(source)))
    .filter(({ image, url_key }) => image || url_key)
  // Without a usable product the tag stays as it was, with its text.
  return collection.length ? { ...tag, children: [component('product-carousel', { collection })] } : tag
}

function picture(tag: Tag): Tag {
  const desktop = changeFirst(tag, has('data-element', 'desktop_image'), image =>
    sized(image, sizeOf(tag, 'width'), sizeOf(tag, 'height')),
  )
  // Works on the result of the first change; starting from `tag` again would lose the desktop
  // size.
  return changeFirst(desktop, has('data-element', 'mobile_image'), image =>
    sized(image, sizeOf(tag, 'mobileWidth'), sizeOf(tag, 'mobileHeight')),
  )
}

function video(tag: Tag): Tag {
  const [width, height] = [sizeOf(tag, 'width'), sizeOf(tag, 'height')]
  // A player that isn't a video element only gets its size, and a video without a source stays
  // unchanged. Repeating is set by the class of the block around it, while autoplay depends on the
  // attribute being there, whatever its value.
  return changeFirst(tag, has('data-element', 'video'), player => {
    if (player.name !== 'video') return sized(player, width, height)
    const { src, autoplay } = player.attributes
    if (!src) return player
    const isLoop = has('class', 'loop')(tag)
    const look = component('look-video', { src, 'is-loop': isLoop, 'is-autoplay': autoplay !== undefined })
    return sized({ ...look, attributes: { ...look.attributes, class: 'mobile-video-frame' } }, width, height)
  })
}

/** Replaces what the editors' page builder has marked by the app's sliders, carousels and videos. */
export const convertPageBuilder = (pieces: Piece[]): Piece[] =>
  pieces.map(piece => {
    if (!isTag(piece)) return piece
    // Returns without going into the children, since the slider has replaced them all.
    if (has('class', 'pagebuilder-slider')(piece)) return slider(piece)
    // The first mark that fits decides: a tag marked as both carousel and picture is treated as a
    // carousel.
    const changed = has('data-appearance', 'carousel')(piece)
      ? carousel(piece)
      : has('class', 'content-image')(piece)
        ? picture(piece)
        : has('class', 'content-video')(piece)
          ? video(piece)
          : piece
    return { ...changed, children: convertPageBuilder(changed.children) }
  })
