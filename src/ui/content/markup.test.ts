import { createTestStore } from '@tests/createTestStore'
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { htmlDecode } from '@/core/parseMarkup'
import { shopPath } from './allowed'
import ServerMarkup from './ServerMarkup'
import { scopeStyles } from './styles'

const router = createRouter({
  history: createMemoryHistory(),
  routes: [{ path: '/:all(.*)*', component: { render: () => null } }],
})
function draw(html: string | null, data = {}) {
  createTestStore()
  const drawn = mount(ServerMarkup, {
    props: { html, data },
    slots: { timer: () => 'T' },
    global: { plugins: [router] },
  })
  return drawn.element.innerHTML
}

test.for([
  ['<img src="x" onerror="alert(1)">', '<img loading="lazy" src="x">'],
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
    '<iframe src="/media/a.html"></iframe><iframe></iframe>',
  ],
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
  ['/shops', '/shops'],
  ['https://shop.example/shops?a=1', '/shops?a=1'],
  ['#top', '#top'],
  ['/media/terms.pdf', undefined],
  ['//other.example/shops', undefined],
  ['https://shop.example.evil/shops', undefined],
] as const)('the link %s', ([address, path]) => {
  createTestStore({ baseUrl: 'https://shop.example' })
  expect(shopPath(address)).toBe(path)
})

test('names with character references are plain text', () => {
  expect(htmlDecode('Брюки &quot;Клёш&quot; &amp; <b>ремень</b>')).toBe('Брюки "Клёш" & ремень')
})
