/** Whether the customer has asked the browser to load no more than it must. */
export const savesData = () => !!(navigator as { connection?: { saveData?: boolean } }).connection?.saveData
