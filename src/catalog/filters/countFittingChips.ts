/** Room for the number of the others and the link that clears all. */
const reserved = 124
const chipWidth = 175

/** How many chips stand in so many pixels. */
export const countFittingChips = (freeSpace: number) => Math.max(0, Math.floor((freeSpace - reserved) / chipWidth))
