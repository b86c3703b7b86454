/** What acts when it is pressed. Those of the editors' texts are no `<button>`. */
export const pressable = 'button,[role=button],[role=tab]'
