export type PaymentResult = 'success' | 'error'

/** The phone opens such a link in the bank's own app. */
export const isBankPrefix = (link: unknown) => typeof link === 'string' && /^bank\d+:\/\//.test(link)

const returnPaths = {
  '/checkout/payment/success': 'success',
  '/checkout/payment/error': 'error',
  '/checkout/payment': 'none',
} as const

/** Phones of 2022 have no `URL.canParse` yet. */
function originOf(address: string) {
  try {
    return new URL(address).origin
  } catch {
    return ''
  }
}

/**
 * How the payment ended, by the address to which the bank leads back. Only exactly these addresses count, and only on
 * the shop's own hosts.
 */
export function readBankReturn(url: string, shopUrls: string[]): PaymentResult | 'none' | undefined {
  for (const [path, result] of Object.entries(returnPaths)) {
    if (shopUrls.some(shop => url === originOf(shop) + path)) return result
  }
}
