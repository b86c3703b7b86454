import { getStore } from '@/core/application'

/** For code outside components: what the server sends depends on the city. */
export const getCurrentCityId = (): number => getStore().state.geo.currentCity.entity_id
