/** Replaced by the real one. */
export interface BuildConfig {
  isIosApp: boolean
  isAndroidApp: boolean
  i18n: { currencySign: string; currencySignPlacement: string }
}
