import type { ReturnItemSelection, ReturnPhotoSlot } from '@/data/records/return'

/** What a faulty thing is photographed for. */
export const photoSlots = [
  { code: 'photo_tovara_celikom', label: 'Прикрепить фото товара целиком' },
  { code: 'photo_braka', label: 'Прикрепить фото брака' },
  { code: 'photo_vshivnoi_birki', label: 'Прикрепить фото вшивной бирки с маркировкой' },
  { code: 'photo_vnutrennei_birki', label: 'Прикрепить фото внутренней бирки' },
]

export interface TagKind {
  /** Of the photo that it explains. */
  code: string
  name: string
  description: string
  img: string
}

/** What tells customers which tag is meant. */
export const returnTagTypes: TagKind[] = [
  {
    code: 'photo_vshivnoi_birki',
    name: 'Навесная бирка',
    description:
      'Представляет собой элемент из бумаги или картона, которая крепится на одежду в помощью жгута или нити.',
    img: '/assets/images/return-receipt.png',
  },
  {
    code: 'photo_vnutrennei_birki',
    name: 'Внутренняя бирка',
    description:
      'Представляет собой тканевую этикетку, которая вшивается в шов изделия. На ней размещается состав ткани, а также указываются значки по уходу за изделием.',
    img: '/assets/images/return-tag.png',
  },
]

/** Only a faulty thing needs photos and a description. */
export const isFaulty = (reason: string) => reason.toLowerCase() === 'брак'
export const longestDescription = 200
/** Bytes. Larger ones are made smaller first. */
export const largestPhoto = 2 * 2 ** 20

export const emptySlots = (reason: string): ReturnPhotoSlot[] =>
  isFaulty(reason) ? photoSlots.map(({ code }) => ({ code })) : []

/** The line says all that its reason asks for. */
export function isComplete({ description_type, description, files }: ReturnItemSelection) {
  if (!description_type) return false
  if (!isFaulty(description_type)) return true
  const hasDescription = description.trim() !== '' && description.length <= longestDescription
  return hasDescription && files.length > 0 && files.every(({ content }) => content)
}

/** Why a file can't be a photo. */
export function photoProblem({ type, size }: Pick<File, 'type' | 'size'>) {
  if (!/jpeg|png/.test(type)) return 'Не тот формат'
  return size > largestPhoto ? 'Файл слишком большой. Попробуйте прикрепить файл размером меньше 2 мб.' : ''
}

/** "photo_braka.JPG" for "IMG.1.JPG"; a name without an ending stays. */
export const photoName = (code: string, name: string) =>
  name.includes('.') ? `${code}.${name.split('.').pop()}` : name
