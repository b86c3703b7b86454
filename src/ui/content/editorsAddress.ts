import { getStore } from '@/core/application'

const schemes = /^(https?|mailto|tel|sms|tg|viber|whatsapp):/i
const mail = /^[^\s/?#:@]+@[^\s/@]+$/
/** "www.shop.example", "vk.com/velmora": neither a page of the shop nor a file of its editors is named like that. */
const host = /^(www\.|([\wа-яё-]+\.)+([a-z]{2}|com|info|net|org|рф)([/?#]|$))/i
const phone = /^\+?(?:[\s()‑–—-]*\d){5,}[\s()‑–—-]*$/

/** Adds the beginning that the editor has left out. */
function complete(address: string) {
  if (host.test(address)) return `https://${address}`
  if (address.startsWith('//')) return `https:${address}`
  if (mail.test(address)) return `mailto:${address}`
  if (phone.test(address)) return `tel:${address.replace(/[^+\d]/g, '')}`
  return !address || /^([/?#]|[a-z][\w+.-]*:)/i.test(address) ? address : `/${address}`
}

/** What follows the shop's own host; nothing for another one. */
function pathOnSite(address: string, site: string) {
  const [written, own] = [address, site].map(text => text.replace(/^https?:/i, '')) as [string, string]
  const path = written.slice(own.length)
  return written.startsWith(own) && /^([/?#]|$)/.test(path) ? path.replace(/^\/*/, '/') : undefined
}

/**
 * An address as its editor means it: "www.shop.example" is a site, "8 800 555-01-27" a number to call, "actions " the
 * page "/actions". Pages of this shop are paths, also if written with its host. Empty where no link may lead.
 */
export function editorsAddress(written: string | number | null | undefined): string {
  const { baseUrl, isMobileApp } = getStore().state.config
  const text = String(written ?? '').replace(/[\t\r\n]/g, '')
  const whole = complete(text.replaceAll('&amp;', '&').trim())
  const address = pathOnSite(whole, baseUrl) ?? whole
  if (/^[^/?#]/.test(address)) return schemes.test(address) ? address : ''
  // The phone app itself has no "/media/terms.pdf".
  return isMobileApp && address && !isShopPage(address) ? baseUrl + address : address
}

/** The address is a page of this shop: neither another site nor a file such as "/media/terms.pdf". */
export const isShopPage = (address: string) =>
  /^(\/(?![/\\])|[#?])/.test(address) && !/^[^?#]*\.(?!html)\w+([?#]|$)/.test(address)
