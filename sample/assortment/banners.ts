/*
 * Lists the banners, each as a pair of its slider's number and its record. The number stays
 * outside the record, so whoever shows a slider filters the pairs by it and passes on the records
 * alone. Within a slider the banners stand in the order of the list, not of their ids: 204 comes
 * between 201 and 202. Links to listings repeat slugs of categories.ts by hand, so a slug that
 * changes there must change here too.
 */
import type { Banner } from '@/data/records/content'

/**
 * Fills in what banners have in common, then lets `rest` replace it, so `rest` must stay the last
 * spread. Banner 110 passes no picture, which alone would give "banners/.svg"; its `rest` names
 * both images instead. The replacement is shallow: `buttons` in `rest` would drop the usual button
 * altogether.
 */
const banner = (
  banner_id: number,
  slider: number,
  picture: string,
  title: string,
  subtitle: string,
  click_url: string,
  rest: Partial<Banner> = {},
) => ({
  slider,
  record: {
    id: banner_id,
    banner_id,
    title,
    subtitle,
    image: `banners/${picture}.svg`,
    mobile_image: `banners/${picture}.svg`,
    click_url,
    is_banner_dark: false,
    buttons: { main: { button_text: 'Смотреть' } },
    ...rest,
  } satisfies Banner,
})

/**
 * Sliders 1 to 3 are for the home pages of women, men and children, 10 is for the choice between them, 20 for listings.
 */
export const banners = [
  banner(
    101,
    1,
    'vesennie-palto',
    'Весенние пальто',
    'Тренчи и мягкая шерсть для ветреных дней',
    '/catalog/zhenskaya-odezhda/palto',
  ),
  banner(102, 1, 'vecher', 'Шёлк после шести', 'Платья для танцев, от', '/catalog/zhenskaya-odezhda/platya/vechernie', {
    description: '9990',
    is_banner_dark: true,
  }),
  banner(103, 1, 'lyon-i-hlopok', 'Лён и хлопок', 'Чем теплее, тем проще', '/catalog/novinki'),
  banner(
    111,
    2,
    'muzhskoy-gorod',
    'Город в спокойных тонах',
    'Графит, молоко и тёмно-синий',
    '/catalog/muzhskaya-odezhda',
  ),
  banner(
    112,
    2,
    'muzhskie-kurtki',
    'Куртки на межсезонье',
    'Бомберы и лёгкий пух',
    '/catalog/muzhskaya-odezhda/kurtki',
  ),
  banner(
    121,
    3,
    'detskiy-dvor',
    'Гулять до темноты',
    'Детские куртки, которые сохнут за час',
    '/catalog/detskaya-odezhda/kurtki',
  ),
  banner(122, 3, 'v-shkolu', 'На уроки с удовольствием', 'Платья, брюки и футболки', '/catalog/detskaya-odezhda'),
  banner(110, 10, '', 'Одежда для всей семьи', '', '/', {
    image: 'scenes/vsya-semya.svg',
    // On phones the choice hides the header, so this picture shows the shop's name.
    mobile_image: 'scenes/velmora.svg',
  }),
  // Listings show these without their texts, so products fill the picture.
  banner(201, 20, 'lyon-i-hlopok', 'Лён и хлопок', 'Чем теплее, тем проще', '/catalog/novinki', {
    image: 'scenes/lyon-i-hlopok.svg',
    mobile_image: 'scenes/lyon-i-hlopok.svg',
  }),
  banner(204, 20, 'detskiy-dvor', 'Детский двор', 'Тепло и можно бегать', '/catalog/detskaya-odezhda/kurtki', {
    image: 'scenes/detskiy-dvor.svg',
    mobile_image: 'scenes/detskiy-dvor.svg',
  }),
  banner(202, 20, 'shag-za-shagom', 'Новая обувь', 'От лодочек до челси', '/catalog/zhenskaya-obuv/tufli', {
    image: 'scenes/shag-za-shagom.svg',
    mobile_image: 'scenes/shag-za-shagom.svg',
  }),
  banner(203, 20, 'vecher', 'Шёлк в движении', 'Платья с запахом', '/catalog/zhenskaya-odezhda/platya/vechernie', {
    is_banner_dark: true,
    video: 'video/{{size}}/dress-wrap-satin-plain-wine.webm',
    video_mobile: 'video/{{size}}/dress-wrap-satin-plain-wine.webm',
    video_state: 'ready',
  }),
]
