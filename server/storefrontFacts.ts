import type { City } from '@/core/City'
import { flagOf } from '@/data/answers/flagOf'
import { listOf } from '@/data/answers/listOf'
import { normalizeCity } from '@/data/answers/normalizeCity'
import { normalizeConfigs } from '@/data/answers/normalizeConfigs'
import { contentPath } from '@/data/contentPath'
import type { ServerConfig } from './config'

const freshFor = 60_000
const pauseAfterFailure = 5_000

/**
 * Remembers an answer for a minute. Only the first call waits for it; later ones get the last good answer at once,
 * while a new one loads in the background. `performance.now()` goes on evenly when somebody sets the clock.
 */
export function staleWhileRevalidate<T>(load: () => Promise<T>, initial: T, onFailure: (error: unknown) => void) {
  let value = initial
  let nextLoad = 0
  let first: Promise<void> | undefined

  async function refresh() {
    nextLoad = Number.POSITIVE_INFINITY
    try {
      value = await load()
      nextLoad = performance.now() + freshFor
    } catch (error) {
      nextLoad = performance.now() + pauseAfterFailure
      onFailure(error)
    }
  }
  return async () => {
    if (performance.now() >= nextLoad) {
      const refreshed = refresh()
      first ??= refreshed
    }
    await first
    return value
  }
}

async function ask(address: string, body?: object) {
  const answer = await fetch(address, {
    headers: { 'content-type': 'application/json', 'x-city-id': '1' }, // every call names a city
    ...(body && { method: 'POST', body: JSON.stringify(body) }),
    signal: AbortSignal.timeout(3_000),
  })
  const { result } = await answer.json()
  if (!answer.ok || !result) throw new Error(`The storefront answered with ${answer.status} and no result`)
  return result
}

export async function loadCities(storefrontUrl: string): Promise<City[]> {
  const cities = await ask(`${storefrontUrl}/es/cities`)
  const served = listOf<City>(cities).filter(city => Number(city.entity_id))
  if (!served.length) throw new Error('The storefront sent no cities')
  return served.map(normalizeCity)
}

/** Whether pictures come from the static domain. */
export async function loadStaticDomainSwitch(storefrontUrl: string): Promise<boolean> {
  const { isActive } = await ask(`${storefrontUrl}/api/ext/image-settings/check-status-external-static-domain`)
  return flagOf(isActive)
}

/** Complains where an address or a name leads to nothing: pages would lack that, and nobody would know why. */
export async function checkStorefront(
  storefrontUrl: string,
  names: ServerConfig['storefrontNames'],
  complain: (line: string) => void,
) {
  try {
    await loadCities(storefrontUrl)
  } catch (error) {
    const { cause, message } = error as Error & { cause?: { code?: string } }
    return complain(`STOREFRONT_URL: found no storefront at "${storefrontUrl}": ${cause?.code ?? message}`)
  }
  async function find(key: string, name: string) {
    if (key !== 'homepage')
      return ask(storefrontUrl + contentPath('/es/cms-block/{{key}}/{{value}}', 'identifier', name))
    const { items } = await ask(`${storefrontUrl}/elastic/configs/load-configs`, { path: name, size: 1 })
    if (!items?.length) throw new Error('The storefront has no settings there')
  }
  const check = ([key, name]: [string, string]) =>
    find(key, name).catch(({ message }) =>
      complain(`STOREFRONT_NAMES: found nothing for "${name}" (${key}): ${message}`),
    )
  await Promise.all(Object.entries(names).map(check))
}

/** The shop's own switch for videos among the pictures. */
export async function loadVideoSwitch(storefrontUrl: string): Promise<boolean> {
  const path = 'vlr_catalog/video/enable'
  const answer = await ask(`${storefrontUrl}/elastic/configs/load-configs`, { path, size: 1 })
  return normalizeConfigs(answer.items)[0]?.value === '1'
}
