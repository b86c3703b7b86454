/*
 * Checks the title and the description of a product page for a product that relies on the
 * templates, one without brand and article, one with texts of its own, and no product. Each row's
 * fields are laid over the same base product. The store is filled first, because the generator
 * reads it once, when it is constructed.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import { caseProduct } from '../../../sample/assortment/cases'
import type { Product } from '../records/product'
import { ProductMetaInfoGenerator } from './ProductMetaInfoGenerator'

const product = {
  ...caseProduct('plain').record,
  name: 'Платье «Ива»',
  product_idfmc: 'VM-1',
  manufacturer: 7,
}
const catalogue = 'каталог товаров, доставка одежды и аксессуаров, в наличии все размеры и цвета.'
const prices = 'Низкие цены при покупке в интернет-магазине Вельмора. Наш телефон'

test.for<[string, Partial<Product> | null, { title: string; description: unknown }]>([
  [
    'the templates',
    {},
    {
      title:
        'Платье «Ива» Ленторг VM-1 цены в Москве, купить одежду, каталог, фото товара и доставка в интернет-магазине Вельмора',
      description: `Платье «Ива» Ленторг VM-1 - ${catalogue} ${prices} 8 800 555-01-27`,
    },
  ],
  [
    'without brand and article',
    { manufacturer: 'constructor', product_idfmc: '' },
    {
      title: 'Платье «Ива» цены в Москве, купить одежду, каталог, фото товара и доставка в интернет-магазине Вельмора',
      description: `Платье «Ива» - ${catalogue} ${prices} 8 800 555-01-27`,
    },
  ],
  [
    'texts of its own',
    { meta_title: 'Платье &amp; пояс', meta_description: 'Из льна' },
    { title: 'Платье & пояс', description: 'Из льна' },
  ],
  ['no product', null, { title: '', description: expect.stringContaining('Интернет-магазин') }],
])('a product page is described by %s', async ([, own, { title, description }]) => {
  const { store } = await openApp()
  await store.dispatch('product/resetCurrentProduct')
  // The phone and the default description come from these two configs, so both have to be there
  // before the generator is made.
  await Promise.all([
    store.dispatch('configs/loadConfigs', { key: 'design', size: 400 }),
    store.dispatch('configs/loadConfigs', { key: 'general', size: 200 }),
  ])
  // Turns the base product's 7 into «Ленторг». The row with `constructor` asks for a name that
  // plain objects inherit, and must get no brand.
  store.commit('attribute/UPD_MANUFACTURER_OPTIONS_MAPPING', { 7: 'Ленторг' })
  // `{}` leaves the base product as it is, while null puts no product in the store.
  store.commit('product/product/SET_PRODUCT_CURRENT', own && { ...product, ...own })
  const generator = new ProductMetaInfoGenerator()
  expect(generator.generateMetaTitle()).toBe(title)
  // `toEqual` and not `toBe`, since the last row expects a matcher and not a string.
  expect(generator.generateMetaDescription()).toEqual(description)
})
