import type { AlumnoDeLista, CampoDeLista } from '../../../comun/datos/importacion';
import { type Lista, NOMBRES } from './columnas';
import { normalizarEncabezado } from './encabezados';
import type { Celdas } from './titulos';

/** "BAJA 12/09" and "TRASLADO A PUEBLA", but not "Baja visión", nor "Traslado de la Sec. 5". */
const NOTA_DE_BAJA =
  /^((causo |se dio de |dad[oa] de )?baja|(se )?traslado|cambio de (escuela|plantel)|desercion|deserto)( (\d|temporal|definitiva|voluntaria|por|desde|a ).*)?$/;

/**
 * Headings of lists, and the words below them that say who has left. Below others "BAJA" is a level, as of "Beca", or a
 * floor. "Estado" may be Baja California.
 */
const MANERAS: readonly [titulo: RegExp, dicho: RegExp][] = [
  [
    /^((estado|estatus|status|situacion)( (del? )?(alumno|escolar))?|alta (o )?baja)$/,
    /^(baja(?! california)|eliminad|inactiv|huerfan|egresad|deser|traslad)/,
  ],
  [/^(obs|observacion|observaciones|notas?|comentarios?|movimientos?|)$/, NOTA_DE_BAJA],
  [/^(fecha (de )?)?bajas?$/, /^(x|si)$|[1-9]/],
];

/** Fields beside whose words it may stand, too: "PEÑA LUNA ANA (BAJA)", "3A BAJA". */
const CON_NOTA: readonly CampoDeLista[] = [...NOMBRES, 'Id_Grado', 'Id_Grupo', 'idTurno'];

/** Tells whether a list's row says that its student has left. */
const loDice = (fila: Celdas[number], { columnas, titulos }: Lista): boolean =>
  fila.some((celda, columna) => {
    const escrito = normalizarEncabezado(celda);
    const bajo = titulos[columna]?.escrito ?? '';
    const admiteNota = columnas.some(({ lugar, campo }) => lugar === columna && CON_NOTA.includes(campo));
    return admiteNota
      ? NOTA_DE_BAJA.test(escrito.replace(/^.* (?=(baja|traslado|desercion)\b)/, ''))
      : MANERAS.some(([titulo, dicho]) => titulo.test(bajo) && dicho.test(escrito));
  });

/** Line above those who have left, or have no place yet: "BAJAS", "Alumnos dados de baja", "LISTA DE ESPERA". */
const TITULO_DE_BAJAS = /^((alumnos|relacion|lista|dad[oa]s|de|en) )*(bajas?|espera)$/;

/** Gives the students whom a list marks as gone or waiting, each in his row or all of them by a line above. */
export function quienesEstanDeBaja(filas: Celdas, alumnos: readonly AlumnoDeLista[], lista: Lista): AlumnoDeLista[] {
  const porFila = new Map(alumnos.map((uno) => [uno._fila, uno]));
  const esEncabezado = (fila: Celdas[number]) =>
    lista.titulos.some(({ escrito }, columna) => escrito && escrito === normalizarEncabezado(fila[columna]));
  let lineaDeArriba = '';
  return filas.flatMap((fila, lugar) => {
    const alumno = porFila.get(lugar + 1);
    const dichas = fila.filter(Boolean);
    const esLinea = dichas.length === 1 || (dichas.length > 1 && !alumno && !esEncabezado(fila));
    if (esLinea) lineaDeArriba = normalizarEncabezado(dichas.join(' '));
    return alumno && (TITULO_DE_BAJAS.test(lineaDeArriba) || loDice(fila, lista)) ? [alumno] : [];
  });
}
