import { type Application, getApplication } from '@/core/application'

/** Gives what the running application has of its own, made at first use: a tracker's client, for one. */
export function onePerApplication<Thing>(create: () => Thing) {
  const things = new WeakMap<Application, Thing>()
  return () => {
    const application = getApplication()
    if (!things.has(application)) things.set(application, create())
    return things.get(application)!
  }
}
