/**
 * Describes the slides of the phone app's welcome guide and lists them in the order they are
 * shown. The homepage module copies the list into its state at setup, and its getModalGuide getter
 * picks the slides that fit the phone, keeping their order. The last slide asks for no permission
 * and is meant for both systems, so the guide ends with it on either.
 */
export type PermissionType = 'geolocation' | 'push-notifications' | 'track-actions' | 'close-guide'

/**
 * A closed set: a slide with another icon name does not compile until the name is added here.
 */
export type GuideIcon =
  'mapPoint' | 'shirt' | 'truck' | 'star' | 'truckInCircle' | 'hangerInCircle' | 'boxInCircle' | 'guarantee'

export interface WelcomeGuideSlide {
  /** Its picture's file. */
  imageSrc: string
  title: string
  /**
   * May be empty, as on the last slide.
   */
  text: string
  permissionType: PermissionType
  /**
   * Not the whole rule: getModalGuide also shows the notification slide on Android from SDK 33,
   * though only iOS is named there.
   */
  os: ('android' | 'ios')[]
  /**
   * May be empty, as on the slide about tracking.
   */
  listItems: { iconComponent: GuideIcon; text: string }[]
}

/** What the phone app tells and asks at its first start. */
export const welcomeGuideSlides: WelcomeGuideSlide[] = [
  {
    imageSrc: 'photoAskTrackGeo.png',
    title: 'запрос на отслеживание геопозиции пользователя',
    text: 'Предоставьте доступ к геопозиции, и получайте следующую информацию:',
    permissionType: 'geolocation',
    os: ['android', 'ios'],
    listItems: [
      { iconComponent: 'mapPoint', text: 'Ближайшие магазины и пункты выдачи' },
      { iconComponent: 'shirt', text: 'Товары доступные для доставки в ваш город' },
      { iconComponent: 'truck', text: 'Условия доставки в ваш город' },
    ],
  },
  {
    imageSrc: 'photoAskSetPush.png',
    title: 'разрешение на отправку уведомлений',
    text: 'Включите уведомления, чтобы первыми узнавать о:',
    permissionType: 'push-notifications',
    os: ['ios'],
    listItems: [
      { iconComponent: 'star', text: 'Новинках' },
      { iconComponent: 'star', text: 'Персональных скидках' },
      { iconComponent: 'star', text: 'Закрытых распродажах' },
      { iconComponent: 'star', text: 'Бонусах и подарках' },
    ],
  },
  {
    imageSrc: 'photoAskTrackActions.png',
    title: 'Разрешение отслеживать Ваши действия',
    text: 'Мы хотим использовать ваши обезличенные данные для отправки персональных предложений',
    permissionType: 'track-actions',
    os: ['ios'],
    listItems: [],
  },
  {
    imageSrc: 'photoUseBenefits.png',
    title: 'Воспользуйтесь всеми преимуществами нашего приложения',
    text: '',
    permissionType: 'close-guide',
    os: ['android', 'ios'],
    listItems: [
      { iconComponent: 'truckInCircle', text: 'Быстрая доставка' },
      { iconComponent: 'hangerInCircle', text: 'Примерка перед покупкой ' },
      { iconComponent: 'boxInCircle', text: 'Легкий Возврат' },
      { iconComponent: 'guarantee', text: 'Гарантия на изделия' },
    ],
  },
]
