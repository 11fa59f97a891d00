/** Writes dates and times as Mexicans do. Made when first used: that takes a cheap phone longer than most scripts. */
export function formatoDeFecha(opciones: Intl.DateTimeFormatOptions): (fecha: Date) => string {
  let formato: Intl.DateTimeFormat | undefined;
  return (fecha) => {
    formato ??= new Intl.DateTimeFormat('es-MX', opciones);
    return formato.format(fecha);
  };
}
