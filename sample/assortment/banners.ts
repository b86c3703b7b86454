import type { Banner } from '@/data/records/content'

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

/** Slider 1 opens the home page, 10 shows who it is for, 20 stands within listings. */
export const banners = [
  banner(
    101,
    1,
    'vesennie-palto',
    'Весенние пальто',
    'Тренчи и мягкая шерсть для ветреных дней',
    '/catalog/zhenskaya-odezhda/palto',
  ),
  banner(
    102,
    1,
    'vecher',
    'Шёлк после шести',
    'Платья, в которых легко танцевать',
    '/catalog/zhenskaya-odezhda/platya/vechernie',
    {
      is_banner_dark: true,
    },
  ),
  banner(
    103,
    1,
    'muzhskoy-gorod',
    'Город в спокойных тонах',
    'Мужская коллекция: графит, молоко, синий',
    '/catalog/muzhskaya-odezhda',
  ),
  banner(
    104,
    1,
    'detskiy-dvor',
    'Гулять до темноты',
    'Детские куртки, которые сохнут за час',
    '/catalog/detskaya-odezhda',
  ),
  banner(110, 10, 'zhenshchinam', 'Кому подбираем образ?', '', '/'),
  banner(201, 20, 'lyon-i-hlopok', 'Лён и хлопок', 'Чем теплее, тем проще', '/catalog/novinki'),
  banner(202, 20, 'shag-za-shagom', 'Новая обувь', 'От лодочек до челси', '/catalog/zhenskaya-obuv/tufli'),
  banner(203, 20, 'vecher', 'Шёлк в движении', 'Платья с запахом', '/catalog/zhenskaya-odezhda/platya/vechernie', {
    is_banner_dark: true,
    video: 'video/{{size}}/dress-wrap-satin-plain-wine.webm',
    video_mobile: 'video/{{size}}/dress-wrap-satin-plain-wine.webm',
    video_state: 'ready',
  }),
]
