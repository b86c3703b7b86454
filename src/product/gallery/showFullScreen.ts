interface Player extends HTMLVideoElement {
  /** iPhones. */
  webkitEnterFullscreen?: () => void
  // Older web views.
  webkitRequestFullscreen?: () => void
  mozRequestFullScreen?: () => void
  msRequestFullscreen?: () => void
}

/** Shows a video on the whole screen, upright on phones, in whatever way the browser has. */
export async function showFullScreen(video: Player) {
  const play = () => void video.play().catch(() => {})
  // Browsers stop the video when the full screen opens or closes.
  const playAgain = () => setTimeout(play, 400)
  if (video.requestFullscreen) {
    // Partial, because some browsers can't lock the orientation.
    const orientation: Partial<ScreenOrientation> | undefined = screen.orientation
    document.addEventListener(
      'fullscreenchange',
      () => {
        orientation?.unlock?.()
        playAgain()
      },
      { once: true },
    )
    await Promise.allSettled([orientation?.lock?.('portrait-primary'), video.requestFullscreen()])
  } else if (video.webkitEnterFullscreen) {
    video.addEventListener('webkitendfullscreen', playAgain, { once: true })
    video.webkitEnterFullscreen()
  } else {
    const request = video.webkitRequestFullscreen ?? video.mozRequestFullScreen ?? video.msRequestFullscreen
    request?.call(video)
  }
  play()
}
