import type { ReturnItemSelection, ReturnPhotoSlot } from '@/data/records/return'

/** The photos that are needed of a faulty product. */
export const photoSlots = [
  { code: 'photo_tovara_celikom', label: 'Прикрепить фото товара целиком' },
  { code: 'photo_braka', label: 'Прикрепить фото брака' },
  { code: 'photo_vshivnoi_birki', label: 'Прикрепить фото вшивной бирки с маркировкой' },
  { code: 'photo_vnutrennei_birki', label: 'Прикрепить фото внутренней бирки' },
]

export interface TagKind {
  /** The code of the photo that it explains. */
  code: string
  name: string
  description: string
  img: string
}

/** Explains to customers which tag has to be photographed. */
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
/** In bytes. Larger photos are made smaller first. */
export const largestPhoto = 2 * 2 ** 20

export const emptySlots = (reason: string): ReturnPhotoSlot[] =>
  isFaulty(reason) ? photoSlots.map(({ code }) => ({ code })) : []

/** Whether the line has all that its reason needs. */
export function isComplete({ description_type, description, files }: ReturnItemSelection) {
  if (!description_type) return false
  if (!isFaulty(description_type)) return true
  const hasDescription = description.trim() !== '' && description.length <= longestDescription
  return hasDescription && files.length > 0 && files.every(({ content }) => content)
}

/** Why a file can't be used as a photo; empty if it can. */
export function photoProblem({ type, size }: Pick<File, 'type' | 'size'>) {
  if (!/jpeg|png/.test(type)) return 'Не тот формат'
  return size > largestPhoto ? 'Файл слишком большой. Попробуйте прикрепить файл размером меньше 2 мб.' : ''
}

/** "IMG.1.JPG" becomes "photo_braka.JPG". A name without an ending stays as it is. */
export const photoName = (code: string, name: string) =>
  name.includes('.') ? `${code}.${name.split('.').pop()}` : name
