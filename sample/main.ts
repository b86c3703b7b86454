/*
 * Starts the storefront on `STOREFRONT_PORT`, or 3100 without a usable number.
 */
import { startStorefront } from './startStorefront'

const { url } = await startStorefront({ port: Number(process.env.STOREFRONT_PORT) || 3100, print: console.log })
console.log(`The sample storefront answers on ${url}`)
