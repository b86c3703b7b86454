/** Enough to read a label. Phones take larger pictures. */
const longestSide = 2560

/**
 * Makes a photo smaller if it has more than `limit` bytes. A file that the browser can't read as a picture stays as it
 * is.
 */
export async function shrinkPhoto(file: File, limit: number): Promise<File> {
  if (file.size <= limit || !/jpeg|png/.test(file.type)) return file
  try {
    const picture = await createImageBitmap(file)
    for (let side = longestSide; side > 500; side *= 0.75) {
      const smaller = await draw(picture, side)
      if (smaller && smaller.size <= limit) {
        return new File([smaller], file.name.replace(/(\.\w+)?$/, '.jpg'), { type: smaller.type })
      }
    }
  } catch (failure) {
    console.error(failure)
  }
  return file
}

function draw(picture: ImageBitmap, side: number) {
  const scale = Math.min(1, side / Math.max(picture.width, picture.height))
  const canvas = document.createElement('canvas')
  canvas.width = Math.round(picture.width * scale)
  canvas.height = Math.round(picture.height * scale)
  canvas.getContext('2d')!.drawImage(picture, 0, 0, canvas.width, canvas.height)
  return new Promise<Blob | null>(resolve => canvas.toBlob(resolve, 'image/jpeg', 0.85))
}
