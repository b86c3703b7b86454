/** A name as it is written: the first letter is a capital, others only behind a hyphen: "Анна-Мария". */
export const nameText = (typed: string) =>
  typed.replace(/^\s*.|-?./gs, (part, place) =>
    place === 0 ? part.toUpperCase() : part[0] === '-' ? part : part.toLowerCase(),
  )
