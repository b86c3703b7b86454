/*
 * Checks a chosen file against the configured formats and size, and reads it into the data URL
 * that a review carries as its image.
 */
import type { BuildConfig } from '@/core/config'
import type { ReviewImage } from '@/data/records/review'

/** Why a file can't be used as a photo; empty if it can. */
export function photoProblem(
  { type, size }: File,
  { uploadFileFormatList, reviewMaxImageSize }: BuildConfig['images'],
) {
  // A format only has to occur within the type, as "png" does in "image/png". Empty files end here
  // too.
  if (!size || !uploadFileFormatList.some(format => type.includes(format))) return 'Не тот формат'
  if (size <= reviewMaxImageSize) return ''
  return 'Файл слишком большой. Попробуйте прикрепить файл размером меньше 10 мб.'
}

export const readPhoto = (file: File) =>
  new Promise<ReviewImage>((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve({ name: file.name, content: String(reader.result) })
    reader.onerror = () => reject(reader.error)
    reader.readAsDataURL(file)
  })
