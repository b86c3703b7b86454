/*
 * Mounts the search fields alone and checks when typed text reaches the store: on `change`, not on
 * `input`.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import MapSearchFields from './MapSearchFields.vue'

test('what is being typed stays when the stations of the city arrive, and counts once the field is left', async () => {
  const { mount, store } = await openApp()
  const view = mount(MapSearchFields, { props: { city: 'Москва', station: '', stations: [] } })
  const field = view.get<HTMLInputElement>('#search-place')
  field.element.value = 'Твер'
  await field.trigger('input')
  // New props make the component render again, which could overwrite the field with the store's
  // still empty text.
  await view.setProps({ stations: ['Тверская'] })
  expect([field.element.value, store.state.ui.searchMap.searchText]).toEqual(['Твер', ''])
  await field.trigger('change')
  expect(store.state.ui.searchMap.searchText).toBe('Твер')
})
