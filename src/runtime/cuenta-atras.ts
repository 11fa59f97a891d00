/**
 * A countdown: tells every second how many are left, down to 0. It goes by the clock, which runs on while a phone
 * sleeps. Gives the timer, for `clearInterval`.
 */
export function contarAtras(segundos: number, decir: (faltan: number) => void): ReturnType<typeof setInterval> {
  const fin = Date.now() + segundos * 1000;
  const reloj = setInterval(() => {
    const faltan = Math.max(0, Math.ceil((fin - Date.now()) / 1000));
    if (!faltan) clearInterval(reloj);
    decir(faltan);
  }, 1000);
  return reloj;
}
