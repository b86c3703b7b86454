/** The end of a product's address, which may come under two names. */
export const urlKeyIfAny = (key: unknown, { product_url_key }: { product_url_key?: unknown }): string | undefined =>
  key || product_url_key ? String(key || product_url_key) : undefined
