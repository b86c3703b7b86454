/**
 * The utility classes of the global stylesheet: `mt10`, `fs14`, `cl-black`, `col-md-6`, `icon-cart`.
 * Order matters: of two classes on one element the later one here wins.
 */
import { readFileSync } from 'node:fs'

/**
 * Icon names with their hexadecimal code points, read once when the module loads. The path is
 * taken from this module, so the folder a build is started in doesn't matter.
 */
const codePoints = JSON.parse(readFileSync(new URL('../icons/codePoints.json', import.meta.url), 'utf8'))

/**
 * Fixed colours. The groups below it point to custom properties instead, so they follow whatever
 * value the page gives those.
 */
const palette = {
  transparent: 'transparent',
  black: '#000',
  black1: '#0d0d0d',
  black2: '#1a1a1a',
  'black-light': '#262626',
  'dark-night': '#14161b',
  'mine-shaft': '#333',
  matterhorn: '#4e4e4e',
  white: '#fff',
  white2: '#fefefe',
  'white-dirty': '#fafafa',
  'white-smoke': '#f5f5f5',
  'white-shadow': '#f0f0f0',
  gainsboro: '#dcdcdc',
  silver: '#c0c0c0',
  'gray-smoke': '#ededed',
  gray: '#6b6b6b',
  gray2: '#f7f7f7',
  gray3: '#f2f2f2',
  gray5: '#ebebeb',
  gray7: '#e6e6e6',
  gray8: '#e3e3e3',
  gray9: '#e0e0e0',
  gray10: '#d9d9d9',
  gray12: '#d4d4d4',
  gray14: '#cfcfcf',
  gray15: '#ccc',
  gray16: '#c7c7c7',
  gray17: '#c2c2c2',
  gray18: '#bdbdbd',
  gray20: '#b3b3b3',
  gray21: '#adadad',
  gray22: '#a8a8a8',
  gray23: '#a3a3a3',
  gray24: '#9e9e9e',
  gray25: '#999',
  gray26: '#949494',
  gray27: '#8f8f8f',
  gray28: '#8a8a8a',
  gray29: '#858585',
  gray30: '#808080',
  gray31: '#767676',
  gray32: '#707070',
  gray33: '#696969',
  gray34: '#616161',
  gray35: '#595959',
  gray36: '#505050',
  gray37: '#474747',
  gray38: '#3d3d3d',
  gray39: '#303030',
  'gray-light': '#d6d6d6',
  'light-gray': '#d3d3d3',
  'switcher-gray': '#e9e9eb',
  'suva-gray': '#8c8c8c',
  burgundy: '#9f2842',
  burgundi: '#7d1f34',
  thunderbird: '#b3202c',
  'red-scarlet': '#d0021b',
  'light-red': '#f3d9dd',
  'burnt-sienna': '#d9694f',
  pink: '#f4e3e3',
  plum: '#6d3a5d',
  buccaneer: '#755',
  'dark-brown': '#4a3728',
  'reserve-brown': '#8a6a4f',
  gold: '#b08d57',
  pearl: '#f3efe6',
  orange: '#e07b1f',
  'orange-dark': '#b85c0a',
  'orange-light': '#f5c08a',
  'light-orange': '#fdf1e3',
  'puerto-rico': '#4dba87',
  green: '#2e8b57',
  'jungle-green': '#2a9d7c',
  'forest-green': '#22753b',
  'hookers-green': '#4a6b5d',
  'dodger-blue': '#1e7be0',
  'dark-blue': '#1d2b4f',
  'light-cyan': '#e3f3f5',
}

const outcomes = { success: 'var(--success)', warning: 'var(--warning)', error: 'var(--error)' }
const texts = { primary: 'var(--text)', accent: 'var(--text)', secondary: 'var(--text-2)', tertiary: 'var(--text-3)' }
const surfaces = { primary: 'var(--white)', secondary: 'var(--surface)', tertiary: 'var(--surface-2)' }
const lines = { primary: 'var(--line)', secondary: 'var(--line-2)' }
const theme = { ...surfaces, accent: 'var(--text)', ...outcomes }

