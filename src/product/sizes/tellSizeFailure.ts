import { notify } from '@/data/notify'

/** The size before stays chosen. `place` is for the log. */
export const tellSizeFailure = (place: string) =>
  notify('error', 'Не удалось выбрать размер. Попробуйте ещё раз', `${place} :: Выбор размера`)
