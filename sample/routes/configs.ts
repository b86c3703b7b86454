/*
 * Answers questions about settings from a fixed table, over which each shop's own changes are
 * laid. Both search routes go through `findConfigs` and differ only in the wrapping: one returns
 * the bare list, the other puts it under `items`. A change posted to the test route is seen by
 * later searches in the same shop, while the table itself is never written to. The remaining
 * routes give fixed replies.
 */
import type { Answers, Call } from '../answers'
import type { Shop } from '../Shop'

/**
 * Values are strings throughout, also flags, numbers and JSON, so readers have to parse them. A
 * path may stand here more than once with different scopes, as the phone does for 0 and 1; an
 * entry without a scope counts as 0. The order matters when a question has a size, because the
 * list is cut from its end.
 */
const entries: [path: string, value: string, scope?: number][] = [
  ['vl_bonus_program/general/enabled', '1'],
  ['vl_bonus_program/general/using_bonuses_enabled', '1'],
  ['vlr_ga/general/send_reservation_to_ga_enabled', '0'],
  ['vl2_email_confirmation/confirmation_form/is_email_confirmation_active', '1'],
  ['vl2_email_confirmation/confirmation_form/confirmation_form_title', 'Подтвердите электронную почту'],
  [
    'vl2_email_confirmation/confirmation_form/confirmation_form_text',
    'Мы пришлём чеки и статусы заказов, а также расскажем о закрытых распродажах.',
  ],
  ['vl2_email_confirmation/confirmation_form/page_list', 'home,my-account'],
  ['vl2_email_confirmation/confirmation_form/decline_interval', '86400'],
  ['vl2_email_confirmation/confirmation_form/after_enter_timeout', '30'],
  ['vl2_newsletter/subscription_form/subscription_form_title', 'Письма о моде'],
  [
    'vl2_newsletter/subscription_form/subscription_form_text',
    'Новые коллекции, советы стилистов и приглашения на распродажи. Не чаще одного письма в неделю.',
  ],
  ['vl2_newsletter/subscription_form/page_list', 'home,/catalog'],
  ['vl2_newsletter/subscription_form/guest_decline_interval', '604800'],
  ['vl2_newsletter/subscription_form/after_guest_enter_timeout', '60'],
  ['vlr_bpm/contact/is_not_communication_attributes_visible_on_frontend', '1'],
  ['vlr_catalog/video/enable', '1'],
  [
    'vlr_catalog/category_belongs/categories',
    JSON.stringify({
      1: { category_name: 'Одежда' },
      2: { category_name: 'Обувь' },
      3: { category_name: 'Аксессуары' },
    }),
  ],
  ['vlr_catalog/product_collections/alert_collections', 'SS27,CAPSULE'],
  ['design/head/default_description', 'Одежда, обувь и аксессуары для всей семьи с доставкой по России.'],
  [
    'design/head/default_description',
    'Интернет-магазин «Вельмора»: женская, мужская и детская одежда, обувь и аксессуары. Примерка перед покупкой, доставка по России.',
    1,
  ],
  ['general/store_information/phone', '8 800 555-01-27'],
  ['general/store_information/phone', '8 800 555-01-27', 1],
  ['recommendation_block/listing/enable', '1'],
  ['vlr_seo/category_page/template_title', '{H1} купить {CITY_TITLE} в интернет-магазине «Вельмора»'],
  [
    'vlr_seo/category_page/template_description',
    '{H1}: новые коллекции, примерка перед покупкой и доставка {CITY_TITLE}.',
  ],
  ['vlr_seo/product_page/template_title', '{NAME} — купить {CITY_TITLE} в интернет-магазине «Вельмора»'],
  ['vlr_seo/product_page/template_description', '{NAME}: фото, размеры и наличие в магазинах {CITY_TITLE}.'],
  ['vlr_seo/category_gender/female', 'женские'],
  ['vlr_seo/category_gender/male', 'мужские'],
  ['vlr_home/segments/code', 'audience'],
  ['vlr_home/segments/variant_setter_slider_id', '10'],
  ['vlr_home/segments/is_all_devices', '1'],
  // A tracker loads only if the server's setting `TRACKERS` names it, too.
  ['vl2_tracking/gtm/active', '1'],
  ['vl2_tracking/gtm/account', 'GTM-SAMPLE'],
  ['vl2_tracking/gtm/debug', '0'],
  ['vl2_tracking/rrocket/active', '1'],
  ['vl2_tracking/rrocket/partner_id', 'sample-partner'],
  ['vl2_tracking/rrocket/debug', '0'],
  ['vl2_tracking/vk/active', '1'],
  ['vl2_tracking/vk/pixel_id', 'VK-SAMPLE'],
  ['vl2_tracking/Vk/pricelist_id', '77'],
  ['vl2_tracking/yandex/active', '1'],
]
const newChanges = (): Record<string, string> => ({})
/**
 * `keep` is told which state is meant by nothing but the function it gets, so readers and the
 * writer must all pass this same one.
 */
const getChanges = (shop: Shop) => shop.keep(newChanges)

type Question = Call<{ path: string; size?: number }>

/** The entries at a path or below it; a path may end in "*". */
function findConfigs({ shop, body: { path, size } }: Question) {
  const changes = getChanges(shop)
  const start = path.replace(/\/?\*?$/, '')
  // The slash after the start keeps whole segments together: "vl2_tracking/gtm" finds
  // "vl2_tracking/gtm/active" but would not find a path that begins with "vl2_tracking/gtm2".
  // Without a size, slice returns everything. Changes are looked up by path alone, so one change
  // shows in all scopes of that path.
  return entries
    .filter(([entry]) => entry === start || entry.startsWith(`${start}/`))
    .slice(0, size)
    .map(([path, value, scope_id = 0]) => ({ path, value: changes[path] ?? value, scope_id }))
}

export const configs: Answers = {
  'POST /es/configs': findConfigs,
  'POST /elastic/configs/load-configs': (question: Question) => ({ items: findConfigs(question) }),
  'GET /elastic/configs/internal-configs': () => ({
    biometric: {
      isEnabled: true,
      text: {
        header: 'Вход без пароля',
        description: 'Подтвердите вход отпечатком пальца или лицом',
        successButton: 'Продолжить',
        cancelButton: 'Отмена',
      },
    },
  }),
  'GET /api/ext/image-settings/check-status-external-static-domain': () => ({ isActive: false }),
  'POST /test/configs': ({ shop, body }: Call<{ path: string; value: string }>) => {
    // Replaces the value for this shop only. Searches walk the table, so a path that is not in it
    // can be stored but never appears in a reply.
    getChanges(shop)[body.path] = body.value
  },
}