/**
 * Puts a prefix before each name: `surfaces` with "bg-" gives "bg-primary", "bg-secondary" and
 * "bg-tertiary".
 */
const rename = (colours, prefix) =>
  Object.fromEntries(Object.entries(colours).map(([name, value]) => [prefix + name, value]))
/**
 * Class families, each with its colour names. "primary" means a text, a surface or a line
 * depending on the family, so the groups borrowed from elsewhere get a prefix; without it they
 * would overwrite the family's own "primary". `cl-primary` is the text colour, `cl-bg-primary` the
 * surface's.
 */
const colours = {
  cl: {
    ...palette,
    ...texts,
    ...outcomes,
    ...rename(surfaces, 'bg-'),
    ...rename(lines, 'brdr-'),
    inherit: 'inherit',
  },
  'bg-cl': { ...palette, ...surfaces, ...rename(theme, 'th-') },
  'brdr-cl': { ...palette, ...lines, ...rename(theme, 'th-'), ...rename(surfaces, 'bg-') },
}
const coloured = { cl: 'color', 'bg-cl': 'background-color', 'brdr-cl': 'border-color' }

/**
 * Counts from 0 and includes the last number: `upTo(3)` is 0, 1, 2, 3.
 */
const upTo = last => Array.from({ length: last + 1 }, (_, number) => number)
/**
 * From wide to narrow: as the later class wins, `m10 mt0` keeps 10px on three sides and has none
 * at the top.
 */
const sides = {
  '': [''],
  x: ['-left', '-right'],
  y: ['-top', '-bottom'],
  t: ['-top'],
  b: ['-bottom'],
  l: ['-left'],
  r: ['-right'],
}
/**
 * The width in pixels from which a tier holds. They must rise, since a wider tier overrides a
 * narrower one by coming later.
 */
const tiers = { xs: 0, sm: 576, md: 768, lg: 1025, xl: 1367, xlg: 1600 }
/**
 * Four decimals at most, and the plus drops trailing zeros: 1 of 12 is "8.3333%", 6 of 12 is
 * "50%".
 */
const part = (number, of = 12) => `${+((number / of) * 100).toFixed(4)}%`

