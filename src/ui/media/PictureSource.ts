/** The addresses of one picture. */
export interface PictureSource {
  /** For windows from 768 px on, and for search engines. */
  src: string
  mobile: string
  highQuality?: string
  mobileHighQuality?: string
}
