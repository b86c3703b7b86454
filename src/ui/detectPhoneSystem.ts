/** "iOS" on Apple's phones and tablets, "Android" on others, nothing on computers. */
export function detectPhoneSystem(): 'iOS' | 'Android' | undefined {
  const { userAgent, maxTouchPoints } = navigator
  // Apple's tablets say that they are computers.
  if (/iphone|ipad|ipod/i.test(userAgent) || (/macintosh/i.test(userAgent) && maxTouchPoints > 1)) return 'iOS'
  if (/android/i.test(userAgent)) return 'Android'
}
