/**
 * Keeps the HTML of content blocks in one map, built once when the module loads. Nearly all
 * entries are fixed strings; the payment block alone is put together by code, with one inline
 * picture for each name, so it needs no image files. Some texts hold the mark `{{city_prefix}}`
 * inside a link. Nothing here fills it in, so it reaches the caller as written.
 */
const paymentLogo = (name: string) => {
  // The `xmlns` has to stay: a browser reads an SVG in an `img` as a document of its own and
  // doesn't draw it without the namespace. The text is anchored by its middle at x = 18, half of
  // the 36 units, so "МИР" and "VISA" are both centred. The name goes in as it is, so it must not
  // contain `&` or `<`.
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 36 10"><text x="18" y="9" text-anchor="middle" font-family="sans-serif" font-size="11" font-weight="700">${name}</text></svg>`
  // The picture has double quotes, which would end the `src` attribute if they weren't encoded:
  // `"` becomes `%22`, and the Cyrillic "М" becomes `%D0%9C`. The `alt` gets the plain name, so a
  // name with a double quote would break the tag.
  return `<img src="data:image/svg+xml,${encodeURIComponent(picture)}" alt="${name}">`
}

/** Content blocks, by the name that the app asks for. */
export const blocks: Record<string, string> = {
  footer_payments_pwa: `<p>${['МИР', 'СБП', 'VISA'].map(paymentLogo).join('')}</p>`,
  footer_social_pwa:
    '<ul><li><a href="https://t.me/" target="_blank" rel="noopener">Telegram</a></li><li><a href="https://vk.com/" target="_blank" rel="noopener">ВКонтакте</a></li></ul>',

  product_delivery_pwa:
    '<h3>Доставка</h3><p>Курьер привезёт до трёх размеров на выбор и подождёт пятнадцать минут, пока вы примеряете. <a href="{{city_prefix}}/dostavka-tovarov">Сроки и цены</a></p>',
  'reserve-modal':
    '<p>Вещь будет ждать вас два дня. Продавец позвонит, если заметит дефект или не найдёт нужного размера.</p>',

  job_top_pwa:
    '<h1>Работа в «Вельморе»</h1><p>Шестнадцать магазинов, ателье и склад, на котором не нужно кричать. Учим с нуля и платим дважды в месяц.</p>',
  job_about: '<h2>Что мы ценим</h2><p>Вкус, внимательность и честный ответ «вам это не идёт».</p>',
  about_vacancy_pwa:
    '<div class="about-vacancy"><h2>Кого ищем сейчас</h2><ul><li>Продавец-стилист, Москва и Казань</li><li>Портной в ателье, Санкт-Петербург</li><li>Кладовщик, Екатеринбург</li></ul></div>',
  job_contacts_pwa:
    '<div class="job-contact"><h2>Отдел кадров</h2><p><a href="mailto:job@velmora.example">job@velmora.example</a><br>Отвечаем за два рабочих дня.</p></div>',

  akit: '<div><iframe class="akit-frame" src="/media/akit.html" title="Подбор образа"></iframe></div>',

  'approve-push': '<p>На другом телефоне уже включены уведомления. Получать коды и статусы заказов на этом?</p>',
  mobile_different_version: '<p>Вышла новая версия приложения. Обновите его, чтобы оформлять заказы без ошибок.</p>',
  sending_checks_terms:
    '<p>Кассовые чеки придут на вашу электронную почту. Бумажный чек можно попросить в любом магазине.</p>',
  loyalty_agreement:
    '<p>Вступая в клуб, вы соглашаетесь с <a href="{{city_prefix}}/loyalty-program">правилами программы</a>. Выйти из неё можно в любой день.</p>',
  bonus_popup_rules:
    '<p>Один бонус равен рублю. Бонусами можно оплатить до 10% покупки.</p><p class="loyalty-bottom-block">Бонусы за покупку можно тратить, как только вы её получили, и ещё 180 дней.</p>',
  bonus_popup_cashback: '<p>Бонусы за покупки действуют 180 дней со дня, когда вы получили заказ.</p>',
  bonus_popup_promo: '<p>Подарочные бонусы сгорают в день, который указан рядом с суммой.</p>',

  requisite_request_card:
    '<p>Номер карты указан на её лицевой стороне. Срок действия и код с обратной стороны не нужны.</p>',
  requisite_request_name: '<p>Имя и фамилия — как в договоре с банком, на русском языке.</p>',
  requisite_counter_owner: '<p>Счёт должен принадлежать тому, кто оформлял заказ.</p>',
  requisite_warning: '<p>Проверьте реквизиты: банк возвращает ошибочный перевод до десяти дней.</p>',
  'return-delivery-terms-main-regions': '<p>Курьер заберёт посылку бесплатно в любой день с 10 до 21.</p>',
  'return-delivery-terms-not-main-regions':
    '<p>Отправьте посылку почтой. Стоимость пересылки вернём вместе с деньгами за товар.</p>',
  'return-to-shop-terms': '<p>Возьмите с собой паспорт и распечатанное заявление: деньги вернём в день обращения.</p>',
  'return-courier-terms': '<p>Вложите подписанное заявление в посылку и не заклеивайте её до приезда курьера.</p>',
}
