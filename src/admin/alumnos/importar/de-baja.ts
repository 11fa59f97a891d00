import { normalizarEncabezado } from './encabezados';
import type { Celdas } from './titulos';

const ESTADO = /^(estado|estatus|status|situacion)( del? alumno)?$/;

/** Words of schools and of this one's own register for who is no longer in a class. Others live in Baja California. */
const DE_BAJA = /^(baja(?! california)|eliminad|inactiv|huerfan)/;

const NOTAS = /^(obs|observacion|observaciones|notas?|movimientos?)$/;

/** "BAJA 12/09", but not "Baja visión". */
const NOTA_DE_BAJA = /^(causo |dad[oa] de )?baja( (\d|temporal|definitiva|voluntaria|por|desde).*)?$/;

/** Reads off a list's headings how it says who has left. Gives a function that tells it of a row. */
export function estaDeBaja(filas: Celdas, encabezado: number): (lugar: number) => boolean {
  const titulos = (filas[encabezado] ?? []).map(normalizarEncabezado);
  const dice = (fila: readonly unknown[], titulo: RegExp, baja: RegExp) =>
    titulos.some((uno, columna) => titulo.test(uno) && baja.test(normalizarEncabezado(fila[columna])));
  return (lugar) => {
    const fila = filas[lugar] ?? [];
    return dice(fila, ESTADO, DE_BAJA) || dice(fila, NOTAS, NOTA_DE_BAJA);
  };
}
