/** What a phone shows once the app is left: its own home screen, from which the app can be opened again. */
export function showHomeScreen() {
  const screen = document.createElement('button')
  screen.type = 'button'
  screen.textContent = 'Zerapan'
  screen.setAttribute('data-home-screen', '')
  screen.style.cssText =
    'position:fixed;inset:0;z-index:99999;border:0;background:linear-gradient(160deg,#31405a,#0d1524);color:#fff;font:600 17px sans-serif;cursor:pointer'
  screen.onclick = () => location.reload()
  document.body.append(screen)
  screen.focus()
}
