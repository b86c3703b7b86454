/** The number that customers read in place of the id. */
export const orderNumber = (id: number, prefix = 'VL') => `${prefix}${String(id).padStart(8, '0')}`
