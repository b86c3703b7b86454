import { createSSRApp } from 'vue'
import { i18n } from '@/app/translate'
import { category } from '@/data/modules/category'
import '@/ui/styles/main.css'
import { bareShop } from '../bareShop'
import CarouselPage from './CarouselPage.vue'
import PicturesPage from './PicturesPage.vue'

const pages = { CarouselPage, PicturesPage }
export type PageName = keyof typeof pages

/** What an address such as "/CarouselPage?props={...}" asks for: the same on the server and in the browser. */
export function draw(address: string) {
  const { pathname, searchParams } = new URL(address, 'http://localhost')
  const store = bareShop()
  store.register('category', category)
  const page = pages[pathname.slice(1) as PageName]
  return createSSRApp(page, JSON.parse(searchParams.get('props') ?? '{}'))
    .use(store)
    .use(i18n)
}
