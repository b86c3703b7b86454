import { createTestStore } from '@tests/createTestStore'
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { htmlDecode } from '@/core/parseMarkup'
import { geo } from '@/data/modules/geo'
import { editorsAddress, isShopPage } from './editorsAddress'
import ServerMarkup from './ServerMarkup'
import { scopeStyles } from './styles'

const router = createRouter({
  history: createMemoryHistory(),
  routes: [{ path: '/:all(.*)*', component: { render: () => null } }],
})
function draw(html: string | null, data = {}) {
  const store = createTestStore()
  store.register('geo', geo)
  const drawn = mount(ServerMarkup, {
    props: { html, data },
    slots: { timer: () => 'T' },
    global: { plugins: [router, store] },
  })
  return drawn.element.innerHTML
}

test.for([
  ['<img src="x" onerror="alert(1)">', '<img loading="lazy" src="/x">'],
  ['<script>alert(1)</script><p>a</p>', '<p>a</p>'],
  ['<a href=" java\nscript:alert(1)">a</a>', '<a>a</a>'],
  ['<a href="{{js}}">a</a>', '<a>a</a>'],
  ['<svg><foreignObject><img></foreignObject><path d="M0 0"></path></svg>', '<svg><path d="M0 0"></path></svg>'],
  ['<p style="position: fixed; color: red; background: url(javascript:a)">a</p>', '<p style="color: red;">a</p>'],
  ['{{ constructor }} {{name}} {toString} {timer}', '{{ constructor }} &lt;b&gt; {toString} T'],
  ['<img data-src="/a.jpg" src="/dot.gif">', '<img loading="lazy" data-src="/a.jpg" src="/a.jpg">'],
  ['<big-deal><p>kept</p></big-deal>', '<p>kept</p>'],
  [
    '<a href="tel:1"><router-link to="/shops"><b v-if="no">a</b><i v-else>b</i></router-link></a>',
    '<a href="tel:1"><b hidden="">a</b><i>b</i></a>',
  ],
  [
    '<iframe src="/media/a.html"></iframe><iframe src="/media/../cart"></iframe>',
    '<iframe src="/media/a.html"></iframe>',
  ],
  [
    '<iframe width="1280" height="720" src="//rutube.ru/a"></iframe><iframe style="width: 9px; height: 4px" src="http://rutube.ru/a"></iframe>',
    '<iframe width="1280" height="720" src="https://rutube.ru/a" style="aspect-ratio: 1280 / 720;"></iframe><iframe style="width: 9px; aspect-ratio: 9 / 4;" src="https://rutube.ru/a"></iframe>',
  ],
  ['<a name="low">a</a>', '<a id="low">a</a>'],
  ['<table><tbody></tbody></table>', '<div class="table-place"><table><tbody></tbody></table></div>'],
  [null, ''],
] as const)('%s', ([html, drawn]) => {
  expect(draw(html, { js: 'javascript:alert(1)', name: '<b>' })).toBe(drawn)
})

test.for([
  ['p, body > a { color: red }', '.s p,.s > a{color: red}'],
  ['} body { display: none', ''],
  ['~ p { color: red } body + p, a ~ p { color: red }', '.s a ~ p{color: red}'],
  ['@import "x"; @media print { html p { margin: 0 } }', '@media print{.s p{margin: 0}}'],
  ['a[x="{color:red} body{color:red} "] {}', '.s {color:red}'],
] as const)('the stylesheet %s', ([css, scoped]) => expect(scopeStyles(css, 's')).toBe(scoped))

test.for([
  [' /shops ', '/shops', true],
  ['actions', '/actions', true],
  ['https://www.shop.example/shops?a=1', '/shops?a=1', true],
  ['www.shop.example/shops', '/shops', true],
  ['http://www.shop.example?a=1', '/?a=1', true],
  ['/search?a=1&amp;b=2', '/search?a=1&b=2', true],
  ['#top', '#top', true],
  ['media/terms.pdf', '/media/terms.pdf', false],
  ['www.other.example', 'https://www.other.example', false],
  ['vk.com/velmora', 'https://vk.com/velmora', false],
  ['магазин.рф', 'https://магазин.рф', false],
  ['terms.pdf', '/terms.pdf', false],
  ['//other.example/shops', 'https://other.example/shops', false],
  ['https://www.shop.example.evil/shops', 'https://www.shop.example.evil/shops', false],
  ['hello@shop.example', 'mailto:hello@shop.example', false],
  ['mailto:hello@shop.example', 'mailto:hello@shop.example', false],
  ['+7 (800) 555–01-27', 'tel:+78005550127', false],
  [88005550127, 'tel:88005550127', false],
  ['/sale/11-11', '/sale/11-11', true],
  ['java\nscript:alert(1)', '', false],
  [' ', '', false],
  [undefined, '', false],
] as const)('the address "%s" means "%s"', ([written, address, isPage]) => {
  createTestStore({ baseUrl: 'https://www.shop.example' })
  expect([editorsAddress(written), isShopPage(address)]).toEqual([address, isPage])
})

test('the phone app finds files on the site', () => {
  createTestStore({ baseUrl: 'https://shop.example', isMobileApp: true })
  expect(['media/terms.pdf', '/shops'].map(editorsAddress)).toEqual(['https://shop.example/media/terms.pdf', '/shops'])
})

test('names with character references are plain text', () => {
  expect(htmlDecode('Брюки &quot;Клёш&quot; &amp; <b>ремень</b>')).toBe('Брюки "Клёш" & ремень')
})
