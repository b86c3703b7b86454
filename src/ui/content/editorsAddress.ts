import { getStore } from '@/core/application'

const schemes = /^(https?|mailto|tel|sms|tg|viber|whatsapp):/i
const mail = /^[^\s/?#@]+@[^\s/@]+$/
const phone = /^\+?(?:[\s()‑–—-]*\d){5,}[\s()‑–—-]*$/

/** With what its editor has left out at the beginning. */
function complete(address: string) {
  if (/^www\./i.test(address)) return `https://${address}`
  if (address.startsWith('//')) return `https:${address}`
  if (mail.test(address)) return `mailto:${address}`
  if (phone.test(address)) return `tel:${address.replace(/[^+\d]/g, '')}`
  return !address || /^([/?#]|[a-z][\w+.-]*:)/i.test(address) ? address : `/${address}`
}

/**
 * An address as its editor means it: "www.shop.example" is a site, "8 800 555-01-27" a number to call, "actions " the
 * page "/actions". Pages of this shop are paths, also if written with its host. Empty where no link may lead.
 */
export function editorsAddress(written: string | null | undefined): string {
  const { baseUrl, isMobileApp } = getStore().state.config
  const whole = complete((written ?? '').replace(/[\t\r\n]/g, '').trim())
  const address = whole.startsWith(`${baseUrl}/`) ? whole.slice(baseUrl.length) : whole
  if (/^[^/?#]/.test(address)) return schemes.test(address) ? address : ''
  // The phone app itself has no "/media/terms.pdf".
  return isMobileApp && address && !isShopPage(address) ? baseUrl + address : address
}

/** The address is a page of this shop: neither another site nor a file such as "/media/terms.pdf". */
export const isShopPage = (address: string) =>
  /^(\/(?![/\\])|[#?])/.test(address) && !/^[^?#]*\.(?!html)\w+([?#]|$)/.test(address)
