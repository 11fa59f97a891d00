// Finds out whom a change of many students reaches: its question names them.
import { mostrarEspera } from '../../../runtime/avisos/carga';
import { decirError } from '../../../runtime/avisos/decir-error';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { mensajeDe } from '../../../runtime/controles';
import { enumerar } from '../../../runtime/formato/texto';
import { type Alumno, type ClaseElegida, pedirExpedientes } from '../../comun/datos/alumnos';

export const avisar = (titulo: string, texto: string) => void abrirDialogo({ icono: 'warning', titulo, texto });

export const nombrar = (alumnos: readonly Alumno[]): string => enumerar(alumnos.map(({ nombre }) => nombre));

/** Asks for the students of a class, or for the ticked ones in it. Gives nothing where there is nobody, or no answer. */
export async function alumnosEn(clase: ClaseElegida, marcados: readonly Alumno[] = []): Promise<Alumno[] | undefined> {
  const terminar = mostrarEspera('Contando alumnos...', 'Revisando a quiénes alcanza el cambio');
  try {
    const alumnos = (await pedirExpedientes(clase)).filter(
      ({ id, estado }) => estado !== 'Eliminado' && (!marcados.length || marcados.some((uno) => uno.id === id)),
    );
    if (alumnos.length) return alumnos;
    avisar('Sin alumnos', 'No hay alumnos que cumplan los criterios.');
  } catch (error) {
    console.warn('[Tesmor] Alumnos sin contar:', error);
    void decirError(mensajeDe(error));
  } finally {
    terminar();
  }
  return undefined;
}
