import { type Application, getApplication } from '@/core/application'

/** Creates a thing once for each application, at its first use. Used for the clients of trackers. */
export function onePerApplication<Thing>(create: () => Thing) {
  const things = new WeakMap<Application, Thing>()
  return () => {
    const application = getApplication()
    if (!things.has(application)) things.set(application, create())
    return things.get(application)!
  }
}
