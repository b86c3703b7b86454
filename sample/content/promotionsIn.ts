/*
 * Gives the promotions that a city has, from a fixed list in which some are tied to certain
 * cities.
 */
import type { PromoAction } from '@/data/records/promoAction'
import { dayAhead } from '../assortment/products'

interface Promotion extends PromoAction {
  /** If given, other cities don't have it. */
  cityIds?: number[]
}

/**
 * A function, so that the end dates are worked out anew on each call and don't stay as they were
 * at load.
 */
const promotions = (): Promotion[] => [
  {
    id: 1,
    title: 'Неделя платьев: −20% на второе',
    url_key: 'nedelya-platev',
    additional_picture: 'scenes/vecher.svg',
    active_to: dayAhead(6),
  },
  {
    id: 2,
    title: 'Две рубашки по цене одной',
    url_key: 'dve-rubashki',
    additional_picture: 'scenes/svezhie-rubashki.svg',
    active_to: dayAhead(12),
  },
  {
    id: 3,
    title: 'Куртка на вырост: обменяем размер бесплатно',
    url_key: 'kurtka-na-vyrost',
    additional_picture: 'scenes/detskiy-dvor.svg',
  },
  {
    id: 4,
    title: 'Ночь распродаж в «Вельморе» на Тверской',
    url_key: 'noch-rasprodazh',
    additional_picture: 'scenes/vesennie-palto.svg',
    active_to: dayAhead(3),
    cityIds: [1],
  },
]

/**
 * City 1 gets all four, other cities three. `cityIds` is taken off before the answer.
 */
export const promotionsIn = (cityId: number): PromoAction[] =>
  promotions()
    .filter(({ cityIds }) => !cityIds || cityIds.includes(cityId))
    .map(({ cityIds: _, ...promotion }) => promotion)
