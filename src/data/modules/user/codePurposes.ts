/** What a confirmation code is for. */
export const codePurposes = { registration: 1, passwordReset: 2, phoneChange: 3, pushApproval: 5 } as const
