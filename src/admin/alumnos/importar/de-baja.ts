import { normalizarEncabezado } from './encabezados';
import type { Celdas } from './titulos';

const ESTADO = /^(estado|estatus|status|situacion)( del? alumno)?$/;

/** Words of schools and of this one's own register for who is no longer in a class. Others live in Baja California. */
const DE_BAJA = /^(baja(?! california)|eliminad|inactiv|huerfan)/;

/** Headings under which a date or a cross means that somebody has left. */
const SOLO_BAJAS = /^(fecha (de )?)?baja$/;
const FECHA_O_CRUZ = /^(x|si)$|[1-9]/;

/** "BAJA 12/09", but not "Baja visión". */
const NOTA_DE_BAJA = /^(causo |dad[oa] de )?baja( (\d|temporal|definitiva|voluntaria|por|desde).*)?$/;

/** Tells whether a cell notes that somebody has left, perhaps behind his name: "PEÑA LUNA ANA (BAJA)". */
const loAnota = (celda: unknown): boolean =>
  String(celda ?? '')
    .split('(')
    .some((parte) => NOTA_DE_BAJA.test(normalizarEncabezado(parte)));

/** Reads off a list's headings how it says who has left. Gives a function that tells it of a row. */
export function estaDeBaja(filas: Celdas, encabezado: number): (lugar: number) => boolean {
  const titulos = (filas[encabezado] ?? []).map(normalizarEncabezado);
  return (lugar) =>
    (filas[lugar] ?? []).some((celda, columna) => {
      const [titulo = '', escrito] = [titulos[columna], normalizarEncabezado(celda)];
      return (
        loAnota(celda) ||
        (ESTADO.test(titulo) && DE_BAJA.test(escrito)) ||
        (SOLO_BAJAS.test(titulo) && FECHA_O_CRUZ.test(escrito))
      );
    });
}
