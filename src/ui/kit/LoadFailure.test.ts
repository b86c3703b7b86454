/*
 * Joins the loader of data with the failure notice in a small component, and answers its requests
 * by hand to choose their order.
 */
import { openApp } from '@tests/openApp'
import { flushPromises } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { defineComponent, h } from 'vue'
import { useLoad } from '../useLoad'
import LoadFailure from './LoadFailure.vue'

test('what could not load is asked for again, and only the newest answer counts', async () => {
  const { mount } = await openApp()
  // One entry for each request, settled whenever the test wants.
  const questions: { answer: (text: string) => void; fail: (reason: string) => void }[] = []
  const { data, isLoading, isFailed, load } = useLoad(
    () => new Promise<string>((answer, fail) => void questions.push({ answer, fail })),
  )
  const view = mount(
    defineComponent(
      () => () => (isFailed.value ? h(LoadFailure, { isLoading: isLoading.value, onRetry: load }) : h('p', data.value)),
    ),
  )

  void load()
  questions[0]!.fail('no connection')
  await flushPromises()
  const button = view.get('button')
  await button.trigger('click')
  await button.trigger('click')
  // The first load and one retry: the second click comes while that retry is running and asks
  // nothing.
  expect(questions).toHaveLength(2)

  void load()
  questions[2]!.answer('new')
  // The older request fails after the newer one has answered, and must not bring the failure back.
  questions[1]!.fail('late')
  await flushPromises()
  expect(view.text()).toBe('new')
})
