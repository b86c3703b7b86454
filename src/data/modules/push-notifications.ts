export const pushNotifications = {
  state: () => ({}),
}

declare module '@/data/store' {
  interface Modules {
    'push-notifications': typeof pushNotifications
  }
}