/** Every class with its declarations, in order: `{ name, css, state?, media? }`. */
function* classes() {
  yield* fixed(`
    block display:block
    inline-block display:inline-block
    flex display:flex
    inline-flex display:inline-flex
    flex-column flex-direction:column
    flex-wrap flex-wrap:wrap
    flex-max-content flex:0 0 max-content
    flex-min-content flex:0 0 min-content
    center-self align-self:center
    relative position:relative
    absolute position:absolute
    fixed position:fixed
    border-box box-sizing:border-box
    w-100 width:100%
    w-50 width:50%
    w-auto width:auto
    w-fit-content width:fit-content
    h-100 height:100%
    h50 height:50px
    h-auto height:auto
    h-fit-content height:fit-content
    h-inherit height:inherit
    mw-100 max-width:100%
  `)

  for (const [letter, property] of [
    ['m', 'margin'],
    ['p', 'padding'],
  ]) {
    for (const [side, ends] of Object.entries(sides)) {
      // One declaration for each end: for `mx5` it gives "margin-left:5px;margin-right:5px".
      const css = size => ends.map(end => `${property}${end}:${size}`).join(';')
      yield* each(`${letter}${side}`, upTo(69), size => css(size ? `${size}px` : 0))
      if (letter === 'm') yield { name: `m${side}5p`, css: css('5%') }
      if (letter + side === 'mx') {
        yield* each('-mx-', [5, 10], size => css(`-${size}px`))
        yield { name: 'mx-auto', css: css('auto') }
      }
      if (letter + side === 'px') yield { name: 'px10p', css: css('10%') }
      // The general run stops at 69, so this one is added by hand.
      if (letter + side === 'pb') yield { name: 'pb70', css: css('70px') }
    }
  }

  // It also takes away the line height. The `lh` classes come later, so one of them on the same
  // element still sets its own.
  yield* fixed('fs0 font-size:0;line-height:0')
  const fontSizes = [10, 11, 12, 13, 14, 15, 16, 18, 20, 21, 22, 24, 26, 28, 30, 32, 33, 36, 40, 46, 48, 64, 80]
  yield* each('fs', fontSizes, size => `font-size:${size}px`)
  yield* fixed(`
    fs-base font-size:14px
    fs-medium-small font-size:14px
    fs-medium font-size:18px
    fs-large font-size:24px
    fs-big font-size:36px
    fs-inherit font-size:inherit
  `)
  // The slice drops 0 to 18, which leaves 19 to 32 between the single sizes.
  const lineHeights = [14, 15, 16, ...upTo(32).slice(19), 34, 35, 40, 42, 49, 59, 78, 98]
  yield* each('lh', lineHeights, size => `line-height:${size}px`)
  // The hyphen tells percent from pixels: `lh-120` is 120%, `lh20` is 20px.
  yield* each('lh-', [120, 130, 140, 150, 160, 180], size => `line-height:${size}%`)
  yield* fixed(`
    leading-none line-height:1
    leading-tight line-height:1.25
    leading-snug line-height:1.375
    leading-normal line-height:1.5
    leading-relaxed line-height:1.625
    leading-loose line-height:2
  `)
  yield* each('weight-', [300, 400, 500, 600, 700], weight => `font-weight:${weight}`)
  yield* fixed(`
    uppercase text-transform:uppercase
    align-left text-align:left
    align-center text-align:center
    align-right text-align:right
    align-justify text-align:justify
    text-center text-align:center
    v-top vertical-align:top
    v-middle vertical-align:middle
    break-word overflow-wrap:break-word
    nowrap white-space:nowrap
    ff-inherit font-family:inherit
    ff-primary font-family:var(--font)
    ff-secondary font-family:var(--font)
    serif font-family:var(--font)
    sans-serif font-family:var(--font)
    decor-underline text-decoration:underline
    list-unstyled margin:0;padding:0;list-style:none
    list-decimal list-style:decimal
    pointer cursor:pointer
    no-outline outline:0
    error color:var(--error)
    visually-hidden position:absolute;width:1px;height:1px;overflow:hidden;clip-path:inset(50%);white-space:nowrap
    images-icon background:center/100% auto no-repeat
    list-inline margin:0;padding:0;list-style:none
  `)
  // Shares its name with the class in the list above, so `isWanted` lets both rules through or
  // neither.
  yield { name: 'list-inline', state: ' > li', css: 'display:inline-block' }
  yield { name: 'clearfix', state: '::after', css: 'content:"";display:table;clear:both' }
  yield { name: 'eye-light-icon', state: '::before', css: 'content:"\\e917";font-family:vl,sans-serif' }

  // The `border` shorthand also resets the border's colour. These must therefore stay ahead of the
  // `brdr-cl` classes, or `brdr-1 brdr-cl-silver` would lose its silver.
  for (const end of ['', '-top', '-bottom', '-left', '-right']) {
    yield* each(`brdr${end}-`, [1, 2, 6], size => `border${end}:${size}px solid`)
  }
  yield* fixed(`
    brdr-none border:0
    brdr-square border-radius:0
    brdr-base border-radius:4px
    brdr-rounded border-radius:10px
    brdr-circle border-radius:50%
  `)

  // First every colour as it is, then all again for hovering, with a colon before the name:
  // `:cl-black` turns black under the pointer. The media query keeps these from devices whose main
  // input can't hover, where a tap could leave the colour behind.
  for (const state of ['', ':']) {
    for (const [family, values] of Object.entries(colours)) {
      for (const [name, value] of Object.entries(values)) {
        const rule = { name: `${state}${family}-${name}`, css: `${coloured[family]}:${value}` }
        yield state ? { ...rule, state: ':hover', media: '(hover: hover)' } : rule
      }
    }
  }

  for (const [tier, from] of Object.entries(tiers)) {
    // The lowest tier starts at 0 and needs no query.
    const media = from ? `(min-width: ${from}px)` : undefined
    const column = n => `flex:0 0 ${part(n)};max-width:${part(n)}`
    // Columns run from 1 to 12, offsets from 0 to 11. The zero lets a wider tier undo the offset
    // of a narrower one: `col-xs-offset-2 col-md-offset-0` is moved in only below 768px.
    const rules = [
      [`col-${tier}`, 'flex:1 0 0;max-width:100%'],
      ...upTo(12)
        .slice(1)
        .map(n => [`col-${tier}-${n}`, column(n)]),
      ...upTo(11).map(n => [`col-${tier}-offset-${n}`, `margin-left:${part(n)}`]),
      ...(tier === 'xlg' ? [['col-xlg-offset-24-1', `margin-left:${part(1, 24)}`]] : []),
      [`start-${tier}`, 'justify-content:flex-start;text-align:start'],
      [`center-${tier}`, 'justify-content:center;text-align:center'],
      [`end-${tier}`, 'justify-content:flex-end;text-align:end'],
      [`top-${tier}`, 'align-items:flex-start'],
      [`middle-${tier}`, 'align-items:center'],
      [`bottom-${tier}`, 'align-items:flex-end'],
      [`around-${tier}`, 'justify-content:space-around'],
      [`between-${tier}`, 'justify-content:space-between'],
      [`first-${tier}`, 'order:-1'],
      [`last-${tier}`, 'order:1'],
      [`initial-order-${tier}`, 'order:initial'],
    ]
    for (const [name, css] of rules) yield { name, css, media }
  }

  // These ranges end just where the `md` tier begins, so no width falls under both or between
  // them. `wrap-xs` and `hidden-xs` reach through the `sm` tier, too.
  yield { name: 'wrap-xs', css: 'flex-wrap:wrap', media: '(width < 768px)' }
  yield { name: 'inline-mobile', css: 'display:inline', media: '(width < 768px)' }
  yield { name: 'hidden-xs', css: 'display:none', media: '(width < 768px)' }
  yield { name: 'hidden-sm', css: 'display:none', media: '(576px <= width < 768px)' }
  yield { name: 'hidden-to-sm', css: 'display:none!important', media: '(width < 768px)' }
  // After the display classes, so `flex hidden` is hidden.
  yield { name: 'hidden', css: 'display:none' }

  // The doubled backslash leaves one in the stylesheet: a code of "E917" becomes
  // `content:"\e917"`.
  for (const [name, code] of Object.entries(codePoints)) {
    yield { name, css: `content:"\\${code.toLowerCase()}"`, state: '::before' }
  }
}

