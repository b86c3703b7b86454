/*
 * Checks when a line of a return is complete, which files pass as photos and how they are named.
 */
import { expect, test } from 'vitest'
import type { ReturnItemSelection } from '@/data/records/return'
import { emptySlots, isComplete, photoName, photoProblem } from './returnPhotos'

/**
 * Fills the first `count` of the four slots, so `photos(3)` leaves one without a picture.
 */
const photos = (count: number) =>
  emptySlots('Брак').map((slot, index) => (index < count ? { ...slot, content: 'data:' } : slot))

test.for([
  ['no reason', { description_type: '' }, false],
  ['a reason that asks for nothing', { description_type: 'Не подошел размер' }, true],
  ['three photos', { files: photos(3) }, false],
  ['no description', { description: ' ' }, false],
  ['all of it', { description: 'ш'.repeat(200) }, true],
  ['too long a description', { description: 'ш'.repeat(201) }, false],
])('a faulty thing with %s', ([, changes, expected]) => {
  // Starts from a faulty line that has everything; each case then changes one thing. The longest
  // description allowed has 200 characters, so 201 fail.
  const line = { description_type: 'Брак', description: 'Шов', files: photos(4), ...(changes as object) }
  expect(isComplete(line as ReturnItemSelection)).toBe(expected)
})

test('photos are pictures of up to 2 MB, named after what they show', () => {
  // Exactly 2 * 1024 * 1024 bytes, which is still allowed; one byte more is too large.
  const largest = { type: 'image/jpeg', size: 2_097_152 }
  expect(photoProblem(largest)).toBe('')
  expect(photoProblem({ ...largest, size: 2_097_153 })).toContain('слишком большой')
  expect(photoProblem({ type: 'image/gif', size: 1 })).toBe('Не тот формат')
  // Only the part after the last dot is kept, in its own case.
  expect(photoName('photo_braka', 'IMG.1.JPG')).toBe('photo_braka.JPG')
  expect(photoName('photo_braka', 'IMG')).toBe('IMG')
})
