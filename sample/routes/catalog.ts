import type { CategoryTreeNode, SidebarMenuReply } from '@/data/records/category'
import type { ProductListReply } from '@/data/records/product'
import type { Answers, Call } from '../answers'
import { attributes } from '../assortment/attributes'
import { additionalCategories, type Category, mainCategories, pathOf } from '../assortment/categories'
import { findProducts, type ProductQuestion, tileInCity } from '../assortment/findProducts'

function toMenu(category: Category, position: number): CategoryTreeNode {
  const { id, name, slug, level, parent, group, rule } = category
  return {
    id,
    name,
    slug,
    url_key: slug.replace(/.*\//, ''),
    level,
    parent_id: parent?.id,
    parents: parent && pathOf(parent).map(({ id }) => ({ id })),
    children_data: category.children.map(toMenu),
    children_count: category.children.length,
    product_count: findProducts({ categoryIds: [id] }, 1).length,
    virtual_rule_query: rule,
    include_in_menu: 1,
    include_in_popup_menu: '1',
    category_belongs_menu: String(group),
    menu_break: '0',
    active_block: 0,
    sort_order: position,
    position,
  }
}

export const catalog: Answers = {
  'GET /elastic/category/load-sidebar-navigation-category-menu': (): SidebarMenuReply => ({
    mainNavigation: mainCategories.map(toMenu),
    additionalNavigation: additionalCategories.map(toMenu),
  }),

  'POST /elastic/product/load-products-for-catalog': ({
    body,
    cityId,
  }: Call<ProductQuestion & { cityId?: number; size?: number; from?: number }>): ProductListReply => {
    const { size = 12, from = 0 } = body
    const city = Number(body.cityId) || cityId
    const found = findProducts(body, city)
    return {
      items: found.slice(from, from + size).map(product => tileInCity(product, city)),
      total: found.length,
      start: from,
    }
  },

  'POST /elastic/attribute/load-attribute-list': ({ body }: Call<{ filterValues: string[] }>) => ({
    items: attributes.filter(({ attribute_code }) => body.filterValues.includes(attribute_code)),
  }),
}
