/*
 * Builds the lookbook page as one string of HTML: an introduction, slides, a column with a picture
 * beside a text, a product carousel and a video. Texts and scenes are fixed, while the carousel is
 * filled from the product list on each call, without regard to stock or city. Small helpers write
 * the repeated markup.
 */
import { getProducts } from '../assortment/products'

/**
 * `&` has to be replaced first, or the `&` of a new `&lt;` would be escaped again into `&amp;lt;`.
 */
const asMarkup = (text: string) => text.replace(/&/g, '&amp;').replace(/</g, '&lt;').replace(/"/g, '&quot;')
const scene = (name: string, width: number, height: number) =>
  `/mobile-img/${width}/${height}/resizeWebP/scenes/${name}.svg`

/**
 * The doubled backslashes leave one before each quote in the result, so the attribute holds
 * `{\"desktop_image\":...}` and must be unescaped before it is parsed as JSON. Single quotes
 * enclose it, so a name can't have an apostrophe.
 */
const slide = (name: string, link: string) =>
  `<div data-content-type="slide"><div data-element="wrapper" data-background-images='{\\"desktop_image\\":\\"${scene(name, 1600, 724)}\\"}'>` +
  `<a data-element="link" href="${link}">Смотреть</a></div></div>`

/**
 * The sizes stand both in the class names and in the image paths; change them together.
 */
const picture = (name: string, title: string) =>
  '<figure class="content-image width640 height720 mobileWidth390 mobileHeight440">' +
  `<img class="pagebuilder-mobile-hidden" data-element="desktop_image" src="${scene(name, 640, 720)}" alt="${title}">` +
  `<img class="pagebuilder-mobile-only" data-element="mobile_image" src="${scene(name, 390, 440)}" alt="${title}"></figure>`

/** As a page builder writes it: elements are marked, and their data is in attributes or in JSON. */
export function lookbook() {
  // Products without an image drop out here. Prices become text by adding ".00", so 5990 gives
  // "5990.00"; this suits whole numbers only.
  const products = getProducts()
    .filter(({ record }) => record.image?.includes('dress-') || record.image?.includes('coat-'))
    .slice(0, 8)
    .map(({ record }) => ({
      id: record.id,
      name: record.name,
      regular_price: `${record.regular_price}.00`,
      special_price: record.special_price ? `${record.special_price}.00` : '',
      url_key: record.url_key,
      image: record.image,
      product_idfmc: record.product_idfmc,
    }))
  return `
<style>#html-body .lookbook-intro { max-width: 720px; margin: 0 auto 40px; text-align: center } #html-body .lookbook-note { color: #6b6560 }</style>
<div class="lookbook-intro"><h1>&#1051;&#1091;&#1082;&#1073;&#1091;&#1082; &#171;Город в&nbsp;октябре&#187;</h1>
<p>Двенадцать вещей, из которых складывается месяц образов. Каждая отшита малой партией.</p></div>
<div class="pagebuilder-slider">${slide('vesennie-palto', '/catalog/zhenskaya-odezhda/palto')}${slide('muzhskoy-gorod', '/catalog/muzhskaya-odezhda')}${slide('vecher', '')}</div>
<div class="pagebuilder-column-group"><div class="pagebuilder-column">${picture('zhakety-i-dzhinsy', 'Жакет и джинсы')}</div>
<div class="pagebuilder-column"><h2>Жакет — это просто</h2><p>Наденьте его с джинсами в понедельник, с платьем в пятницу и поверх свитера в поездку.</p><p class="lookbook-note hidden-mobile-block">Снято в Коломне за один солнечный день.</p></div></div>
<h2>Вещи из съёмки</h2>
<div data-appearance="carousel"><div data-element="product-slider">${asMarkup(JSON.stringify(products))}</div></div>
<h2>Как двигается шёлк</h2>
<div class="content-video width640 height720 loop"><video data-element="video" src="/media/video/720/dress-wrap-satin-plain-wine.webm"></video></div>
`
}
