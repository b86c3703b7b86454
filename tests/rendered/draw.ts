import { createSSRApp } from 'vue'
import { i18n } from '@/core/i18n'
import '@/ui/styles/main.css'
import { createTestStore } from '../createTestStore'
import CarouselPage from './CarouselPage.vue'
import MarkupPage from './MarkupPage.vue'
import PicturesPage from './PicturesPage.vue'
import VideoPage from './VideoPage.vue'

const pages = { CarouselPage, MarkupPage, PicturesPage, VideoPage }
export type PageName = keyof typeof pages

/** Makes the page for an address like "/CarouselPage?props={...}", on the server and in the browser. */
export function draw(address: string) {
  const { pathname, searchParams } = new URL(address, 'http://localhost')
  const page = pages[pathname.slice(1) as PageName]
  return createSSRApp(page, JSON.parse(searchParams.get('props') ?? '{}'))
    .use(createTestStore())
    .use(i18n)
}
