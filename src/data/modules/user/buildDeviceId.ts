const browsers = [
  ['Chrome', 'chrome'],
  ['Safari', 'safari'],
  ['Opera', 'opera'],
  ['MSIE', 'microsoftie'],
  ['Trident/', 'microsoftie'],
  ['Firefox', 'firefox'],
  ['Edge', 'edge'],
] as const

const systems: [RegExp, string][] = [
  [/Windows/, 'windows'],
  [/Android/, 'android'],
  [/OpenBSD/, 'openbsd'],
  [/SunOS/, 'sunos'],
  [/CrOS/, 'chromeos'],
  [/Linux|X11(?!.*CrOS)/, 'linux'],
  [/iPhone|iPad|iPod/, 'ios'],
  [/Mac OS|MacPPC|MacIntel|Mac_PowerPC|Macintosh/, 'macos'],
  [/QNX/, 'qnx'],
  [/UNIX/, 'unix'],
  [/BeOS/, 'beos'],
  [/OS\/2/, 'os/2'],
  [/nuhk|Googlebot|Yammybot|Openbot|Slurp|MSNBot|Ask Jeeves\/Teoma|ia_archiver/, 'searchbot'],
]

/** The browser's name, as the storefront knows it. */
export const browserOf = (userAgent: string) =>
  browsers.find(([key]) => userAgent.includes(key))?.[1] ?? 'unknownbrawser'

/** Tells this device from the customer's others: by the phone's own id, else by what the browser says of itself. */
export function buildDeviceId({ userId = '', uuid = '' }: { userId?: number | string; uuid?: string }): string {
  if (uuid) return btoa(uuid)
  const { userAgent, appVersion } = navigator
  const form = /Mobile|mini|Fennec|Android|iPad|iPod|iPhone/.test(appVersion) ? 'mobile' : 'notmobile'
  const size = `${screen.width || 'unknownwidth'}x${screen.height || 'unknownheight'}`
  const system = systems.find(([pattern]) => pattern.test(userAgent))?.[1] ?? 'unknownos'
  return btoa([userId, form, size, browserOf(userAgent), system].join('/'))
}
