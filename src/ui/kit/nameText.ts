/** A name as it is written: the first letter is a capital, others only behind a hyphen: "Анна-Мария". */
export const nameText = (typed: string) =>
  typed.charAt(0).toUpperCase() + typed.slice(1).replace(/-?./gs, part => (part[0] === '-' ? part : part.toLowerCase()))
