import type { StockedProduct } from '../assortment/products'

const clothes = { source_code: 'warehouse', frontend_title: 'Интернет-магазин' }
const shoes = { source_code: 'shoes', frontend_title: 'Склад обуви' }

/** The warehouse that a product is sent from. Products from two warehouses become two orders. */
export const warehouseOf = ({ categories }: StockedProduct) =>
  categories.some(({ slug }) => slug.includes('obuv')) ? shoes : clothes
