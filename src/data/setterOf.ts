/** Mutations that only write one field: `const set = setterOf<UiState>()`, then `productLoading: set('productLoading')`. */
export const setterOf =
  <State>() =>
  <Field extends keyof State>(field: Field) =>
  (state: State, value: State[Field]) => {
    state[field] = value
  }
