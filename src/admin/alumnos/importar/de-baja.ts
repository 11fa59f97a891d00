import { normalizarEncabezado } from './encabezados';
import type { Celdas, Titulo } from './titulos';

/** "BAJA 12/09", but not "Baja visión". */
const NOTA_DE_BAJA = /^(causo |dad[oa] de )?baja( (\d|temporal|definitiva|voluntaria|por|desde).*)?$/;

/**
 * Headings of lists, and the words below them that say who has left. Below others "BAJA" is a level, as of "Beca", or a
 * floor. "Estado" may be Baja California.
 */
const MANERAS: readonly [titulo: RegExp, dicho: RegExp][] = [
  [
    /^((estado|estatus|status|situacion)( (del? )?(alumno|escolar))?|alta (o )?baja)$/,
    /^(baja(?! california)|eliminad|inactiv|huerfan)/,
  ],
  [/^(obs|observacion|observaciones|notas?|comentarios?|movimientos?|)$/, NOTA_DE_BAJA],
  [/^(fecha (de )?)?bajas?$/, /^(x|si)$|[1-9]/],
];

/** Tells whether a list's row says that its student has left. */
export const estaDeBaja = (fila: Celdas[number], titulos: readonly Titulo[]): boolean =>
  fila.some((celda, columna) => {
    const [escrito = '', aparte = ''] = String(celda ?? '')
      .split('(')
      .map(normalizarEncabezado);
    const bajo = titulos[columna]?.escrito ?? '';
    const loDice = MANERAS.some(([titulo, dicho]) => titulo.test(bajo) && dicho.test(escrito));
    return loDice || NOTA_DE_BAJA.test(aparte); // "PEÑA LUNA ANA (BAJA)"
  });
