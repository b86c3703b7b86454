import { isIP, isIPv4 } from 'node:net'
import { withoutSlash } from '@/core/withoutSlash'

/** A setting with which the server can't start. Its message is all that the terminal shows. */
export class WrongSetting extends Error {
  constructor(name: string, value: string | number, expected: string) {
    super(`${name} is ${JSON.stringify(value)}; expected: ${expected}`)
  }
}

/** Gives what `read` makes of the text. Undefined means that the text is wrong. */
export function readSetting<Value>(
  name: string,
  text: string,
  expected: string,
  read: (text: string) => Value | undefined,
): Value {
  const value = read(text)
  if (value === undefined) throw new WrongSetting(name, text, expected)
  return value
}

export const upTo = (most: number) => (text: string) => {
  const number = Number(text)
  return Number.isInteger(number) && number >= 1 && number <= most ? number : undefined
}

/** Without a slash at its end: paths are put behind it. */
export function toAddress(text: string) {
  if (!/^https?:\/\//i.test(text) || !URL.canParse(text)) return
  const { href, origin, pathname } = new URL(text)
  return href === origin + pathname ? withoutSlash(href) : undefined
}

export function toOrigin(text: string) {
  const address = toAddress(text)
  return address && new URL(address).origin === address ? address : undefined
}

/** Names are written as browsers send them: "магазин.рф" becomes "xn--80aairftm.xn--p1ai". */
export function toHosts(text: string) {
  const hosts = text.split(',').map(part => part.trim())
  const names = hosts.map(host => (URL.canParse(`https://${host}`) ? new URL(`https://${host}`) : undefined))
  return names.every(url => url && url.href === `https://${url.hostname}/` && /^[\w.-]+$/.test(url.hostname))
    ? names.map(url => url!.hostname)
    : undefined
}

/** Addresses, ranges of them, and the names that Fastify has for the usual ones. */
export const toNetworks = (text: string) => (text.split(',').every(part => isNetwork(part.trim())) ? text : undefined)

function isNetwork(text: string) {
  if (/^(loopback|linklocal|uniquelocal)$/.test(text)) return true
  const [address = '', range = '1', ...rest] = text.split('/')
  if (rest.length || !isIP(address)) return false
  return isIPv4(address) ? isMask(range) || !!upTo(32)(range) : !!upTo(128)(range)
}

/** Such as "255.255.0.0": as bits, ones and then noughts. */
function isMask(text: string) {
  const bits = text.split('.').map(part => Number(part).toString(2).padStart(8, '0'))
  return isIPv4(text) && /^1+0*$/.test(bits.join(''))
}
