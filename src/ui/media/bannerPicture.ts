import { getResizedImageUrl } from '@/core/getResizedImageUrl'
import type { PictureSource } from './PictureSource'

type Size = readonly [width: number, height: number]
type Path = string | null | undefined

/** A banner's pictures for wide and for narrow windows, by their paths. If there is only one, it is for both. */
export function bannerPicture([wide, narrow]: [Path, Path], wideSize: Size, narrowSize: Size): PictureSource {
  const resized = (path: Path, size: Size) => getResizedImageUrl(path && `/${path.replace(/^\/+/, '')}`, ...size)
  return { src: resized(wide || narrow, wideSize), mobile: resized(narrow || wide, narrowSize) }
}
