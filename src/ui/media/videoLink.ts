interface Video {
  /** An address, or a path on the site; "{{size}}" in it stands for the quality. */
  file: string
  quality: string
  baseUrl: string
  isSupportWebm: boolean
}

/** The address of a clip, which names its first frame: that one shows before the clip plays. */
export function videoLink({ file, quality, baseUrl, isSupportWebm }: Video) {
  if (!file) return ''
  const sized = file.replace('{{size}}', () => quality)
  const known = isSupportWebm ? sized : sized.replace('.webm', '.mp4')
  return `${file.startsWith('http') ? '' : baseUrl}${known}#t=0.1`
}
