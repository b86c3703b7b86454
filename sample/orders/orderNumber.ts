/** What customers read in place of an id. */
export const orderNumber = (id: number, prefix = 'VL') => `${prefix}${String(id).padStart(8, '0')}`
