/** Whether a failure's text means that the storefront has answered, and has nothing at this address. */
export const saysMissing = (text: string) =>
  /query returned empty result|CMS page not found|Category slug not available$/.test(text)
