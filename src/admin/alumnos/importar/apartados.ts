import { confirmar } from '../../../runtime/avisos/confirmacion';
import { contar, enumerar } from '../../../runtime/formato/texto';
import type { AlumnoDeLista, Documento } from '../../comun/datos/importacion';

export const nombresDe = (alumnos: readonly AlumnoDeLista[]): string[] =>
  alumnos.map((uno) => uno.Nombre_Completo || uno.Nro_de_Control || `fila ${uno._fila}`);

/** Asks whether students whom the list itself sets aside are to be imported, too. */
export const quiereApartados = async (apartados: readonly AlumnoDeLista[]): Promise<boolean> =>
  apartados.length > 0 &&
  confirmar({
    titulo: '¿Importar también a estos alumnos?',
    texto: `${contar(apartados.length, 'alumno está oculto en la lista o marcado como baja', 'alumnos están ocultos en la lista o marcados como baja')}: ${enumerar(nombresDe(apartados))}.`,
    confirmar: 'Sí, importar',
    cancelar: 'No, dejar fuera',
    enfocaCancelar: true,
  });

/** Puts the students whom the list sets aside back into their places among the others. */
export const conApartados = (documento: Documento, apartados: readonly AlumnoDeLista[]): Documento =>
  'alumnos' in documento
    ? { alumnos: [...documento.alumnos, ...apartados].toSorted((uno, otro) => uno._fila - otro._fila) }
    : documento;
