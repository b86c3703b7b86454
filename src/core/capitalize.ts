/** "новое пальто" -> "Новое пальто" */
export const capitalize = (text = '') => text.charAt(0).toUpperCase() + text.slice(1)

/** "ПАЛЬТО Женское" -> "Пальто женское" */
export const capitilizeFirstLetter = (text = '') => capitalize(text.toLowerCase())
