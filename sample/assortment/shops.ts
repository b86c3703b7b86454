/*
 * Builds the list of sample shops from a short table of addresses by city id. Each shop takes its
 * city's name and id from cityById, and its source code and phone from its position in the city's
 * list. The stock in products.ts and the lookup by city in findProducts.ts refer to shops by that
 * code.
 */
import type { ShoppingCenter } from '@/data/records/shoppingCenter'
import { cityById } from './cities'

type Address = [name: string, street: string, station: string, latitude: number, longitude: number]

/**
 * A new shop belongs at the end of its city's list, as inserting one earlier would shift the codes
 * after it. Even there it affects the sample stock, because products.ts makes a random choice for
 * each shop.
 */
const addresses: Record<number, Address[]> = {
  1: [
    ['ТЦ «Охотный дворик»', 'ул. Тверская, 7', 'Охотный Ряд', 55.75912, 37.61143],
    ['ТРЦ «Северный причал»', 'Ленинградское ш., 16', 'Войковская', 55.82231, 37.49761],
    ['ТЦ «Пятницкий»', 'ул. Пятницкая, 25', 'Новокузнецкая', 55.74106, 37.62877],
    ['ТРЦ «Белая дача»', 'просп. Вернадского, 86', 'Юго-Западная', 55.66301, 37.48092],
    ['ТЦ «Семёновский пассаж»', 'Семёновская пл., 1', 'Семёновская', 55.78284, 37.71926],
  ],
  3: [
    ['Универмаг «Невский, 78»', 'Невский просп., 78', 'Маяковская', 59.93312, 30.35104],
    ['ТРК «Балтийский ветер»', 'просп. Энгельса, 124', 'Озерки', 60.03791, 30.32178],
    ['ТЦ «Петроградский»', 'Большой просп. П. С., 45', 'Петроградская', 59.96248, 30.30617],
  ],
  4: [
    ['ТЦ «Вайнера, 10»', 'ул. Вайнера, 10', 'Площадь 1905 года', 56.83594, 60.59541],
    ['ТРЦ «Уральский двор»', 'ул. Халтурина, 55', 'Уральская', 56.86031, 60.56212],
  ],
  5: [
    ['ТЦ «Баумана, 36»', 'ул. Баумана, 36', 'Площадь Тукая', 55.78987, 49.11752],
    ['ТРЦ «Казанская слобода»', 'просп. Победы, 141', 'Проспект Победы', 55.74913, 49.20984],
  ],
  6: [
    ['ТЦ «Покровка»', 'ул. Большая Покровская, 32', 'Горьковская', 56.31788, 43.99723],
    ['ТРЦ «Стрелка»', 'ул. Должанская, 2', 'Стрелка', 56.33412, 43.96501],
  ],
  7: [
    ['ТЦ «Красный проспект»', 'Красный просп., 29', 'Площадь Ленина', 55.02914, 82.92217],
    ['ТРЦ «Обь»', 'ул. Ватутина, 107', 'Площадь Маркса', 54.96473, 82.93591],
  ],
}

export const shops: ShoppingCenter[] = Object.entries(addresses).flatMap(([id, list]) =>
  list.map(([name, street, station, latitude, longitude], index) => {
    const { entity_id, title } = cityById(Number(id))
    // With entity_id 3, the second shop gets "VL302".
    const source_code = `VL${entity_id}0${index + 1}`
    // Phone endings leave room for five shops per city: a sixth would get the ending meant for the
    // first shop of the next id.
    return {
      source_code,
      name,
      city: title,
      city_id: entity_id,
      street,
      address: `${title}, ${street}`,
      station,
      schedule: 'Пн–Чт 10:00–22:00, Пт–Вс 10:00–23:00',
      phone: `+7 800 555-01-${30 + entity_id * 5 + index}`,
      is_atelier: index === 0 ? '1' : '0',
      shipping_method: 'vlpickup_vlpickup',
      latitude,
      longitude,
      popup_image: `/media/shops/room-${source_code}.svg`,
      main_image: `/media/shops/front-${source_code}.svg`,
      // The others are small and have no plan.
      shop_scheme_image: index < 3 ? `/media/shops/plan-${source_code}.svg` : '',
    }
  }),
)
