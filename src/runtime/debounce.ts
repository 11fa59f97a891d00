/** A debounce: runs `funcion` with the latest call's arguments, once no call has come for `espera` milliseconds. */
export function debounce<Este, Args extends unknown[]>(funcion: (this: Este, ...args: Args) => void, espera = 300) {
  let pendiente: ReturnType<typeof setTimeout> | undefined;
  return function (this: Este, ...args: Args) {
    clearTimeout(pendiente);
    pendiente = setTimeout(() => funcion.apply(this, args), espera);
  };
}
