/*
 * Runs fixture products and customers through the price calculation and the discount explanation
 * together, and checks that the two agree. Each row of the table overrides parts of a default
 * question, a guest looking at a dress for 1000 without discounts. `tell` drops a promotion that
 * is over, asks for the explanation, then for the price, and returns both as one short list. The
 * fixtures share ids, a level and prices that must match each other, so changing one number shifts
 * the expected results of several rows.
 */
import { expect, test } from 'vitest'
import type { Product } from '../records/product'
import { type DiscountPresentation, getDiscountPresentation } from './discountPresentation'
import { getProductPrice, type PriceQuestion, withoutEndedPromotion } from './productPrice'

/**
 * Fixed, so that rows don't depend on the day they run. The row whose promotion ends at 12:00:00
 * hits exactly this moment: an end must be later than now to count, so it is already over.
 */
const now = Date.parse('2027-01-01T12:00:00+03:00')
/**
 * `childId` has to equal the segment's and `product_idfmc` the bonuses' `idmfc`, both by strict
 * comparison, or those discounts are ignored.
 */
const dress = { childId: 7, product_idfmc: '77', regular_price: 1000, special_price: null, sale_price: null }
const rules = [{ rule_id: 1, text: 'Неделя платьев', discount_amount: 200 }]
const promotion = { id: 5, text: 'Неделя платьев', price: 800, date_end: '2027-01-02 00:00:00', rules_info: rules }
/**
 * With the strip shown, these two flags keep the price at 1000 and the percent at 0. Without the
 * strip the same promotion gives 800 and 20.
 */
const individual = { ...promotion, force_to_show_stretch: true, is_show_discount_as_individual_price: true }
/**
 * The key must match `level_${level}` of the question, so a customer of level 3 finds nothing
 * here. A total of 930 saves 70 of 1000, hence 7 percent. `fields` comes last to replace the empty
 * `discount_info`.
 */
const level = (total: number, fields = {}) => ({
  level_7: { personal_discount: [{ rule_id: 3 }], total, total_amount: total, discount_info: [], ...fields },
})
const member = { isSignedIn: true, level: 7 }
/**
 * Its 600 is looked up first, before level, promotion and catalogue rule.
 */
const segment = { childId: 7, total_amount: 600, discount_info: [{ title: 'Для вас', amount: 400 }] }
/**
 * Counts only while `price` equals what the customer would pay without bonuses: 900 fits
 * `catalogRule`, and 810 left to pay makes 19 percent off 1000. Rows with another price override
 * it.
 */
const bonuses = { idmfc: '77', price: 900, amount: 90, price_after_bonuses: 810 }

type Asked = Omit<Partial<PriceQuestion>, 'product'> & { product?: object; isStripAllowed?: boolean }
/** What the page says: the price, what is struck out, the percent, and how the discount is explained. */
function tell({ product, isStripAllowed = true, ...asked }: Asked) {
  // The ended promotion has to go before either function is asked, as `getProductPrice` takes a
  // promotion's price without looking at its date.
  const question = {
    product: withoutEndedPromotion({ ...dress, ...product } as unknown as Product, now),
    level: 0,
    isSignedIn: false,
    segment: null,
    bonuses: null,
    ...asked,
  }
  // Asked before the price, because the price depends on whether the strip was chosen.
  const told = getDiscountPresentation({ ...question, isStripAllowed })
  const price = getProductPrice({ ...question, isStripShown: told.kind === 'strip' })
  const shown = price.isWithBonuses ? `${price.shownPrice} с бонусами` : price.shownPrice
  return [shown, price.oldPrice, price.totalDiscountPercent, explain(told)]
}
/**
 * A list without lines stays an empty list, distinct from 'none'.
 */
const explain = (told: DiscountPresentation) =>
  told.kind === 'list' ? told.lines.map(({ label, discount_amount }) => `${label} ${discount_amount}`) : told.kind

/**
 * The row of type 'total' repeats the sum, and the expected explanations leave it out.
 */
const catalogRule = {
  price_rule: 900,
  discount_info: [
    { title: 'Скидка', amount: 100 },
    { type: 'total', amount: 100 },
  ],
}

