/** Pages as the shop's editors write them, with their mistakes. */
export const markupSamples = {
  boxes:
    '<promo-box tone="dark" onclick="pwned()">Текст <b>жирный</b> <a href="/shops">Магазины</a></promo-box><h3 @click="open = !open">Ещё</h3><p v-show="open">Скрытое</p>',
  cover:
    '<style>#cover { transform: none; position: absolute; inset: 0; z-index: 999999; background: red }</style><p id="cover" class="test-fixed">x</p>',
  strip: '<p>Скидки <b>до 50%</b> <a href="{{city_prefix}}/catalog/sale">в каталог</a>, до конца {timer}</p>',
  sections: `<style>body { font-size: 18px } header, .note { color: red } @media (min-width: 600px) { .note b { color: blue } } @font-face { font-family: Roboto; src: url(x) }</style>
<h1 :class="pageClasses">Возврат</h1><p class="note bg-cl-gold" style="position: fixed; top: 0; color: green">Почитайте <b>условия</b>
<p>Ещё абзац без конца
<div class="accordion-default" v-for="x in 3">
  <section data-name="good"><h3 data-role="title" :class="{ active: collapseList.good }" @click="collapseList.good = !collapseList.good">Товар хорошего качества</h3>
    <div v-show="collapseList.good" class="flex">Вернуть можно за 14 дней. <router-link to="/kazan/return">Подробнее</router-link></div></section>
  <section data-name="poor"><h3 data-role="title" :class="collapseList.poor ? 'active' : 'close'" @click="collapseList.poor = !collapseList.poor">Товар с дефектом</h3>
    <template v-if="collapseList.poor"><ul><li>Паспорт<li>Чек</ul></template><p v-else>Закрыто</p></section>
</div>
<ul role="tablist"><li data-toggle="switch" :class="{ 'tab-opened': activeTab === 'men' }" @click="activeTab = 'men'">Мужчинам</li><li data-toggle="switch" :class="{ 'tab-opened': activeTab === 'women' }" @click="activeTab = 'women'">Женщинам</li></ul>
<div class="tab-panes"><div class="tab-pane" :class="{ 'tab-active': activeTab === 'men' }">46–60</div><div class="tab-pane" :class="{ 'tab-active': activeTab === 'women' }">40–56</div></div>
<table class="table-sizes"><tr><th>RU<th>EU<tr><td>44<td>38</table>
<a :href="manageLoyaltyLink">Клуб</a> <a href="#top">Наверх</a> <a href="/shops">Магазины</a> <a href="https://outside.example/" target="_blank">Другой сайт</a> <a href="/media/terms.pdf">Условия, PDF</a> <a href="tel:+78000000000">8 800</a> <a href="javascript:alert(1)">Плохая</a>
<button @click="$emit('init-video')">Видео</button>
<form action="/catalog/search" method="get"><label>Поиск <input name="q" required></label><select name="size"><option value="44">44<option value="46" selected>46</select><textarea name="text">Текст</textarea><button>Найти</button></form>
<svg viewBox="0 0 10 10" width="20"><path d="M0 0h10v10z" fill="red"/></svg>`,
  builder: `<style>#html-body .intro{justify-content:flex-start;display:flex;flex-direction:column;background-position:left top}</style>
<div class="intro"><h2>&#1051;&#1091;&#1082;&#1073;&#1091;&#1082; &#39;27</h2>
<div class="pagebuilder-slider"><div data-content-type="slide"><div data-element="wrapper" data-background-images='{\\"desktop_image\\":\\"https://shop.example/media/a.jpg\\"}'><a data-element="link" href="https://shop.example/catalog/new">x</a></div></div><div data-content-type="slide"><div data-element="wrapper" data-background-images="{}"></div></div></div>
<figure class="content-image width500 height300 mobileWidth320"><img data-element="desktop_image" src="/media/b.jpg" alt="Пальто"><img data-element="mobile_image" src="/media/c.jpg" alt=""></figure>
<div data-appearance="carousel"><div data-element="product-slider">[{"id":1,"name":"Пальто \\"Осень\\" O'Neill","regular_price":"1999.00","url_key":"palto","image":"/p.jpg"},{"id":2}]</div></div>
<div class="content-video width640 height360 loop"><video data-element="video" src="/media/v.mp4" autoplay></video></div>
<div class="content-video width640"><iframe data-element="video" src="https://www.youtube.com/embed/x" allowfullscreen></iframe></div>
<look-video src="/media/w.mp4" :is-loop="true" /><p>После видео</p></div>`,
}
