/** Pixels for the number of hidden chips and the link that clears all. */
const reserved = 124
const chipWidth = 175

/** How many chips fit into so many pixels. */
export const countFittingChips = (freeSpace: number) => Math.max(0, Math.floor((freeSpace - reserved) / chipWidth))
