export type PaymentResult = 'success' | 'error'

/** The system's handler of such links opens a bank's own app. */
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

/** How the bank has sent the customer back: only to exactly these addresses, and only on the shop's own hosts. */
export function readBankReturn(url: string, shopUrls: string[]): PaymentResult | 'none' | undefined {
  for (const [path, result] of Object.entries(returnPaths)) {
    if (shopUrls.some(shop => url === originOf(shop) + path)) return result
  }
}
