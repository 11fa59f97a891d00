import { normalizarEncabezado } from './encabezados';
import type { Celdas } from './titulos';

const ESTADO = /^(estado|estatus|status|situacion)( del? alumno)?$/;

/** Words of schools and of this one's own register for who is no longer in a class. Others live in Baja California. */
const DE_BAJA = /^(baja(?! california)|eliminad|inactiv|huerfan)/;

/** Reads off a list's headings how it says who has left. Gives a function that tells it of a row. */
export function estaDeBaja(filas: Celdas, encabezado: number): (lugar: number) => boolean {
  const titulos = filas[encabezado] ?? [];
  const columnas = [...titulos.keys()].filter((una) => ESTADO.test(normalizarEncabezado(titulos[una])));
  return (lugar) => columnas.some((una) => DE_BAJA.test(normalizarEncabezado(filas[lugar]?.[una])));
}
