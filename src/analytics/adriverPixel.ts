import { getStore } from '@/core/application'
import { readCookies } from '@/data/storage/readCookies'
import { publicAddress } from './publicAddress'

/** The buttons whose presses are counted. */
type Button = 'knopka_korzina' | 'knopka_oformit'

interface Visit {
  /** Left out for the visit itself. */
  button?: Button
  siteId: string
  /** The page's address. */
  page: string
  referrer: string
  cookies: Record<string, string>
}

/** The query of the counter's pixel, for a visit or for a press on a button. */
export function adriverQuery({ button, siteId, page, referrer, cookies }: Visit, random = Math.random()) {
  const { adrcid, _ga, _ym_uid } = cookies
  const encoded = (value?: string) => value && encodeURIComponent(value)
  const given = {
    sid: siteId,
    bt: '62',
    sz: button,
    fsid: new URL(page).searchParams.get('adrclid'),
    cid: adrcid,
    gid1: encoded(_ga),
    yid1: encoded(_ym_uid),
    loc: encoded(publicAddress(page)),
  }
  const pairs = Object.entries(given).flatMap(([name, value]) => (value ? `${name}=${encodeURIComponent(value)}` : []))
  const tail = referrer ? encodeURIComponent(publicAddress(referrer)) : 'unknown'
  return [...pairs, `rnd=${Math.floor(random * 1_000_000)}`, `tail256=${tail}`].join('&')
}

/** Counts a visit, an addition to the cart or an order, if the shop uses the counter. */
export function requestAdriverPixel(button?: Button) {
  const { pixel: counter, account: siteId = '' } = getStore().state.config.trackers.adriver ?? {}
  if (!counter) return
  const pixel = new Image(0, 0)
  pixel.referrerPolicy = 'no-referrer-when-downgrade'
  pixel.alt = ''
  pixel.style.cssText = 'position:absolute;display:none'
  const { href: page } = location
  const { referrer } = document
  pixel.src = `${counter}?${adriverQuery({ button, siteId, page, referrer, cookies: readCookies(document.cookie) })}`
  document.body.append(pixel)
}
