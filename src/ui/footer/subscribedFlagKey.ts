/** Kept once somebody here has signed up for the newsletter: they need no invitation. */
export const subscribedFlagKey = 'newsletter-subscribed'