/** A class for each number behind the name. */
function* each(name, numbers, css) {
  // The number goes right behind the name, so a hyphen has to be part of the name: "weight-" and
  // 400 give `weight-400`.
  for (const number of numbers) yield { name: name + number, css: css(number) }
}

/** One class a line: its name, then its declarations. */
function* fixed(lines) {
  for (const line of lines.trim().split('\n')) {
    // Only the first space separates, so values may hold spaces, as "flex:0 0 max-content" does. A
    // line without declarations, or an empty one in between, matches nothing and throws.
    const [, name, css] = /^\s*(\S+) (.+)$/.exec(line)
    yield { name, css }
  }
}

/** The stylesheet of the classes that `isWanted` lets through. */
export function utilityClasses(isWanted = () => true) {
  let css = ''
  // The media query whose block is still open, if any.
  let open
  for (const { name, css: declarations, state = '', media } of classes()) {
    // It is asked by the bare name, with the colon of a hover class but without `:hover` or
    // `::before`. Skipping comes before the query is handled, so a query with no wanted class
    // leaves no empty block.
    if (!isWanted(name)) continue
    // Neighbours with the same query share one block. A change closes the old block before the
    // next opens, and a rule without a query only closes it. Sorting by query would save blocks
    // but change which class wins.
    if (media !== open) {
      if (open) css += '}\n'
      if (media) css += `@media ${media}{\n`
      open = media
    }
    // A colon in a selector would start a pseudo-class, so the one that begins a hover name is
    // escaped: `.\:cl-black:hover{color:#000}`.
    css += `.${name.replace(/^:/, '\\:')}${state}{${declarations}}\n`
  }
  // The last wanted rule may have had a query, whose block is closed here.
  return open ? `${css}}\n` : css
}
