/*
 * Makes up a product's reviews so that their number and average agree with its record. The stars
 * are settled first, as a list with a fixed sum, and each star count then becomes one review with
 * a text to match. One random generator, made from the product's id, is shared by both steps, so
 * the order of the draws is part of the result.
 */
import { createRandom } from '../assortment/createRandom'
import type { StockedProduct } from '../assortment/products'

const names = [
  'Анна',
  'Мария К.',
  'Ольга',
  'Екатерина В.',
  'Наталья',
  'Светлана',
  'Ирина П.',
  'Юлия',
  'Татьяна',
  'Дмитрий',
  'Алексей',
  'Elena',
  'Людмила Степановна',
  'Вероника',
  'Полина',
  'Сергей М.',
]
/** How a size can fit. */
export const fits = ['Соответствует размеру', 'Маломерит', 'Большемерит']

/** What customers say, by the stars that they give. */
const openings: Record<number, string[]> = {
  5: [
    'Очень довольна покупкой!',
    'Вещь превзошла ожидания.',
    'Сидит идеально, будто шили на меня.',
    'Ношу уже второй месяц, выглядит как новая.',
    'Брала по совету подруги и не пожалела.',
    'Цвет в жизни ещё красивее, чем на фото.',
  ],
  4: [
    'Хорошая вещь за свои деньги.',
    'В целом всё понравилось.',
    'Красиво, но пришлось немного укоротить.',
    'Хорошо сидит, ткань чуть мнётся.',
  ],
  3: ['Неплохо, но ожидала большего.', 'Вещь симпатичная, а вот пуговицы пришлось перешить.', 'На фото цвет теплее.'],
  2: ['Не моё: ткань плотнее, чем кажется на фото.', 'Размер не угадала, вернула.'],
  1: ['Пришла с затяжкой, вернула в магазин.'],
}
const details = [
  'Ткань мягкая, не просвечивает.',
  'После стирки форму не потеряла.',
  'Рост 168, рукав в самый раз.',
  'Доставили за два дня, курьер дождался примерки.',
  'Швы ровные, нитки нигде не торчат.',
  'Хорошо сочетается с тем, что уже есть в шкафу.',
  'Беру такую же в другом цвете.',
  'Спина закрыта, в офис можно спокойно надеть.',
  '',
]
/**
 * The position matters: the first answer goes to reviews of 4 or 5 stars, the other two to those
 * of 3 or fewer.
 */
const answers = [
  'Спасибо за тёплые слова! Носите с удовольствием.',
  'Благодарим за отзыв. Передали ваши замечания конструкторам.',
  'Жаль, что вещь не подошла. Вернуть её можно в любом магазине в течение 14 дней.',
]

/** As many reviews as the product's tile says, with the same average. They are the same at each call. */
export function reviewsOf({ record, sizes }: StockedProduct) {
  const count = record.rating_count ?? 0
  const random = createRandom(record.id)
  // The rating is in percent and a star is worth 20, so 10 reviews at 90 percent share 90 * 10 /
  // 20 = 45 stars.
  const stars = spreadStars(count, Math.round((record.rating_summary! * count) / 20), random)
  const pictures = record.media_gallery ?? []
  return stars.map((rating, index) => {
    // Counts back from a fixed moment, not from now, so that the dates stay the same. Reviews are
    // 12 hours apart, and the random part of at most 40,000 seconds is shorter than that, so they
    // stay sorted from newest to oldest.
    const written = new Date(Date.UTC(2026, 11, 28, 18) - index * 43_200_000 - random.between(0, 40_000) * 1000)
    const text = (date: Date) => date.toISOString().slice(0, 19).replace('T', ' ')
    // Reviews of 3 stars or fewer all get an answer, the others by chance. It is dated 25 hours
    // after the review.
    const isAnswered = rating < 4 || random.isTrue(0.2)
    return {
      nickname: random.pick(names),
      created_at: text(written),
      rating_summary: rating * 20,
      detail: `${random.pick(openings[rating])} ${random.pick(details)}`.trim(),
      size: random.pick(sizes).label,
      fit_to_size: random.isTrue(0.75) ? fits[0] : random.pick(fits),
      images: random.isTrue(0.15)
        ? pictures.slice(0, random.between(1, 3)).map(({ image }) => `catalog/product${image}`)
        : [],
      answer: isAnswered ? answers[rating > 3 ? 0 : random.between(1, 2)] : '',
      answer_date: isAnswered ? text(new Date(written.getTime() + 90_000_000)) : '',
    }
  })
}

/** The stars of `count` reviews, `total` together. Some are far from the average. */
function spreadStars(count: number, total: number, random: ReturnType<typeof createRandom>) {
  // A count of 0 stays 0 here instead of dividing by zero, and the list comes out empty.
  const low = count && Math.floor(total / count)
  // The first reviews take the remainder, one star each, so the sum is exact: 45 stars for 10
  // reviews give a low of 4, then five 5s and five 4s.
  const stars = Array.from({ length: count }, (_, index) => low + (index < total - low * count ? 1 : 0))
  // Each round moves one star from one review to another, which spreads the ratings but keeps
  // their sum. 10 reviews get 2 rounds.
  for (let round = 0; round < count / 6; round++) {
    const [up, down] = [random.between(0, count - 1), random.between(0, count - 1)]
    // Keeps ratings between 1 and 5, the range that has texts in openings.
    if (up !== down && stars[up] < 5 && stars[down] > 1) {
      stars[up]++
      stars[down]--
    }
  }
  // Until now the higher ratings stand at the front, where they would all go to the newest
  // reviews.
  return random.shuffle(stars)
}
