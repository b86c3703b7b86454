interface CardsPerRow {
  numbersOfCards: number[]
  defaultValue: number
}

/** How many cards may stand in a row, by the width of the screen. */
const credos = {
  mobile: { numbersOfCards: [1, 2], defaultValue: 2 },
  middleDesktop: { numbersOfCards: [2, 3], defaultValue: 3 },
  desktop: { numbersOfCards: [2, 4], defaultValue: 4 },
} satisfies Record<string, CardsPerRow>

export const getCardsPerRow = (isMobile: boolean, isMiddle: boolean): CardsPerRow =>
  credos[isMobile ? 'mobile' : isMiddle ? 'middleDesktop' : 'desktop']

/** The number that the customer chose, if this screen has it. */
export const fitNumberOfCards = ({ numbersOfCards, defaultValue }: CardsPerRow, saved: unknown) =>
  numbersOfCards.find(number => number === Number(saved)) ?? defaultValue
