/** A call's session was over before its answer came. The text goes from error to error; no customer and no log gets it. */
export const lateAnswerText = 'Вы уже вышли'
