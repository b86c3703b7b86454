import type { RouteMeta } from 'vue-router'
import type { OutfitProduct, SegmentProduct } from '../products/tileFields'

/** One entry of the back office's configuration. */
export interface ConfigEntry {
  path: string
  value: string
  /** Where the value holds; 0 is everywhere. */
  scope_id: number
}

/** Texts and switches that the phone app asks for at its start. */
export interface InternalConfigs {
  biometric: {
    isEnabled: boolean
    text: { header: string; description: string; successButton: string; cancelButton: string }
  }
}

export interface CmsPage {
  title: string
  /** HTML. */
  content: string
  content_heading?: string
  meta_title?: string
  meta_description?: string
}

export interface CmsBlockItem {
  id: number
  /** HTML, or JSON text for the header and the footer menu. */
  content: string
}

/** `content` of the header block. */
export interface HeaderBlock {
  links: { type?: 'link' | 'category' | 'phone'; name: string; value?: string }[]
}

/** `content` of the footer menu block: a list of columns, each with its heading first. */
export interface FooterMenuBlock {
  links: FooterMenuLink[][]
}

export interface FooterMenuLink {
  name: string
  link?: string
  /** Set in larger type, as a heading. */
  category?: boolean
  isDirect?: boolean
  isSlugLink?: boolean
  isPageLink?: boolean
  disabled?: boolean
}

/** A slide of a slider or a banner of a listing. */
export interface Banner {
  id: number
  banner_id: number
  title?: string
  subtitle?: string
  /** A price. */
  description?: string
  /** Picture paths without their first slash. */
  image: string
  mobile_image: string
  /** An address outside the shop, or a path in it. */
  click_url?: string
  is_banner_dark?: boolean
  buttons: Record<string, { button_text: string }>
  /** "ready" when the video may play. */
  video_state?: string
  video?: string
  video_mobile?: string
  order_banner?: number
}

/** A promotional strip. */
export interface StretchMarkData {
  id: number
  /** HTML; "{timer}" stands for the countdown. */
  text: string
  /** Takes the text's place on a phone while the page is scrolled. */
  short_text?: string
  is_roll_up?: boolean
  use_timer?: boolean
  /** Moscow time. */
  date_end?: string
  count_days_mobile_download?: number
  is_need_check_customer?: boolean
  layout_code?: 'dark_mode' | 'gray_mode' | 'gold_mode' | 'transparrent_mode'
}

/** An audience of the home page. */
export interface HomepageVariant {
  variant: string
  title: string
  image: string
  mobile_image: string
}

/** One block of the home page; `type` names the component that draws it. */
export interface HomepageSegment {
  id: number
  type: string
  title?: string
  subtitle?: string
  description?: string
  banner?: { click_url: string; image: string; mobileImage: string }
  banners: Banner[]
  stretchMarks: StretchMarkData[]
  categories: SegmentCategory[]
  products: SegmentProduct[]
  /** Each is an outfit: the picture of its first product shows all of it. */
  looks: OutfitProduct[][]
}

export interface SegmentCategory {
  name: string
  slug: string
  /** Below "/catalog/category/". */
  segment_image: string
}

/** A content page that the server publishes at a path of its own. */
export interface CmsRoute {
  /** May begin with a city's prefix. */
  path: string
  meta?: RouteMeta
}
