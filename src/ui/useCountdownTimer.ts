/*
 * Splits the time left until a deadline into days, hours, minutes and seconds, and holds them in
 * refs. `startTiming` fills these once and says whether the deadline has passed; `initializeClock`
 * repeats it every second until then.
 */
import { onScopeDispose, ref } from 'vue'
import { isServer } from '@/core/application'

const twoDigits = (number: number) => String(number).padStart(2, '0')

/** Deadlines are in milliseconds, as `Date.now()` gives them. */
export function useCountdownTimer() {
  const days = ref<number | ''>('')
  const hours = ref('')
  const minutes = ref('')
  const seconds = ref('')
  const countdownStarted = ref(false)
  let ticks: ReturnType<typeof setInterval> | undefined

  function getTimeRemaining(deadline: number) {
    const left = Math.floor(deadline / 1000) - Math.floor(Date.now() / 1000)
    // With 93784 seconds left this gives 1 day, 2 hours, 3 minutes and 4 seconds.
    return {
      total: left * 1000,
      days: Math.floor(left / 86400),
      hours: Math.floor(left / 3600) % 24,
      minutes: Math.floor(left / 60) % 60,
      seconds: left % 60,
    }
  }

  /** Fills the fields once. */
  function startTiming(deadline: number) {
    const { total, ...left } = getTimeRemaining(deadline)
    // Past the deadline the parts would come out negative, so zeros are shown instead.
    const isOver = total <= 0
    days.value = isOver ? 0 : left.days
    hours.value = twoDigits(isOver ? 0 : left.hours)
    minutes.value = twoDigits(isOver ? 0 : left.minutes)
    seconds.value = twoDigits(isOver ? 0 : left.seconds)
    return isOver
  }

  function stop() {
    clearInterval(ticks)
    countdownStarted.value = false
  }

  /** Keeps the fields current until the deadline. A new count ends the one before. */
  function initializeClock(deadline: number) {
    stop()
    startTiming(deadline)
    countdownStarted.value = true
    // On a server the fields are filled once and nothing ticks. A deadline already past still
    // counts as started until the first tick, a second later.
    if (!isServer) ticks = setInterval(() => startTiming(deadline) && stop(), 1000)
  }

  onScopeDispose(stop)
  return { days, hours, minutes, seconds, countdownStarted, getTimeRemaining, startTiming, initializeClock, stop }
}
