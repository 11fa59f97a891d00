import { confirmar } from '../../../../runtime/avisos/confirmacion';
import { enumerar, pluralizar } from '../../../../runtime/formato/texto';
import type { AlumnoDeLista, Documento, Fila } from '../../../comun/datos/importacion';

export const nombresDe = (alumnos: readonly AlumnoDeLista[]): string[] =>
  alumnos.map((uno) => uno.Nombre_Completo || uno.Nro_de_Control || `fila ${uno._fila}`);

const losQuiere = (texto: string): Promise<boolean> =>
  confirmar({
    titulo: '¿Importar también a estos alumnos?',
    texto,
    confirmar: 'Sí, importar',
    cancelar: 'No, dejar fuera',
    enfocaCancelar: true,
  });

/** Asks whether students whom the list itself sets aside are to be imported, too. */
export const quiereApartados = async (apartados: readonly AlumnoDeLista[]): Promise<boolean> =>
  apartados.length > 0 &&
  losQuiere(
    `${pluralizar(apartados.length, 'alumno está oculto en la lista, de baja o en espera', 'alumnos están ocultos en la lista, de baja o en espera')}: ${enumerar(nombresDe(apartados))}.`,
  );

/** Leaves out those who have left the school, unless the person wants them back: old lists still have them. */
export async function sinQuienesSeFueron(filas: Fila[]): Promise<Fila[]> {
  const seFueron = filas.filter(({ conflictos }) => conflictos.some(({ tipo }) => tipo === 'BAJA'));
  if (!seFueron.length) return filas;
  const cuantos = pluralizar(
    seFueron.length,
    'alumno está dado de baja en el plantel y volvería a las listas',
    'alumnos están dados de baja en el plantel y volverían a las listas',
  );
  const nombres = seFueron.map(({ datos }) => datos.Nombre_Completo ?? '');
  if (!(await losQuiere(`${cuantos}: ${enumerar(nombres, 30)}.`)))
    return filas.filter((fila) => !seFueron.includes(fila));
  for (const fila of seFueron) fila.conflictos = fila.conflictos.filter(({ tipo }) => tipo !== 'BAJA'); // asked once
  return filas;
}

/** Puts the students whom the list sets aside back into their places among the others. */
export const conApartados = (documento: Documento, apartados: readonly AlumnoDeLista[]): Documento =>
  'alumnos' in documento
    ? { alumnos: [...documento.alumnos, ...apartados].sort((uno, otro) => uno._fila - otro._fila) }
    : documento;
