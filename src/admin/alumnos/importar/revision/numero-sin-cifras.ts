import type { Fila } from '../../../comun/datos/importacion';

/** What Excel leaves of a long number in a CSV: "2.026E+11". */
const SIN_CIFRAS = /^\d+([.,]\d+)?E\+\d+$/i;

/** Says of each new student whose control number has lost its digits that it is no number. */
export function senalarNumerosSinCifras(filas: readonly Fila[]): void {
  for (const fila of filas) {
    if (fila.inscrito || !SIN_CIFRAS.test(fila.datos.Nro_de_Control ?? '')) continue;
    const mensaje = `Excel quitó cifras al número de control (${fila.datos.Nro_de_Control}). Escríbelo, o sube la lista en .xlsx.`;
    const otros = fila.conflictos.filter(({ campo }) => campo !== 'Nro_de_Control');
    fila.conflictos = [...otros, { campo: 'Nro_de_Control', tipo: 'CRITICA', mensaje, sugerencia: '' }];
    fila.estado = 'DISCREPANCIA';
  }
}