// A special price is struck out against 1000 but has percent 0, since the percent counts only
// reductions from segment, level, promotion, rule or bonuses.
test.for<[string, Asked, ReturnType<typeof tell>]>([
  ['nothing off', {}, [1000, null, 0, 'none']],
  ['a rule that takes nothing off', { product: { price_rule: 1000 } }, [1000, null, 0, 'none']],
  ['a rule of the catalogue', { product: catalogRule }, [900, 1000, 10, ['Скидка 100']]],
  ['a special price', { product: { special_price: 700 } }, [700, 1000, 0, 'none']],
  ['a price above the regular one', { product: { price_rule: 1200 } }, [1200, null, 0, 'none']],

  ['a promotion', { product: { stretch_mark: promotion } }, [800, 1000, 20, 'strip']],
  [
    'one over this second',
    { product: { stretch_mark: { ...promotion, date_end: '2027-01-01 12:00:00' } } },
    [1000, null, 0, 'none'],
  ],
  ['one without an end', { product: { stretch_mark: { ...promotion, date_end: '' } } }, [1000, null, 0, 'none']],
  [
    'one that is not for this customer',
    { product: { stretch_mark: promotion }, isStripAllowed: false },
    [800, 1000, 20, 'none'],
  ],
  [
    'one with several rules',
    { product: { stretch_mark: { ...promotion, rules_info: [...rules, ...rules] } } },
    [800, 1000, 20, ['Неделя платьев 200', 'Неделя платьев 200']],
  ],
  [
    'one told line by line',
    { product: { stretch_mark: { ...promotion, force_to_show_details: true } } },
    [800, 1000, 20, ['Неделя платьев 200']],
  ],
  ['one told as the price of one customer', { product: { stretch_mark: individual } }, [1000, null, 0, 'strip']],
  [
    'one told so, for whom the strip does not show',
    { product: { stretch_mark: individual }, isStripAllowed: false },
    [800, 1000, 20, 'none'],
  ],
  [
    'one told so, with a segment',
    { ...member, segment, product: { stretch_mark: individual } },
    [600, 1000, 40, ['Для вас 400']],
  ],
  [
    'the promotion for guests, signed in',
    { product: { stretch_mark: { ...individual, id: 251 } }, isSignedIn: true },
    [800, 1000, 20, 'none'],
  ],

  [
    'a loyalty level',
    {
      ...member,
      product: {
        prices_by_discount_levels: level(930, {
          discount_info: [{ group: 'sales_rule_discount_card', title: 'Карта', amount: 70 }],
        }),
      },
    },
    [930, 1000, 7, ['Карта 7% 70']],
  ],
  [
    'a level in a text',
    {
      ...member,
      product: {
        prices_by_discount_levels: level(930, { discount_info: [{ label: 'Скидка {percent}%', amount: '70' }] }),
      },
    },
    [930, 1000, 7, ['Скидка 7% 70']],
  ],
  [
    "another level's price",
    { isSignedIn: true, level: 3, product: { prices_by_discount_levels: level(930) } },
    [1000, null, 0, 'none'],
  ],
  [
    'a level within a promotion',
    {
      ...member,
      product: {
        stretch_mark: {
          ...promotion,
          prices_by_discount_levels: level(750, { discount_info: [{ text: 'Карта', discount_amount: 250 }] }),
        },
      },
    },
    [750, 1000, 25, ['Карта 250']],
  ],

  [
    'a segment before all else',
    { ...member, segment, product: { ...catalogRule, stretch_mark: promotion } },
    [600, 1000, 40, ['Для вас 400']],
  ],
  [
    "another size's segment",
    { ...member, segment: { ...segment, childId: 8 }, product: catalogRule },
    [900, 1000, 10, ['Скидка 100']],
  ],
  [
    'a segment that tells nothing',
    { ...member, segment: { ...segment, discount_info: [] }, product: catalogRule },
    [600, 1000, 40, []],
  ],
  [
    'a coupon',
    { ...member, segment: { ...segment, discount_info: [{ coupon: 'MAY', title: 'Май', amount: 400 }] } },
    [600, 1000, 40, ['Промокод 400']],
  ],

  [
    'bonuses',
    { ...member, bonuses, product: catalogRule },
    ['810 с бонусами', 1000, 19, ['Скидка 100', 'Скидка бонусными рублями 90']],
  ],
  [
    'bonuses where nothing else is off',
    { ...member, bonuses: { ...bonuses, price: 1000 } },
    ['810 с бонусами', 1000, 19, ['Скидка бонусными рублями 90']],
  ],
  [
    'bonuses beside the price of one customer',
    { ...member, bonuses: { ...bonuses, price: 800 }, product: { stretch_mark: individual } },
    [1000, null, 0, 'strip'],
  ],
  [
    'no bonuses to spend',
    { ...member, bonuses: { ...bonuses, amount: 0 }, product: catalogRule },
    [900, 1000, 10, ['Скидка 100']],
  ],
  [
    'bonuses of another price',
    { ...member, bonuses: { ...bonuses, price: 950 }, product: catalogRule },
    [900, 1000, 10, ['Скидка 100']],
  ],
  [
    'bonuses and segment after the sign-out',
    { segment, bonuses, product: catalogRule },
    [900, 1000, 10, ['Скидка 100']],
  ],
])('the price with %s', ([, asked, expected]) => {
  expect(tell(asked)).toEqual(expected)
})
